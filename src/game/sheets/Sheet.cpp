#include "game/sheets/Sheet.h"

#include <algorithm>
#include <stdexcept>

#include "game/sheets/SheetItems.h"
#include "game/view/MusicPlayer.h"
#include "kit/display/Stage.h"

namespace game {
namespace {

constexpr std::string_view WRITTEN[] = {"label", "html", "scroll", "button", "check", "prompt"};

bool isWord(const Value& value) {
    return value.text().starts_with('$');
}

bool isTrue(const Value& value) {
    return value.boolean() || value.real() != 0 || !value.text().empty();
}

Value resolved(const Value& value, const Value& words) {
    return isWord(value) ? words[std::string_view(value.text()).substr(1)] : value;
}

// The item as it is to be shown: with its words, and the messages that its texts name.
Value withWords(const Value& item, const Value& words) {
    Value::Object fields;
    for (const auto& [name, value] : item.fields()) {
        const bool isText = std::find(std::begin(WRITTEN), std::end(WRITTEN), name) != std::end(WRITTEN);
        fields.emplace_back(name, isText && !isWord(value) ? SheetItems::message(value) : resolved(value, words));
    }
    return Value::object(std::move(fields));
}

// What is made to be tapped clicks, unless the file names another sound, or none.
std::string soundOf(const Value& item) {
    if (item.has("sound")) return item["sound"].text();
    return item.has("button") || item.has("tabs") || item.has("image") ? "btn" : "";
}

// Also within groups, of which there may be no cell yet.
const Value* itemNamed(const Value& item, std::string_view name) {
    if (item["name"].text() == name) return &item;
    for (const char* inside : {"group", "sheet"})
        for (const Value& inner : item[inside].items())
            if (const Value* found = itemNamed(inner, name)) return found;
    return nullptr;
}

const Value& insideOf(const Value& item) {
    return item[item.has("group") ? "group" : "sheet"];
}

// What each cell of a group is told: one row of words each, or all words once. Rows in the file may name words; those
// of code hold what players write.
Value::List cellWords(const Value& item, const Value& words, bool isOfCode) {
    const Value& rows = item["for"];
    if (rows.isNull()) return item.has("for") ? Value::List() : Value::List{words};
    Value::List cells = rows.items();
    if (isOfCode) return cells;
    for (Value& cell : cells) {
        const Value row = cell;
        for (const auto& [name, value] : row.fields()) cell.set(name, resolved(value, words));
    }
    return cells;
}

}  // namespace

struct Sheet::Part {
    Value item;  // as it is written
    std::shared_ptr<kit::DisplayObject> object;
    Value shown;               // the item with its words, as it stands there now
    std::vector<Sheet> cells;  // of a group
};

// Whoever listens, by the name of what he listens to.
struct Sheet::Ears {
    std::map<std::string, std::function<void(int)>, std::less<>> calls;
    int filling = 0;  // what code changes is not told

    void tell(std::string_view name, int number, const std::string& sound = {}) const {
        const auto found = calls.find(name);
        if (filling || found == calls.end()) return;
        if (!sound.empty()) MusicPlayer::playEffect(sound);
        const auto call = found->second;  // it may end this sheet
        call(number);
    }
};

Sheet::Sheet(kit::Sprite& parent, const Value& items) : Sheet(parent, items, std::make_shared<Ears>(), 0) {
    fill({});
}

Sheet::Sheet(kit::Sprite& parent, const Value& items, std::shared_ptr<Ears> ears, int row) : ears_(std::move(ears)) {
    for (const Value& item : items.items()) {
        parts_.push_back(std::make_shared<Part>(Part{.item = item, .object = SheetItems::make(parent, item)}));
        if (!parts_.back()->object->name.empty()) listen(*parts_.back(), row);
    }
}

void Sheet::listen(const Part& part, int row) const {
    const auto tell = [ears = std::weak_ptr(ears_), name = part.object->name, sound = soundOf(part.item)](int number) {
        if (const auto live = ears.lock()) live->tell(name, number, sound);
    };
    if (part.item.has("button"))
        return part.object->on(kit::Event::TRIGGERED, [tell, row](const kit::Event&) { tell(row); });
    if (dynamic_cast<kit::Control*>(part.object.get())) return SheetItems::listen(*part.object, part.item, tell);
    if (part.item.has("for")) return;  // its cells tell, each its own number
    part.object->onTap(ears_, [tell, row] { tell(row); });
}

void Sheet::fill(const Value& words) {
    words_ = words;
    if (!ears_) return;
    const std::shared_ptr<Ears> ears = ears_;
    ++ears->filling;
    for (const auto& part : parts_) show(*part);
    --ears->filling;
}

void Sheet::change(const Value& words) {
    Value all = words_;
    for (const auto& [name, word] : words.fields()) all.set(name, word);
    fill(all);
}

void Sheet::show(Part& part) {
    const Value item = withWords(part.item, words_);
    part.object->visible = (!item.has("if") || isTrue(item["if"])) && !isTrue(item["unless"]);
    // What a hidden group holds can be found, too.
    const bool isGroup = item.has("group") || item.has("sheet"), isNew = part.cells.empty() && !item.has("for");
    if (isGroup && (part.object->visible || isNew)) showCells(part, item);
    if (!part.object->visible) return;
    if (item == part.shown) return;
    part.shown = item;
    SheetItems::show(*part.object, item);
}

void Sheet::showCells(Part& part, const Value& item) {
    auto& holder = static_cast<kit::Sprite&>(*part.object);
    const Value::List words = cellWords(item, words_, isWord(part.item["for"]));
    const int inOneRow = item.has("dy") ? 1 : std::max(static_cast<int>(words.size()), 1);
    const int columns = std::max(item["columns"].integer(inOneRow), 1);
    while (part.cells.size() > words.size()) {
        holder.remove(*holder.children().back());
        part.cells.pop_back();
    }
    for (int i = 0; i < static_cast<int>(words.size()); ++i) {
        if (i == static_cast<int>(part.cells.size())) {
            const auto cell = holder.add<kit::Sprite>();
            cell->x = SheetItems::number(item, "dx") * (i % columns);
            cell->y = SheetItems::number(item, "dy") * (i / columns);
            part.cells.push_back(Sheet(*cell, insideOf(item), ears_, i));
            if (item.has("for") && item.has("name")) {
                cell->name = item["name"].text() + std::to_string(i);
                cell->onTap(ears_, [ears = ears_.get(), name = item["name"].text(), i] { ears->tell(name, i); });
            }
        }
        Sheet& cell = part.cells[static_cast<std::size_t>(i)];
        const Value& now = words[static_cast<std::size_t>(i)];
        const bool isSame = resolved(part.item["means"], cell.words()) == resolved(part.item["means"], now);
        if (!isSame && holder.stage()) holder.stage()->letGo(*holder.children()[static_cast<std::size_t>(i)]);
        cell.fill(now);
    }
}

void Sheet::hear(std::string_view name, std::function<void(int)> call) {
    itemOf(name);  // a misspelt name is an error
    ears_->calls.insert_or_assign(std::string(name), std::move(call));
}

const Sheet::Part* Sheet::part(std::string_view name) const {
    for (const auto& part : parts_) {
        if (part->object->name == name) return part.get();
        for (const Sheet& cell : part->cells)
            if (const Part* found = cell.part(name)) return found;
    }
    return nullptr;
}

std::shared_ptr<kit::DisplayObject> Sheet::object(std::string_view name) const {
    const Part* found = part(name);
    if (!found) fail(name, "is not there");
    return found->object;
}

const Value& Sheet::itemOf(std::string_view name) const {
    for (const auto& part : parts_)
        if (const Value* found = itemNamed(part->item, name)) return *found;
    fail(name, "is not there");
}

void Sheet::fail(std::string_view name, std::string_view why) {
    throw std::logic_error("in a sheet " + std::string(name) + " " + std::string(why));
}

void Sheet::layList(kit::List& list, const Value& item, kit::Sprite& holder) {
    const auto number = [&](const char* name) { return SheetItems::number(item, name); };
    const bool isRow = item["sideways"].boolean(), isTiled = item.has("columns");
    using Kind = kit::Layout::Kind;
    list.setLayout({.kind = isTiled ? Kind::TiledRows
                            : isRow ? Kind::Row
                                    : Kind::Column,
                    .gapX = number("gapX") + (isRow ? number("gap") : 0),
                    .gapY = number("gapY") + (isRow ? 0 : number("gap"))});
    list.setSize({.width = number("w"), .height = number("h")});
    list.restyle().horizontal = isRow, list.restyle().vertical = !isRow;
    list.name = item["name"].text();
    holder.add(list.shared_from_this());
}

kit::Given Sheet::cellSize(const Value& item) {
    const auto side = [&](const char* name) {
        return item.has(name) ? std::optional(SheetItems::number(item, name)) : std::nullopt;
    };
    return {.width = side("dx"), .height = side("dy")};
}

}  // namespace game
