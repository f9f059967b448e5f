#include "game/sheets/Proof.h"

#include <algorithm>
#include <map>
#include <set>
#include <stdexcept>

#include "game/assets/AssetsConstant.h"
#include "game/assets/CCloader.h"
#include "game/assets/ThemeFile.h"
#include "game/rules/Language.h"
#include "game/sheets/PictureName.h"
#include "game/sheets/SheetItems.h"
#include "kit/base/Json.h"
#include "kit/base/Utf8.h"
#include "kit/display/TextLayout.h"

namespace game {
namespace {

using kit::Value;

// What every item may say.
constexpr const char* COMMON =
    "name x y scale flip turn alpha tint grey add anchor if unless enabled touchable edge sound means moves after";

// What is written as text; the rest are numbers, true or false.
constexpr std::string_view TEXTS = "name tint anchor edge sound colour align font rim style skin pressed prompt";

// What stands for one of a few things.
constexpr std::pair<const char*, std::string_view> CHOICES[] = {
    {"align", "left centre right"}, {"anchor", "centre bottom top"}, {"edge", "left right"}};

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

// "letter_btn_delete" and "cancel": not words that a player would read.
bool isKey(std::string_view text) {
    const auto isPlain = [](unsigned char letter) { return letter < 0x80 && (std::isalnum(letter) || letter == '_'); };
    return std::ranges::all_of(text, isPlain) &&
           std::ranges::any_of(text, [](char letter) { return std::islower(letter); });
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
    const SheetItems::Kind& kind = SheetItems::kindOf(item);
    const std::string taken = kind.takes + ' ' + COMMON;
    for (const auto& [field, value] : item.fields()) {
        if (field == kind.name) continue;
        if (!has(taken, field))
            complain(item, std::string(kind.name) + " takes no \"" + field + "\", only " + taken + ',');
        if (value.isText() && !value.text().starts_with('$') && !has(TEXTS, field))
            complain(item, '"' + field + "\" takes a number, true or false, or a word with its $,");
    }
    for (const auto& [field, words] : CHOICES)
        if (const std::string& word = item[field].text(); !word.empty() && !word.starts_with('$') && !has(words, word))
            complain(item, '"' + std::string(field) + "\" is one of these words: " + std::string(words) + ',');

    for (const char* colour : {"colour", "rim", "tint", "quad"}) proofreadColour(item, item[colour]);
    proofreadRoom(item);
    const std::string& style = item["style"].text();
    if (!style.empty() && !style.starts_with('$') && !ThemeFile::instance().knows(style))
        complain(item, "the theme has no such style");
    for (const char* written : {"label", "button", "check", "prompt"})
        if (const std::string& text = item[written].text(); isKey(text) && Language::text(text).empty())
            complain(item, "there is no message " + text);
    for (const char* shown : {"image", "ground", "title", "skin", "pressed"})
        if (const std::string& name = item[shown].text(); !name.empty() && !name.starts_with('$') && !isDrawn(name))
            complain(item, "there is no picture " + name);
    for (const char* written : {"html", "scroll"})
        if (const std::string fault = kit::markupFault(withColours(item[written].text())); !fault.empty())
            complain(item, fault);
}

void proofreadItems(const Value& items) {
    for (const Value& item : items.items()) {
        proofreadItem(item);
        for (const char* inside : INSIDE) proofreadItems(item[inside]);
    }
}

}  // namespace

bool isDrawn(std::string_view picture) {
    static std::map<std::string, std::set<std::string, std::less<>>> drawn;  // by atlas
    const PictureName wanted = PictureName::of(picture);
    const auto [atlas, isNew] = drawn.try_emplace(wanted.path);
    if (isNew && !wanted.path.empty())
        for (const auto& frame : CCloader::unpack(CCpath(wanted.path)).value_or(PackedAtlas()).frames)
            atlas->second.insert(frame.name);
    return atlas->second.contains(wanted.frame);
}

void proofreadTheme(const Value& looks) {
    for (const char* field : {"colour", "ground"}) proofreadColour(looks, looks[field]);
    for (const auto& [state, colour] : looks["colours"].fields()) proofreadColour(looks, colour);
    for (const char* pictures : {"frames", "icons"})
        for (const auto& [state, frame] : looks[pictures].fields())
            if (!isDrawn("THEME:" + frame.text())) complain(looks, "there is no picture " + frame.text());
    for (const auto& [field, value] : looks.fields()) proofreadTheme(value);
}

void proofreadSheet(const Value& sheet) {
    for (const auto& [field, value] : sheet.fields())
        if (!has("sample atlases items", field)) throw std::runtime_error("a sheet takes no \"" + field + '"');
    proofreadItems(sheet["items"]);
}

}  // namespace game
