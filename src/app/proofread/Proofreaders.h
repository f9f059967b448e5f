#pragma once

#include <filesystem>
#include <functional>
#include <string>

#include "kit/platform/Files.h"

namespace game {

// Each hands on the faults that it finds: the file below data/, where in it, and what is wrong there.
using Complain = std::function<void(const std::string& fault)>;

void proofreadReferences(const Complain& complain);  // numbers that name a row of another table, or a picture
void proofreadMarkup(const Complain& complain);      // of texts in tables
void proofreadCode(const Complain& complain);        // what code and data/ call each other by

template <class Each>
void eachFile(const std::filesystem::path& folder, std::string_view ending, Each each) {
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
        if (file.path().extension() == ending) each(file.path(), kit::readFile(file.path()).value());
}

}  // namespace game
