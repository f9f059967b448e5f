#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "kit/base/Value.h"
#include "kit/display/Texture.h"

namespace game {

using kit::Value;

// The files of data/screens/: what stands where on each screen. data/screens/README.md tells how to write one.
namespace SheetFile {

// The items of "people/letter", with those of the sheets that it takes in. An error names a file that is not there or
// can't be read.
const Value& items(std::string_view sheet);
const Value& sample(std::string_view sheet);  // words to try it with

// The pictures that the sheet names, and the files of their atlases and of those that it lists under "atlases".
std::vector<std::string> pictures(std::string_view sheet);
std::vector<std::string> atlases(std::string_view sheet);

// "UI:gold": a picture of an atlas that is loaded; "NPC/23:1" one of a family. Null, and a line in the log, when there
// is none.
kit::TexturePtr picture(std::string_view name);
std::vector<kit::TexturePtr> frames(std::string_view begin);  // all whose names begin so: "STATUSBAR:hand_"

// Where the files are read from while somebody draws them; empty: those of the program.
inline std::string folder;

}  // namespace SheetFile
}  // namespace game
