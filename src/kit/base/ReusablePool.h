#pragma once

#include <memory>
#include <utility>
#include <vector>

namespace kit {

// Things that are made once and used again and again: whoever needs one gets what another has given back. It comes back
// by itself when nobody keeps it any more, made anew, or by its own `reset()` when there is something to keep.
//
//     ReusablePool<CCloader> loaders;
//     const std::shared_ptr<CCloader> loader = loaders.getObject();
template <class T>
class ReusablePool {
    using Free = std::vector<std::unique_ptr<T>>;

public:
    std::shared_ptr<T> getObject() {
        if (free_->empty()) free_->push_back(std::make_unique<T>());
        T* object = free_->back().release();
        free_->pop_back();
        return {object, [free = free_](T* used) {
                    if constexpr (requires { used->reset(); }) {
                        used->reset();
                    } else {
                        std::destroy_at(used);
                        std::construct_at(used);
                    }
                    free->emplace_back(used);
                }};
    }

private:
    const std::shared_ptr<Free> free_ = std::make_shared<Free>();
};

}  // namespace kit
