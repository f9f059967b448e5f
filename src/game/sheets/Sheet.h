#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "game/sheets/PagedGrid.h"
#include "kit/base/Record.h"
#include "kit/controls/List.h"

namespace game {

using kit::Value;

// A screen, or a part of one, as a file of data/screens/ lays it out. Code gives its words and hears what is tapped;
// where everything stands, and how it looks, only the file says.
//
//     sheet_ = Sheet(*this, SheetFile::items("people/letter"));
//     sheet_.fill({{"title", letter.title}, {"isNew", !letter.read}});   // "$title", "if": "$isNew"
//     sheet_.on("delete", [this] { removeOne(); });
//     sheet_.on("box", [this](int tab) { open(tab); });
//     letters_ = sheet_.list<LetterVo>("letters", rowOf);                            // rowOf: the words of a row
//
// What is tapped is told only as long as the sheet lives.
class Sheet {
public:
    Sheet() = default;
    Sheet(kit::Sprite& parent, const Value& items);

    void fill(const Value& words);    // all of them: what is left out is empty
    void change(const Value& words);  // these; the others stay
    const Value& words() const { return words_; }

    // What the file names so. An error when there is none, or it is something else.
    template <class T = kit::Sprite>
    std::shared_ptr<T> find(std::string_view name) const {
        return typed<T>(name, object(name));
    }

    bool has(std::string_view name) const { return part(name) != nullptr; }

    // The call may take a number: the chosen tab, the value of a slider or a stepper, 1 or 0 of a box; of what stands
    // in a group that is repeated, and of its cells, the row.
    template <class F>
    void on(std::string_view name, F call) {
        if constexpr (std::is_invocable_v<F, int>)
            hear(name, std::move(call));
        else
            hear(name, [call = std::move(call)](int) { call(); });
    }

    template <class Entry>
    using Words = std::function<Value(const Entry&)>;
    template <class Entry>
    using Taps = std::map<std::string, std::function<void(const Entry&)>>;  // by the names of a row's buttons

    // The rows also know the word "chosen".
    template <class Entry>
    std::shared_ptr<kit::ListOf<Entry>> list(std::string_view name, Words<Entry> words, Taps<Entry> taps = {});
    // Pages of equal places. On a place without an entry only the word "blank" is true.
    template <class Entry>
    std::shared_ptr<PagedGrid<Entry>> grid(std::string_view name, Words<Entry> words, Taps<Entry> taps = {});

private:
    struct Part;
    struct Ears;
    using Parts = std::vector<std::shared_ptr<Part>>;

    Sheet(kit::Sprite& parent, const Value& items, std::shared_ptr<Ears> ears, int row);
    void show(Part& part);
    void showCells(Part& part, const Value& item);
    void listen(const Part& part, int row) const;
    void hear(std::string_view name, std::function<void(int)> call);

    const Part* part(std::string_view name) const;  // also within groups; null when there is none
    std::shared_ptr<kit::DisplayObject> object(std::string_view name) const;
    const Value& itemOf(std::string_view name) const;
    template <class T>
    static std::shared_ptr<T> typed(std::string_view name, std::shared_ptr<kit::DisplayObject> object) {
        auto found = std::dynamic_pointer_cast<T>(std::move(object));
        if (!found) fail(name, "is something else");
        return found;
    }
    [[noreturn]] static void fail(std::string_view name, std::string_view why);
    static void layList(kit::List& list, const Value& item, kit::Sprite& holder);
    static kit::Given cellSize(const Value& item);

    Parts parts_;
    std::shared_ptr<Ears> ears_;
    Value words_;
};

// A row or a tile that is a sheet of its own.
template <class Entry>
class SheetRow : public kit::RowOf<Entry> {
public:
    SheetRow(const Value& items, Sheet::Words<Entry> words, const Sheet::Taps<Entry>& taps, kit::Given size)
        : sheet_(*this, items), words_(std::move(words)) {
        if (size.width || size.height) this->setSize(size);
        for (const auto& [name, call] : taps) sheet_.on(name, [this, call = call] { call(Entry(entry_)); });
    }

    void show(const Entry& entry) override {
        entry_ = entry;
        showWords();
    }

protected:
    void onSelected() override { showWords(); }

private:
    void showWords() {
        Value words = words_(entry_);
        words.set("chosen", this->selected());
        sheet_.fill(words);
    }

    Sheet sheet_;
    Sheet::Words<Entry> words_;
    Entry entry_{};
};

template <class Entry>
std::shared_ptr<kit::ListOf<Entry>> Sheet::list(std::string_view name, Words<Entry> words, Taps<Entry> taps) {
    const Value& item = itemOf(name);
    auto made = std::make_shared<kit::ListOf<Entry>>();
    made->useRow([row = item["list"], size = cellSize(item), words = std::move(words), taps = std::move(taps)] {
        return std::make_shared<SheetRow<Entry>>(row, words, taps, size);
    });
    layList(*made, item, *find(name));
    return made;
}

template <class Entry>
std::shared_ptr<PagedGrid<Entry>> Sheet::grid(std::string_view name, Words<Entry> words, Taps<Entry> taps) {
    using Place = std::optional<Entry>;
    const Value& item = itemOf(name);
    PagedGridBase::Look look;
    kit::fromValue(item, look);
    Taps<Place> onPlace;
    for (auto& [button, call] : taps)
        onPlace[button] = [call = std::move(call)](const Place& place) {
            if (place) call(*place);
        };
    const Words<Place> wordsOf = [words = std::move(words)](const Place& place) {
        return place ? words(*place) : Value{{"blank", true}};
    };
    const auto made =
        find(name)->template add<PagedGrid<Entry>>(look, [row = item["grid"], size = cellSize(item), wordsOf, onPlace] {
            return std::make_shared<SheetRow<Place>>(row, wordsOf, onPlace, size);
        });
    made->places().name = name;
    return made;
}

}  // namespace game
