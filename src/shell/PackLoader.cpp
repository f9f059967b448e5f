#include "shell/PackLoader.h"

#include <chrono>
#include <random>

#include "kit/platform/Http.h"

namespace shell {

const std::string& PackLoader::setAddress(std::string address) {
    std::random_device device;
    const double number = std::uniform_real_distribution(0.0, 1.0)(device);
    return address_ = std::move(address) + "?ver=" + std::to_string(number);
}

void PackLoader::load() {
    constexpr std::size_t LARGEST = 512 << 20;
    shown_ = 0;
    const auto progress = [this](std::size_t received, std::size_t total) {
        constexpr double STEP = 0.01, NEARLY_DONE = 0.96;
        const double part = total ? static_cast<double>(received) / static_cast<double>(total) : 0;
        if (part <= shown_ + STEP && part <= NEARLY_DONE) return;
        shown_ = part;
        loading(part, received, total);
    };
    const auto done = [this](const kit::HttpReply& reply) { reply.ok ? received(reply.body) : fail(); };
    kit::httpGet(scope_, address_, done, {.largest = LARGEST, .onProgress = progress});
}

void PackLoader::received(const std::string& bytes) {
    onLoaded();
    if (std::optional<Pack> pack = readPack(bytes, mayBeginWithSlash_))
        write(std::move(*pack));
    else
        fail();
}

void PackLoader::write(Pack pack) {
    const std::size_t total = pack.size();
    written_ = 0;
    writing_ = std::async(std::launch::async, [this, pack = std::move(pack), install = installer()]() mutable {
        return install(std::move(pack), [this] { ++written_; });
    });
    frames_ = kit::Scheduler::current().everyFrame(scope_, [this, total] { watch(total); });
}

void PackLoader::watch(std::size_t total) {
    show(total ? static_cast<double>(written_) / static_cast<double>(total) : 1);
    if (writing_.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    frames_.stop();
    onEnd(writing_.get());
}

void PackLoader::fail() {
    const int failures = ++failures_;
    if (failures == TRIES) failures_ = 0;
    onError(failures);
    if (failures < TRIES) load();
}

}  // namespace shell
