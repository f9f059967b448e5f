#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace launcher {

// What the server says about the newest version.
struct Published {
    std::string version;
    std::string lastTotalUpdate;  // the oldest version that a pack can bring up to date
    std::string apk_url;
    bool hotupdate = false;
};

enum class Next { PLAY, LOAD_PACK, OFFER_PACKAGE };

std::optional<Published> readPublished(std::string_view reply);
Next nextStep(std::string_view installed, const Published& published);

}  // namespace launcher
