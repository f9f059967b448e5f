#pragma once

#include <atomic>
#include <future>
#include <string>

#include "kit/base/Scheduler.h"
#include "shell/Pack.h"
#include "shell/Update.h"

namespace shell {

// Fetches a pack and puts its files into use, while the game goes on drawing. Who derives from it says where the pack
// comes from and shows what happens.
class PackLoader {
public:
    explicit PackLoader(bool mayBeginWithSlash = false) : mayBeginWithSlash_(mayBeginWithSlash) {}  // its names
    PackLoader(const PackLoader&) = delete;
    PackLoader& operator=(const PackLoader&) = delete;
    virtual ~PackLoader() = default;

protected:
    static constexpr int TRIES = 3;

    const std::string& setAddress(std::string address);  // one random number keeps old copies away from all tries
    void load();

    virtual void show(double part) = 0;  // of what has come, and then of what is written
    virtual void loading(double part, std::size_t, std::size_t) { show(part); }  // … with the bytes received, and all
    virtual void onLoaded() {}                                                   // the download is complete
    virtual void onEnd(Taken taken) = 0;
    virtual void onError(int failures) = 0;  // of TRIES to fetch it; after the last one nothing more happens by itself

    // The pack can be read: what writes its files? It runs beside the game's thread, perhaps longer than this loader.
    using Installer = std::function<Taken(Pack, const OnFile&)>;
    virtual Installer installer() = 0;

    kit::Scope scope_;

private:
    void received(const std::string& bytes);
    void write(Pack pack);
    void watch(std::size_t total);
    void fail();

    const bool mayBeginWithSlash_;
    std::string address_;
    double shown_ = 0;
    int failures_ = 0;
    std::atomic<std::size_t> written_ = 0;
    std::future<Taken> writing_;
    kit::Timer frames_;
};

}  // namespace shell
