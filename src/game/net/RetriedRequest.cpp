#include "game/net/RetriedRequest.h"

#include "game/net/HttpRequstPool.h"

namespace game {
namespace {

constexpr int AGAIN_AFTER = 2000;  // ms
constexpr int TRIES = 5;

}  // namespace

void RetriedRequest::start(std::function<std::string()> address, std::function<void(const std::string&)> answered,
                           std::function<void()> failed) {
    cancel();
    address_ = std::move(address);
    answered_ = std::move(answered);
    failed_ = std::move(failed);
    asked_ = 0;
    timer_ = kit::Scheduler::current().every(scope_, AGAIN_AFTER, [this] {
        if (asked_ < TRIES)
            ask();
        else
            end(failed_);
    });
    ask();
}

void RetriedRequest::ask() {
    ++asked_;
    HttpRequstPool::request(
        address_(), scope_.guard([this](const std::string& reply) { end([this, reply] { answered_(reply); }); }),
        scope_.guard([this] { end(failed_); }));
}

void RetriedRequest::end(const std::function<void()>& then) {
    const std::function<void()> last = then;  // `then` may lie in what a new start replaces
    scope_.end();
    last();
}

}  // namespace game
