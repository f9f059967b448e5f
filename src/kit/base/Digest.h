#pragma once

#include <string>
#include <string_view>

namespace kit {

std::string md5(std::string_view bytes);     // 32 lower-case hex digits
std::string sha256(std::string_view bytes);  // 64
std::string hex(std::string_view bytes);
std::string fromHex(std::string_view digits);  // empty when there is another character

// Whether the owner of the public key (32 bytes) signed exactly this message. Never with a key of another length.
bool isSignedBy(std::string_view publicKey, std::string_view message, std::string_view signature);

std::string randomBytes(std::size_t count);    // unpredictable
std::string generateCode(std::size_t length);  // letters and digits that nobody can guess

}  // namespace kit
