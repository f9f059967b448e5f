#pragma once

#include <string>
#include <string_view>

// The chat's forty faces by their keys, from "f00".
namespace game::IconProvider {

constexpr int FACES = 40;

std::string getMessage(std::string_view key);  // its name: 囧; empty when there is no such face
std::string getId(std::string_view name);      // the key of that name; empty when no face has it
std::string keyOf(int face);

}  // namespace game::IconProvider
