#include "game/sheets/Proof.h"

#include <algorithm>
#include <stdexcept>

#include "game/assets/Written.h"
#include "game/rules/Language.h"
#include "kit/base/Json.h"
#include "kit/base/Resource.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

using kit::Value;

constexpr std::string_view COMMON =
    "name x y scale flip turn alpha tint grey add anchor if unless enabled touchable edge sound means moves after";
constexpr std::string_view TEXT = "w h size colour align font bold leading ", CELLS = "for dx dy columns clip";

// What each kind takes beside that.
const std::pair<std::string_view, std::string> KINDS[] = {
    {"group", std::string(CELLS)},
    {"sheet", std::string(CELLS)},
    {"list", "w h dx dy columns gap gapX gapY sideways"},
    {"grid", "dx dy columns rows lastGap draggable blanks flips dotted perDot"},
    {"image", "w h slice pressed"},
    {"ground", "h"},
    {"label", std::string(TEXT) + "wrap outline rim style"},
    {"html", std::string(TEXT) + "wrap"},
    {"scroll", std::string(TEXT)},
    {"button", "w h style skin pressed glow selected"},
    {"input", "w h style prompt"},
    {"tabs", "w style selected vertical gap tabWidth tabHeight"},
    {"slider", "w from to"},
    {"check", "on"},
    {"stepper", "w h from to typed"},
    {"dots", ""},
    {"quad", "w h"},
    {"title", ""},
    {"purse", ""},
};

constexpr const char* INSIDE[] = {"group", "sheet", "list", "grid"};  // what may hold more of them

bool has(std::string_view words, std::string_view word) {
    return std::ranges::count(kit::split(words, " "), word) > 0;
}

[[noreturn]] void complain(const Value& item, const std::string& why) {
    Value own = item;  // without what it holds
    for (const char* inside : INSIDE)
        if (own[inside].isList()) own.set(inside, Value::list());
    throw std::runtime_error(why + " in " + kit::json::write(own));
}

bool isStyle(std::string_view name) {
    static const Value theme = kit::json::readOwn("theme.json", kit::resource("theme.json"));
    return theme["labels"].has(name) || theme["buttons"].has(name) || theme["inputs"].has(name);
}

// "letter_btn_delete": not a word that a player would read.
bool isKey(std::string_view text) {
    const auto isPlain = [](unsigned char letter) {
        return std::islower(letter) || std::isdigit(letter) || letter == '_';
    };
    return text.find('_') != text.npos && std::ranges::all_of(text, isPlain);
}

void proofreadColour(const Value& look, const Value& colour) {
    const std::string& name = colour.text();
    if (!name.empty() && !name.starts_with('$') && !isColour(name)) complain(look, "there is no colour " + name);
}

// What changes may become long: in its width it is written smaller, else it would run over what stands beside it.
void proofreadRoom(const Value& item) {
    for (const char* written : {"label", "html"})
        if (item[written].text().starts_with('$') && !item.has("w"))
            complain(item, item[written].text() + " needs a \"w\"");
}

void proofreadItem(const Value& item) {
    const auto isIt = [&](const auto& kind) { return item.has(kind.first); };
    const auto kind = std::ranges::find_if(KINDS, isIt);
    if (std::ranges::count_if(KINDS, isIt) != 1) complain(item, "something of no kind, or of two,");
    for (const auto& [field, value] : item.fields())
        if (field != kind->first && !has(COMMON, field) && !has(kind->second, field))
            complain(item, std::string(kind->first) + " takes no \"" + field + '"');

    for (const char* colour : {"colour", "rim", "tint", "quad"}) proofreadColour(item, item[colour]);
    proofreadRoom(item);
    const std::string& style = item["style"].text();
    if (!style.empty() && !style.starts_with('$') && !isStyle(style)) complain(item, "the theme has no such style");
    for (const char* written : {"label", "button", "check", "prompt"})
        if (const std::string& text = item[written].text(); isKey(text) && Language::text(text).empty())
            complain(item, "there is no message " + text);
}

void proofreadItems(const Value& items) {
    for (const Value& item : items.items()) {
        proofreadItem(item);
        for (const char* inside : INSIDE) proofreadItems(item[inside]);
    }
}

}  // namespace

void proofreadTheme(const Value& looks) {
    for (const char* field : {"colour", "ground"}) proofreadColour(looks, looks[field]);
    for (const auto& [state, colour] : looks["colours"].fields()) proofreadColour(looks, colour);
    for (const auto& [field, value] : looks.fields()) proofreadTheme(value);
}

void proofreadSheet(const Value& sheet) {
    for (const auto& [field, value] : sheet.fields())
        if (!has("sample atlases items", field)) throw std::runtime_error("a sheet takes no \"" + field + '"');
    proofreadItems(sheet["items"]);
}

}  // namespace game
