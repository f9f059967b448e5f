#include "kit/platform/Http.h"

#include <curl/curl.h>

#include <algorithm>
#include <clocale>
#include <memory>
#include <utility>
#include <vector>

#include "kit/base/ReusablePool.h"
#include "kit/base/Scheduler.h"

namespace kit {
namespace {

// Before the first thread starts. Else no server's name may have Chinese letters.
[[maybe_unused]] const char* const letters = std::setlocale(LC_CTYPE, "C.UTF-8");

struct Handle {
    CURL* curl = curl_easy_init();

    ~Handle() { curl_easy_cleanup(curl); }
    void reset() { curl_easy_reset(curl); }
};

ReusablePool<Handle> handles;

struct Transfer {
    Life owner;
    std::function<void(const HttpReply&)> done;
    HttpOptions options;
    HttpReply reply;
    bool tooLarge = false;
    std::int64_t silence = 0;  // ms that the game has listened since the last sign of life
    std::shared_ptr<Handle> kept = handles.getObject();
    CURL* handle = kept->curl;
};

std::size_t receive(char* bytes, std::size_t size, std::size_t count, void* user) {
    Transfer& transfer = *static_cast<Transfer*>(user);
    transfer.tooLarge = transfer.reply.body.size() + size * count > transfer.options.largest;
    if (transfer.tooLarge) return 0;
    transfer.silence = 0;
    transfer.reply.body.append(bytes, size * count);
    return size * count;
}

// Every transfer of the program, driven by the scheduler's frames.
class Transfers {
public:
    Transfers() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi_ = curl_multi_init();
    }

    void start(std::unique_ptr<Transfer> transfer) {
        curl_multi_add_handle(multi_, transfer->handle);
        running_.push_back(std::move(transfer));
        if (!timer_.running()) timer_ = Scheduler::current().everyFrame(scope_, [this] { advance(); });
    }

private:
    void advance() {
        abandonOrphans();
        int left = 0;
        curl_multi_perform(multi_, &left);
        for (const auto& transfer : running_) reportProgress(*transfer);
        while (const CURLMsg* message = curl_multi_info_read(multi_, &left))
            if (message->msg == CURLMSG_DONE) finish(message->easy_handle, message->data.result);
        giveUpTheSilent();
        if (running_.empty()) timer_.stop();
    }

    void giveUpTheSilent() {
        constexpr std::int64_t LONGEST_FRAME = 100;  // ms; while the game is busy nobody listens
        const std::int64_t now = Scheduler::current().clock().ticks();
        const std::int64_t passed = std::min(now - std::exchange(listened_, now), LONGEST_FRAME);
        std::vector<CURL*> silent;
        for (const auto& transfer : running_)
            if ((transfer->silence += passed) > transfer->options.idleSeconds * 1000)
                silent.push_back(transfer->handle);
        for (CURL* handle : silent) finish(handle, CURLE_OPERATION_TIMEDOUT);
    }

    void abandonOrphans() {
        std::erase_if(running_, [this](const auto& transfer) {
            if (!transfer->owner.expired()) return false;
            curl_multi_remove_handle(multi_, transfer->handle);
            return true;
        });
    }

    static void reportProgress(const Transfer& transfer) {
        if (!transfer.options.onProgress || transfer.reply.body.empty()) return;
        curl_off_t total = 0;
        curl_easy_getinfo(transfer.handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &total);
        transfer.options.onProgress(transfer.reply.body.size(), total > 0 ? static_cast<std::size_t>(total) : 0);
    }

    void finish(CURL* handle, CURLcode result) {
        const auto found = std::find_if(running_.begin(), running_.end(),
                                        [&](const auto& transfer) { return transfer->handle == handle; });
        if (found == running_.end()) return;
        const std::unique_ptr<Transfer> transfer = std::move(*found);
        running_.erase(found);
        curl_multi_remove_handle(multi_, handle);

        long status = 0;
        curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
        HttpReply& reply = transfer->reply;
        reply.status = static_cast<int>(status);
        reply.ok = result == CURLE_OK && status < 400;
        if (transfer->tooLarge)
            reply.error = "the reply is too large";
        else if (result != CURLE_OK)
            reply.error = curl_easy_strerror(result);
        else if (!reply.ok)
            reply.error = "status " + std::to_string(status);
        if (!transfer->owner.expired()) transfer->done(reply);
    }

    CURLM* multi_;
    std::vector<std::unique_ptr<Transfer>> running_;
    std::int64_t listened_ = 0;  // ticks
    Scope scope_;
    Timer timer_;
};

Transfers& transfers() {
    static Transfers* all = new Transfers;  // lives until the program ends: nobody can say when the last one is done
    return *all;
}

}  // namespace

std::string hostInAddress(const std::string& host) {
    const bool isBare = std::ranges::count(host, ':') > 1 && !host.starts_with('[');
    return isBare ? "[" + host + "]" : host;
}

void httpGet(Life owner, const std::string& address, std::function<void(const HttpReply&)> done, HttpOptions options) {
    auto transfer = std::make_unique<Transfer>(Transfer{std::move(owner), std::move(done), std::move(options)});
    CURL* handle = transfer->handle;
    constexpr long A_FRAMES_SHARE = 512 << 10;  // else a new curl loads no faster than 5 MB a second
    curl_easy_setopt(handle, CURLOPT_BUFFERSIZE, A_FRAMES_SHARE);
    curl_easy_setopt(handle, CURLOPT_URL, address.c_str());
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);  // a name that is still asked for keeps nobody waiting
    curl_easy_setopt(handle, CURLOPT_ACCEPT_ENCODING, "");
    curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT, static_cast<long>(transfer->options.connectSeconds));
    curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &receive);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, transfer.get());
    transfers().start(std::move(transfer));
}

}  // namespace kit
