#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "shell/Pack.h"

namespace shell {

constexpr const char* STATE_FILE = "qarnShell.data";  // the launcher's state, in the game's storage folder

using OnFile = std::function<void()>;  // one more file is written

// Puts the files of a pack and the launcher's new state into use, all together or none, also when the program is
// stopped half way. `folder` is the game's storage folder with "/" at its end. False: not everything is in use yet.
[[nodiscard]] bool takeOver(const std::string& folder, const Pack& pack, std::string_view state,
                            const OnFile& onFile = {});

// What became of a pack: it is in use, or nothing has changed, because nobody signed it or because of the disk.
enum class Taken { Whole, Refused, NotWritten };

// Ends what a stopped program began. Every start calls it before it reads the state or an asset.
[[nodiscard]] bool finishUpdate(const std::string& folder);

}  // namespace shell
