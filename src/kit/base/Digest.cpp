/*
 * Turns bytes into hex digests, checks Ed25519 signatures and draws random bytes and codes, with
 * OpenSSL doing the cryptography. Both digests run through one helper that hands the raw result to
 * hex(), and codes are built from randomBytes(). No state is kept between calls.
 */
#include "kit/base/Digest.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <array>
#include <charconv>
#include <memory>
#include <stdexcept>

namespace kit {
namespace {

const unsigned char* bytesOf(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

std::string digest(std::string_view bytes, const EVP_MD* kind) {
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest;
    unsigned length = 0;
    EVP_Digest(bytes.data(), bytes.size(), digest.data(), &length, kind, nullptr);
    // Only the first `length` bytes have been filled: 16 for MD5, 32 for SHA-256.
    return hex({reinterpret_cast<const char*>(digest.data()), length});
}

}  // namespace

std::string hex(std::string_view bytes) {
    static constexpr char DIGITS[] = "0123456789abcdef";
    std::string digits;
    for (const unsigned char byte : bytes) digits.append({DIGITS[byte >> 4], DIGITS[byte & 15]});
    return digits;
}

std::string fromHex(std::string_view digits) {
    if (digits.size() % 2) return {};
    std::string bytes;
    for (std::size_t i = 0; i < digits.size(); i += 2) {
        unsigned byte = 0;
        const char* end = digits.data() + i + 2;
        // Both characters must be used up: "4g" stops at the g and makes the whole result empty,
        // not just this byte.
        if (std::from_chars(end - 2, end, byte, 16).ptr != end) return {};
        bytes += static_cast<char>(byte);
    }
    return bytes;
}

std::string md5(std::string_view bytes) {
    return digest(bytes, EVP_md5());
}

std::string sha256(std::string_view bytes) {
    return digest(bytes, EVP_sha256());
}

bool isSignedBy(std::string_view publicKey, std::string_view message, std::string_view signature) {
    if (publicKey.size() != 32 || signature.size() != 64) return false;
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(
        EVP_PKEY_new_raw_public_key(EVP_PKEY_ED25519, nullptr, bytesOf(publicKey), publicKey.size()), &EVP_PKEY_free);
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), &EVP_MD_CTX_free);
    // Ed25519 does its own hashing, so no digest is named. Failures may be negative as well as 0,
    // hence the comparison with 1.
    return key && EVP_DigestVerifyInit(context.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
           EVP_DigestVerify(context.get(), bytesOf(signature), signature.size(), bytesOf(message), message.size()) == 1;
}

std::string randomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    // Throws, since the zeros that `bytes` starts with would otherwise pass for random ones.
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), static_cast<int>(count)) != 1)
        throw std::runtime_error("no random numbers");
    return bytes;
}

std::string generateCode(std::size_t length) {
    static constexpr std::string_view LETTERS = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ1234567890";
    constexpr std::size_t FAIR = 256 / LETTERS.size() * LETTERS.size();  // above it some letters would come more often
    std::string code;
    // 62 letters fit four times into 256, so FAIR is 248; the bytes 248 to 255 would give a to h a
    // fifth time and are dropped. That can leave the code short, so batches are drawn until it is
    // full.
    while (code.size() < length)
        for (const unsigned char byte : randomBytes(length))
            if (byte < FAIR && code.size() < length) code += LETTERS[byte % LETTERS.size()];
    return code;
}

}  // namespace kit
