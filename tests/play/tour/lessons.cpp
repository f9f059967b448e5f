#include <ctime>

#include "Tour.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/ServerClock.h"
#include "game/model/UserInfoModel.h"
#include "game/view/GlobalNpcAlert.h"

namespace {

using namespace game;

// Does as he is told: answers who speaks, taps where a hand points, and fights the next stage while nobody tells him
// anything. What has no answer he closes, and also a screen whose hand wants nothing more. Now and then he looks
// elsewhere first.
class Beginner {
public:
    explicit Beginner(Player& player) : player_(player) {}

    void act() {
        constexpr int PATIENCE = 10, CURIOSITY = 9;
        if (++deeds_ % CURIOSITY == 0 && !openDialogOf<NpcDialog>() && !fights())
            return lookElsewhere(deeds_ / CURIOSITY);
        idle_ = answer() || fights() || follow() ? 0 : idle_ + 1;
        if (idle_ > PATIENCE) fightOn();
    }

private:
    static kit::Point middle(const kit::Rect& place) { return {place.x + place.width / 2, place.y + place.height / 2}; }

    bool tap(const kit::DisplayObject* object) {
        if (!object) return false;
        const kit::Point at = middle(object->boundsIn(player_.stage()));
        const kit::DisplayObject* hit = player_.stage().hit(at);
        const auto* holder = dynamic_cast<const kit::Sprite*>(object);
        if (hit != object && !(holder && hit && holder->contains(*hit))) return false;  // something lies over it
        player_.tapAt(at);
        return true;
    }

    void goBack() {
        if (!tap(player_.see("取消"))) player_.take({.kind = kit::WindowEvent::Kind::Back});
    }

    void lookElsewhere(int time) {
        constexpr std::string_view MENUS[] = {MenuType::SHOP, MenuType::BACK, MenuType::COMMAND, MenuType::CITY,
                                              MenuType::MAP};
        if (!tap(player_.see(MENUS[static_cast<std::size_t>(time) % std::size(MENUS)]))) goBack();
    }

    bool answer() {
        if (openDialogOf("RectDialog")) return player_.tapAt({5, 300}), true;
        const auto speech = openDialogOf<NpcDialog>();
        if (!speech || !speech->constructed()) return false;
        if (!tap(player_.see("btnOk"))) goBack();
        return true;
    }

    bool fights() {
        for (const char* panel : {"TurnZovadIzizResult", "GenLevelDialog"})
            if (openDialogOf(panel)) return goBack(), true;
        const bool isInBattle = Global::CURRENT_SCENE == MenuType::TURN;
        hasFought_ |= isInBattle;
        return isInBattle;
    }

    bool follow() {
        constexpr int ENOUGH = 3;
        const newerTips* hand = foremostHand();
        if (!hand) return false;
        const kit::Point finger = hand->toStage(hand->finger());
        const kit::DisplayObject* control = hand->tar().empty() ? nullptr : player_.see(hand->tar());
        if (control && !control->boundsIn(player_.stage()).contains(finger))
            throw std::runtime_error("the hand of lesson " + std::to_string(hand->trigId()) + " misses " + hand->tar());
        taps_ = finger == followed_ ? taps_ + 1 : 1;
        followed_ = finger;
        if (taps_ <= ENOUGH)
            player_.tapAt(finger);
        else if (!tap(player_.see(MenuType::BACK)))
            goBack();
        return true;
    }

    const newerTips* foremostHand() const {
        return dynamic_cast<const newerTips*>(player_.find([this](const kit::DisplayObject& object) {
            const auto* hand = dynamic_cast<const newerTips*>(&object);
            if (!hand || hand->finger() == kit::Point{}) return false;
            const kit::DisplayObject* target = player_.stage().hit(hand->toStage(hand->finger()));
            const kit::Sprite* screen = hand->parent();
            while (screen && !dynamic_cast<const BaseUI*>(screen)) screen = screen->parent();
            return target && screen && screen->contains(*target);  // nothing lies over it
        }));
    }

    // Between two fights he looks round at home.
    void fightOn() {
        constexpr int STAGES = 6;
        const std::string& scene = Global::CURRENT_SCENE;
        if (hasFought_ && (scene == MenuType::PALACE || scene == MenuType::BACK)) {
            hasFought_ = false, idle_ = taps_ = 0;
        } else if (hasFought_) {
            if (!tap(player_.see(MenuType::BACK))) goBack();
        } else if (openDialogOf("HalvexLevelTeam")) {
            tap(player_.see("beginFightBtn"));
        } else if (scene != MenuType::MAP) {
            if (!tap(player_.see(MenuType::MAP)) && !tap(player_.see(MenuType::BACK))) goBack();
        } else {
            const int next = UserInfoModel::passRoundNpcType - 10000;
            openDialog("HalvexLevelSelect", next / STAGES + 1);
            player_.waitForPalace();
            tap(player_.see("stages" + std::to_string(next % STAGES)));
        }
    }

    Player& player_;
    kit::Point followed_;
    int taps_ = 0, idle_ = 0, deeds_ = 0;
    bool hasFought_ = false;
};

}  // namespace

// All lessons, from the first word to the last.
const Stage lessons(
    "lessons",
    [](Player& player) {
        constexpr int LOST = 200, DAY = 86400, NOON = 4 * 3600;  // seconds
        player.order("lessons=&easy=1");
        player.enterPalace();
        Beginner beginner(player);
        std::string learnt;  // and the last stage
        for (int deeds = 0; !UserInfoModel::bTownTaskInti; ++deeds) {
            const std::string now = UserInfoModel::newer_step + std::to_string(UserInfoModel::passRoundNpcType);
            if (std::exchange(learnt, now) != now) {
                deeds = 0;
                player.picture("learnt-" + std::to_string(std::count(learnt.begin(), learnt.end() - 5, '1')));
            }
            if (deeds == LOST) {
                player.picture("lost");
                throw std::runtime_error("he is lost after " + learnt);
            }
            ServerClock::correct(std::time(nullptr) / DAY * DAY + NOON);  // at night there is no country war
            player.waitForPalace();
            beginner.act();
        }
        player.picture("done");
    },
    Stage::Begins::WithTheGame);
