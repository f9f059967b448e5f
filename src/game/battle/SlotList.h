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
    using Slots = std::vector<std::shared_ptr<T>>;

    template <class Thing>
    class Walk {
    public:
        Walk(const Slots* slots, std::size_t at) : slots_(slots), at_(at) { skip(); }
        Thing& operator*() const { return *(*slots_)[at_]; }
        Walk& operator++() { return ++at_, skip(), *this; }
        bool operator!=(const Walk&) const { return at_ < slots_->size(); }  // also when the list has grown meanwhile

    private:
        void skip() {
            while (at_ < slots_->size() && !(*slots_)[at_]) ++at_;
        }
        const Slots* slots_;
        std::size_t at_;
    };

public:
    template <class Kind = T>
    Kind& add(std::shared_ptr<Kind> thing = std::make_shared<Kind>()) {
        std::size_t slot = 0;
        while (slot < slots_.size() && slots_[slot]) ++slot;
        if (slot == slots_.size()) slots_.emplace_back();
        Kind& added = *thing;
        added.handle = {static_cast<int>(slot), ++added_};
        slots_[slot] = std::move(thing);
        return added;
    }

    std::size_t size() const { return slots_.size(); }  // with those that are free
    void remove(const T& thing) { slots_[thing.handle.slot].reset(); }
    void ArrayPack() {  // forgets the free slots at the end
        while (!slots_.empty() && !slots_.back()) slots_.pop_back();
    }

    T* find(Handle handle) { return const_cast<T*>(std::as_const(*this).find(handle)); }
    const T* find(Handle handle) const {  // null when it is gone
        if (handle.slot < 0 || handle.slot >= static_cast<int>(slots_.size())) return nullptr;
        const T* thing = slots_[handle.slot].get();
        return thing && thing->handle == handle ? thing : nullptr;
    }

    auto begin() { return Walk<T>(&slots_, 0); }
    auto end() { return Walk<T>(&slots_, slots_.size()); }
    auto begin() const { return Walk<const T>(&slots_, 0); }
    auto end() const { return Walk<const T>(&slots_, slots_.size()); }

private:
    Slots slots_;
    unsigned added_ = 0;
};

}  // namespace game
