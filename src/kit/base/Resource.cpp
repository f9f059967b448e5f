#include "kit/base/Resource.h"

#include <cstdint>

namespace {

struct File {
    const char* name;
    const char* begin;
    std::uint64_t length;
};

}  // namespace

// The linker gathers the index of all embedded files in one section and marks its ends. Weak, since a program may
// hold no file at all.
extern "C" {
[[gnu::weak, gnu::visibility("hidden")]] extern const File __start_kit_files[];
[[gnu::weak, gnu::visibility("hidden")]] extern const File __stop_kit_files[];
}

namespace kit {

std::string_view resource(std::string_view name) {
    for (const File* file = __start_kit_files; file != __stop_kit_files; ++file)
        if (name == file->name) return {file->begin, file->length};
    return {};
}

std::vector<std::string_view> resourceNames(std::string_view prefix) {
    std::vector<std::string_view> names;
    for (const File* file = __start_kit_files; file != __stop_kit_files; ++file)
        if (std::string_view(file->name).starts_with(prefix)) names.emplace_back(file->name);
    return names;
}

}  // namespace kit
