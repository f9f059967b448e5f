#include "launcher/Published.h"

#include "kit/base/Json.h"
#include "kit/base/Pattern.h"

namespace launcher {

std::optional<Published> readPublished(std::string_view reply) {
    // The page is written by hand: a comma or blanks may stand between the last value and the brace.
    static const std::optional<kit::Pattern> END = kit::Pattern::read(R"([^A-Za-z0-9_]*\})");
    const std::optional<kit::Value> page = kit::json::read(END->replaceAll(reply, "\"}"));
    if (!page || !page->isObject()) return std::nullopt;
    const kit::Value& hot = (*page)["hotupdate"];
    return Published{.version = (*page)["version"].text(),
                     .lastTotalUpdate = (*page)["lastTotalUpdate"].text(),
                     .apk_url = (*page)["apk_url"].text(),
                     .hotupdate = hot.isText() ? hot.text() == "1" : hot.integer() == 1};
}

// Versions are compared as texts, so their numbers have a fixed width.
Next nextStep(std::string_view installed, const Published& published) {
    if (installed >= published.version) return Next::PLAY;
    const bool reachable = !published.lastTotalUpdate.empty() && installed >= published.lastTotalUpdate;
    return published.hotupdate && reachable ? Next::LOAD_PACK : Next::OFFER_PACKAGE;
}

}  // namespace launcher
