#include "game/core/CClog.h"
#include "game/core/Notifications.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/session/Allowance.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/MusicPlayer.h"
#include "game/view/Registry.h"

namespace game {
namespace {

constexpr int A_PAGE = 15;

std::vector<Rule_npc> openLevels() {
    std::vector<Rule_npc> open;
    for (const Rule_npc& level : Ini_Rules::ruleNpcTextDict())
        if (level.nType <= UserInfoModel::passNpcType + 1) open.push_back(level);
    return open;
}

Value wordsOf(const Rule_npc& level) {
    const bool isNext = level.nType == UserInfoModel::passNpcType + 1;
    const Rule_general_text* enemy = Ini_Rules::ruleGeneralDict().find(level.nGen);
    return Value{{"number", std::to_string(level.nType)},
                 {"name", enemy ? enemy->strName : ""},
                 {"head", "HEAD:" + std::to_string(enemy ? enemy->nHeadPic : 1)},
                 {"colour", isNext ? "name" : "text"},
                 {"isNext", isNext}};
}

// The solo levels that the player has won, and the next one. A tap on a level asks the server for its battle, in the
// chosen difficulty; the battle's own scene takes over from there.
class HalvexOnLineOnHook : public SheetDialog {
public:
    static constexpr std::string_view ID = "HalvexOnLineOnHook";
    HalvexOnLineOnHook() : SheetDialog(ID, "map/solo-levels") {}

    void update(const Value&) override {
        sheet_.fill({{"capital", "HALVEX_LEVELS:captail_0" + std::to_string(UserInfoModel::country)},
                     {"fights", Allowance::written()},
                     {"modes", levelModeWords()}});
        levels_->setItems(openLevels());
    }

protected:
    void construct() override {
        lay();
        levels_ = sheet_.list<Rule_npc>("levels", wordsOf);
        kit::Layout layout = levels_->layout();
        layout.paging = kit::Layout::Paging::Down;
        levels_->setLayout(layout);
        levels_->restyle().paged = true;
        levels_->restyle().bars = kit::Scroller::Bars::Fixed;
        levels_->onTap([](const Rule_npc& level) { start(level); });
        sheet_.on("modes", [this](int mode) { choose(mode); });
        hear(notify::USERINFO_UPDATA, [this](const Notification&) {
            sheet_.change({{"fights", Allowance::written()}});
        });
        update({});
        levels_->scrollToPage(0, (levels_->size() - 1) / A_PAGE);
        NewerArrModel::report("command_xunlian");  // the command room's button led here
        server().fetch(NET_COMM_USER_WAR_INFO);
    }

private:
    void choose(int mode) {
        MusicPlayer::playEffect("btn");
        if (mode == UserInfoModel::levelMode()) return;
        UserInfoModel::setLevelMode(mode);
        sheet_.change({{"modes", levelModeWords()}});
    }

    // One at a time: as long as the server may still answer, taps mean nothing.
    static void start(const Rule_npc& level) {
        MusicPlayer::playEffect("btn");
        if (server().awaits(NET_COMM_HALVEX_WAR_START) || !Allowance::hasFight()) return;
        CClog("debug", "HalvexOnLineOnHook", "关卡：{0}，难度：{1}", level.nType, UserInfoModel::levelMode());
        server().ask(NET_COMM_HALVEX_WAR_START, {level.nType, UserInfoModel::levelMode() + 1}, {}, Comm::AT_ONCE);
    }

    std::shared_ptr<kit::ListOf<Rule_npc>> levels_;
};

}  // namespace

void enterLevels(Registry& game) {
    game.dialog<HalvexOnLineOnHook>();
}

}  // namespace game
