#pragma once

#include <openssl/evp.h>

#include <memory>

#include "kit/base/Digest.h"
#include "kit/base/Json.h"
#include "kit/base/Record.h"
#include "shell/Pack.h"

namespace shell {

// Somebody who publishes updates, with a key of his own.
class Publisher {
public:
    std::string key() const {
        std::string bytes(32, '\0');
        std::size_t length = bytes.size();
        EVP_PKEY_get_raw_public_key(key_.get(), reinterpret_cast<unsigned char*>(bytes.data()), &length);
        return bytes;
    }

    Pack pack(Pack files, const std::string& since, const std::string& version) const {
        kit::Value hashes = kit::Value::object();
        for (const auto& [name, data] : files) hashes.set(name, kit::sha256(data));
        const std::string list = kit::json::write({{"version", version}, {"since", since}, {"files", hashes}});
        files[CONTENTS] = signature(list) + list;
        return files;
    }

private:
    std::string signature(const std::string& text) const {
        std::string bytes(64, '\0');
        std::size_t length = bytes.size();
        const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), &EVP_MD_CTX_free);
        EVP_DigestSignInit(context.get(), nullptr, nullptr, nullptr, key_.get());
        EVP_DigestSign(context.get(), reinterpret_cast<unsigned char*>(bytes.data()), &length,
                       reinterpret_cast<const unsigned char*>(text.data()), text.size());
        return bytes;
    }

    std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key_{EVP_PKEY_Q_keygen(nullptr, nullptr, "ED25519"),
                                                             &EVP_PKEY_free};
};

}  // namespace shell
