#pragma once

#include <memory>
#include <utility>
#include <vector>

namespace game {

// Names a thing on the field for as long as it lives; whoever takes its slot has another one.
struct Handle {
    int slot = -1;
    unsigned generation = 0;

    bool operator==(const Handle&) const = default;
    explicit operator bool() const { return slot >= 0; }
};

// Things that come and go. A new one takes the first free slot, and no other moves: references to those that stay hold,
// also while the list is walked. `T` has a `handle`.
//
//     for (const EntityWeapon& weapon : weapons) …
template <class T>
class SlotList {
    struct Slot {
        std::unique_ptr<T> thing;
        unsigned generation = 0;
    };

    template <class Slots, class Thing>
    class Walk {
    public:
        Walk(Slots* slots, std::size_t at) : slots_(slots), at_(at) { skip(); }
        Thing& operator*() const { return *(*slots_)[at_].thing; }
        Walk& operator++() { return ++at_, skip(), *this; }
        bool operator!=(const Walk&) const { return at_ < slots_->size(); }  // also when the list has grown meanwhile

    private:
        void skip() {
            while (at_ < slots_->size() && !(*slots_)[at_].thing) ++at_;
        }
        Slots* slots_;
        std::size_t at_;
    };

public:
    template <class Kind = T>
    Kind& add(std::unique_ptr<Kind> thing = std::make_unique<Kind>()) {
        std::size_t slot = 0;
        while (slot < slots_.size() && slots_[slot].thing) ++slot;
        if (slot == slots_.size()) slots_.emplace_back();
        Kind& added = *thing;
        added.handle = {static_cast<int>(slot), ++slots_[slot].generation};
        slots_[slot].thing = std::move(thing);
        return added;
    }

    std::size_t size() const { return slots_.size(); }  // with those that are free
    void remove(const T& thing) { slots_[thing.handle.slot].thing.reset(); }

    T* find(Handle handle) { return const_cast<T*>(std::as_const(*this).find(handle)); }
    const T* find(Handle handle) const {  // null when it is gone
        if (handle.slot < 0 || handle.slot >= static_cast<int>(slots_.size())) return nullptr;
        const Slot& slot = slots_[handle.slot];
        return slot.generation == handle.generation ? slot.thing.get() : nullptr;
    }

    auto begin() { return Walk<std::vector<Slot>, T>(&slots_, 0); }
    auto end() { return Walk<std::vector<Slot>, T>(&slots_, slots_.size()); }
    auto begin() const { return Walk<const std::vector<Slot>, const T>(&slots_, 0); }
    auto end() const { return Walk<const std::vector<Slot>, const T>(&slots_, slots_.size()); }

private:
    std::vector<Slot> slots_;
};

}  // namespace game
