#pragma once

#include <string>
#include <string_view>

namespace kit {

// A function of program code that is loaded from a file and stays until the end. Null: `whyNot` tells the reason.
void* loadedFunction(const std::string& file, const char* name, std::string& whyNot);

// A file of exactly these bytes, in memory: what was checked can't be exchanged on the disk. Empty: there is no room.
std::string fileInMemory(std::string_view bytes);

}  // namespace kit
