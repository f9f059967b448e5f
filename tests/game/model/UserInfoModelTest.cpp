#include <gtest/gtest.h>

#include <fstream>
#include <iterator>
#include <regex>

#include "game/core/AppFacade.h"
#include "game/core/Notifications.h"
#include "game/core/OwnStorage.h"
#include "game/model/UserInfoModel.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

std::string read(const char* path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator<char>(file), {}};
}

// The next account finds nothing of the last one: whatever is added to the player is also forgotten.
TEST(UserInfoModel, ForgetsEveryFieldThatItHas) {
    const std::string header = read("src/game/model/UserInfoModel.h"), code = read("src/game/model/UserInfoModel.cpp");
    const std::string clear = code.substr(code.find("void UserInfoModel::clear()"));
    ASSERT_FALSE(header.empty() || clear.empty());
    const std::regex field(R"(static inline [^;]*;)"), initial(R"(\{[^}]*\}|<[^>]*>|= [^,;]*)"),
        name(R"((\w+)\s*[,;])");
    for (std::sregex_iterator line(header.begin(), header.end(), field), end; line != end; ++line) {
        const std::string names = std::regex_replace(line->str(), initial, "");
        for (std::sregex_iterator one(names.begin(), names.end(), name); one != end; ++one) {
            const std::string own = (*one)[1];
            const bool isTutorials = own == "bTownTaskInti";
            EXPECT_TRUE(isTutorials || std::regex_search(clear, std::regex("\\b" + own + "\\b"))) << own;
        }
    }
}

TEST(UserInfoModel, ShowsNothingOfTheLastPlayerAndKeepsNoVipLevel) {
    const kit::ManualClock clock;
    const kit::Scheduler scheduler{clock};
    const OwnStorage storage;
    UserInfoModel::gold = UserInfoModel::money = 500;
    UserInfoModel::strNickName = "君主";
    UserInfoModel::applyVip(3);
    UserInfoModel::applyVip(0);
    EXPECT_EQ(UserInfoModel::vipBuildingUpTime, 0);
    std::string shown;
    struct NameBar : Mediator {
        explicit NameBar(std::string& shown) : Mediator("bar") {
            on(notify::USERINFO_UPDATA, [&shown](const Notification&) {
                shown = UserInfoModel::strNickName + std::to_string(UserInfoModel::gold + UserInfoModel::money);
            });
        }
    };
    AppFacade::getInstance().registerMediator(std::make_shared<NameBar>(shown));
    UserInfoModel::clear();
    AppFacade::getInstance().clear();
    EXPECT_EQ(shown, "0");
}

}  // namespace
}  // namespace game
