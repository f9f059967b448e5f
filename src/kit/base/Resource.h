#pragma once

#include <cstdint>
#include <string_view>

// The linker gathers the index of all embedded files in one section and marks its ends. Weak, since a program may hold
// no file at all; hidden, since a program and the module that it loads have their own.
extern "C" {
struct KitFile {
    const char* name;
    const char* begin;
    std::uint64_t length;
};
[[gnu::weak, gnu::visibility("hidden")]] extern const KitFile __start_kit_files[];
[[gnu::weak, gnu::visibility("hidden")]] extern const KitFile __stop_kit_files[];
}

namespace kit {

// A file that was compiled into the program, by its path below the folder it came from ("rules/Rule_prop.tsv").
// A name that no file has gives an empty text.
[[gnu::visibility("hidden")]] inline std::string_view resource(std::string_view name) {
    for (const KitFile* file = __start_kit_files; file != __stop_kit_files; ++file)
        if (name == file->name) return {file->begin, file->length};
    return {};
}

}  // namespace kit
