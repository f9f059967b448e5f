#include "shell/Pack.h"

#include <algorithm>
#include <cstdint>

#include "kit/base/Bytes.h"
#include "kit/base/Digest.h"
#include "kit/base/Utf8.h"

namespace shell {
namespace {

constexpr std::size_t SIGNATURE_LENGTH = 64;

bool staysInside(std::string_view name) {
    if (!kit::isUtf8(name) || name.find_first_of(std::string_view("\\:\0", 3)) != name.npos) return false;
    const auto parts = kit::split(name, "/");
    return std::ranges::none_of(parts, [](auto part) { return part.empty() || part == "." || part == ".."; });
}

}  // namespace

std::optional<Pack> readPack(std::string_view bytes, bool mayBeginWithSlash) {
    Pack pack;
    kit::ByteReader reader(bytes);
    while (!reader.atEnd()) {
        std::string_view name = reader.take(reader.read<std::uint16_t>());
        const std::string_view data = reader.take(reader.read<std::uint32_t>());
        if (mayBeginWithSlash && name.starts_with("/")) name.remove_prefix(1);
        if (!reader.ok() || name.empty() || !staysInside(name)) return std::nullopt;
        pack[std::string(name)] = data;
    }
    if (!reader.ok()) return std::nullopt;
    return pack;
}

// "qarn.mod.sig" holds the signature and then the version; signed are the version, a zero byte and the module.
bool isTrusted(const Pack& pack, std::string_view publicKey, std::string_view oldest) {
    const auto module = pack.find(GAME_MODULE);
    const auto proof = pack.find(GAME_MODULE + std::string(".sig"));
    if (module == pack.end()) return proof == pack.end();
    if (proof == pack.end() || proof->second.size() <= SIGNATURE_LENGTH) return false;
    const std::string version = proof->second.substr(SIGNATURE_LENGTH);
    return version >= oldest &&
           kit::isSignedBy(publicKey, version + '\0' + module->second, proof->second.substr(0, SIGNATURE_LENGTH));
}

}  // namespace shell
