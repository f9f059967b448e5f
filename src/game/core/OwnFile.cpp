#include "game/core/OwnFile.h"

#include <stdexcept>

namespace game {
namespace {

const char* kindOf(const kit::Value& value) {
    return value.isBoolean()   ? "true or false"
           : value.isInteger() ? "a whole number"
           : value.isReal()    ? "a number"
           : value.isText()    ? "a text"
           : value.isList()    ? "a list in [ ]"
                               : "something in { }";
}

bool isSame(const kit::Value& written, const kit::Value& taken) {
    if (written.isNumber() && taken.isNumber()) return written.real() == taken.real();
    return written == taken;
}

}  // namespace

void expectTaken(const kit::Value& written, const kit::Value& taken, const std::string& where) {
    const bool isGroup = (written.isObject() && taken.isObject()) || (written.isList() && taken.isList());
    if (!isGroup && !isSame(written, taken))
        throw std::runtime_error(where + " is " + kit::json::write(written) + " and should be " + kindOf(taken));
    for (const auto& [name, value] : written.fields()) {
        if (!taken.has(name)) throw std::runtime_error(where + ": the game knows no \"" + name + '"');
        expectTaken(value, taken[name], where + ", " + (name.empty() ? "\"\"" : name));
    }
    for (std::size_t i = 0; i < written.size() && written.isList(); ++i)
        expectTaken(written[i], taken[i], where + ", entry " + std::to_string(i + 1));
}

}  // namespace game
