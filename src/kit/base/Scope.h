#pragma once

#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

namespace kit {

// Whatever calls back later holds the life of its owner and stays silent once that has ended.
using Life = std::weak_ptr<const void>;

// The owner of everything that ends with a view: timers, tweens, listeners, replies under way. What is still to come
// when the scope ends never runs.
//
//     scope.guard([this] { steam_->stop(); })   // safe to hand to anybody
//     scheduler.after(scope, 600, [this] { … }) // a scope stands for its life
class Scope {
public:
    Scope() = default;
    Scope(const Scope&) = delete;
    Scope& operator=(const Scope&) = delete;
    ~Scope() { end(); }

    operator Life() const { return alive_; }

    template <class F>
    auto guard(F call) const {
        return [life = Life(alive_), call = std::move(call)](auto&&... arguments) {
            using Result = std::invoke_result_t<const F&, decltype(arguments)...>;
            if (life.expired()) return Result();
            return call(std::forward<decltype(arguments)>(arguments)...);
        };
    }

    // Things to give back at the end, the last one first.
    void onEnd(std::function<void()> giveBack) { endings_.push_back(std::move(giveBack)); }

    // Afterwards the scope can be used anew, as a view that is shown again does.
    void end() {
        alive_ = std::make_shared<char>();
        for (std::vector<std::function<void()>> endings = std::move(endings_); !endings.empty(); endings.pop_back())
            endings.back()();
        endings_.clear();
    }

private:
    std::shared_ptr<const void> alive_ = std::make_shared<char>();
    std::vector<std::function<void()>> endings_;
};

}  // namespace kit
