#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "kit/base/Substitute.h"

// The chat's own phrases.
namespace game::LangChat {

// A phrase's parts; an argument goes between each two.
using Phrases = std::map<std::string, std::vector<std::string>, std::less<>>;

Phrases parse(std::string_view file);
const Phrases& phrases();
std::string joined(const Phrases& phrases, std::string_view key, const std::vector<kit::Value>& arguments);

// sentence("connectError_1", 5) is "聊天系统将在5后尝试重连...".
template <class... Arguments>
std::string sentence(std::string_view key, const Arguments&... arguments) {
    return joined(phrases(), key, {kit::argumentValue(arguments)...});
}

}  // namespace game::LangChat
