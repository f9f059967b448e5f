#include "launcher/Published.h"

#include "kit/base/Json.h"
#include "kit/base/Pattern.h"

namespace launcher {
namespace {

// The page is written by hand: a comma or blanks may stand between the last value and the brace.
std::string mended(std::string_view page) {
    static const std::optional<kit::Pattern> END = kit::Pattern::read(R"([^A-Za-z0-9_]*\})");
    return END->replaceAll(page, "\"}");
}

}  // namespace

std::optional<Published> readPublished(std::string_view reply) {
    std::optional<kit::Value> page = kit::json::read(reply);
    if (!page) page = kit::json::read(mended(reply));
    if (!page || !page->isObject()) return std::nullopt;
    return Published{.version = (*page)["version"].asText(),
                     .lastTotalUpdate = (*page)["lastTotalUpdate"].asText(),
                     .apk_url = (*page)["apk_url"].text(),
                     .hotupdate = (*page)["hotupdate"].asText() == "1"};
}

// Versions are compared as texts, so their numbers have a fixed width.
Next nextStep(std::string_view installed, const Published& published) {
    if (installed >= published.version) return Next::PLAY;
    const bool reachable = !published.lastTotalUpdate.empty() && installed >= published.lastTotalUpdate;
    return published.hotupdate && reachable ? Next::LOAD_PACK : Next::OFFER_PACKAGE;
}

}  // namespace launcher
