#pragma once

#include <string>

#include "kit/base/Json.h"
#include "kit/base/Record.h"
#include "kit/base/Resource.h"

namespace game {

// Compares a file of data/ with what the game has taken from it. An error names what it would pass over.
void expectTaken(const kit::Value& written, const kit::Value& taken, const std::string& where);

// A file of data/ as the record that describes it, or a list of them.
template <class T>
T readOwnFile(const std::string& name) {
    const kit::Value written = kit::json::readOwn(name, kit::resource(name));
    T read;
    kit::fromValue(written, read);
    expectTaken(written, kit::toValue(read), name);
    return read;
}

}  // namespace game
