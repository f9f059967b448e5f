#include "shell/Pack.h"

#include <algorithm>
#include <cstdint>

#include "kit/base/Bytes.h"
#include "kit/base/Digest.h"
#include "kit/base/Json.h"
#include "kit/base/Record.h"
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

// The signature stands before the list, which is JSON.
std::optional<Contents> readContents(std::string_view bytes, std::string_view publicKey) {
    const std::string_view signature = bytes.substr(0, SIGNATURE_LENGTH);
    const std::string_view list = bytes.substr(signature.size());
    if (!kit::isSignedBy(publicKey, list, signature)) return std::nullopt;
    Contents contents;
    kit::fromValue(kit::json::read(list).value_or(kit::Value()), contents);
    return contents;
}

bool isTrusted(const Pack& pack, std::string_view publicKey, std::string_view installed, std::string_view announced) {
    const auto list = pack.find(CONTENTS);
    if (list == pack.end()) return false;
    const std::optional<Contents> contents = readContents(list->second, publicKey);
    if (!contents || contents->version != announced || contents->since > installed) return false;
    std::map<std::string, std::string> brought;
    for (const auto& [name, data] : pack)
        if (name != CONTENTS) brought[name] = kit::sha256(data);
    return brought == contents->files;
}

}  // namespace shell
