#include <filesystem>
#include <set>

#include "Tour.h"
#include "game/assets/CCAssets.h"
#include "game/battle/Arena.h"
#include "game/battle_scene/BattleOverlay.h"
#include "game/battle_scene/Battleground.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/figures/ArtBank.h"
#include "game/rules/Ini_Rules.h"
#include "kit/platform/Sound.h"

using namespace game;

namespace {

// Lies over what the game lays over its battles, plays for the player and lets the tour see the battle.
class Captain : public BattleOverlay {
public:
    static BattleContext& battle() { return *battle_; }
    static void fight(Player& player, ZovadIzizData setup) {
        battle_ = nullptr;
        startBattle(std::move(setup));
        player.waitFor("the battle", [] { return battle_ != nullptr; });
    }
    static inline bool plays = true, losesLine = false;

    explicit Captain(std::shared_ptr<BattleOverlay> usual) : usual_(std::move(usual)) {}
    using BattleOverlay::update;
    void update(BattleContext& battle) override {
        battle_ = &battle;
        if (plays) playOn(battle);
        usual_->update(battle);
        if (battle.isReported() && std::exchange(losesLine, false))
            sendNotification(notify::GAME_COMMAND, {}, notify::GAME_RCONNECT);
    }
    bool holds() const override { return usual_->holds(); }
    void destroy() override {
        usual_->destroy();
        BattleOverlay::destroy();
    }

protected:
    void construct() override { add(usual_); }

private:
    static inline BattleContext* battle_ = nullptr;
    std::shared_ptr<BattleOverlay> usual_;
};

void grounds(Player& player) {
    for (int scene = 4; scene <= 14; ++scene) {
        ZovadIzizData setup = arenaBattle(5 * scene, scene);
        setup.scene = scene;
        Captain::fight(player, std::move(setup));
        player.wait(8);
        player.picture("ground-" + std::to_string(scene));
    }
}

// One after the other, by generals who have nothing to fear.
void skills(Player& player) {
    constexpr int SKILLS[] = {805, 806, 807, 808, 809, 810, 813, 820, 851};  // the last is a pet
    ZovadIzizData setup = arenaBattle(72, 7);
    for (std::size_t i = 0; i < std::size(SKILLS); ++i) {
        AssistVo& general = setup.sideAAssist[i];
        general.Hp *= 100;
        general.skillArr = {battleSkill(SKILLS[i], 1, general.Att)};
        general.skillArr.front().step = 30;
    }
    Captain::plays = false;
    Captain::fight(player, std::move(setup));
    player.wait(12);
    while (!Captain::battle().bar().vecAssBtn.empty()) {
        const std::string skill = std::to_string(Captain::battle().bar().vecAssBtn.front().type);
        player.waitFor("skill " + skill, [] { return Captain::battle().assistSkill(0); });
        for (const char* moment : {"-called", "-cast", "-strikes"}) {
            player.wait(0.5);
            player.picture(skill + moment);
        }
        player.wait(2);
    }
}

// Also of those that nobody casts here.
void weapons(Player& player) {
    std::vector<int> weapons;
    for (const Rule_skill_text& skill : Ini_Rules::ruleSkillDict())
        if (skill.nType >= BattleGlobal::SKILL_ATTACK_5 && skill.nType < BattleGlobal::SKILL_ATTACK_51)
            weapons.push_back(skill.nType);
    bool areThere = false;
    CCAssets::instance().loadAssets(Battleground::filesOf({.skills = weapons}), [&] { areThere = true; });
    player.waitFor("the pictures of all skills", [&] { return areThere; });
    for (const int weapon : weapons)
        if (ArtBank::weapon(weapon).empty())
            throw std::runtime_error("there is no picture of weapon " + std::to_string(weapon));
}

void swipe(Player& player) {
    ZovadIzizData setup = arenaBattle(20, 7);
    for (AssistVo& general : setup.sideAAssist) general.Hp *= 100, general.Att = 60;
    Captain::fight(player, std::move(setup));
    const auto phase = [] { return Captain::battle().swipe().phase; };
    player.waitFor(
        "the great skill", [] { return Captain::battle().skilling(); }, 120);
    for (const auto& [name, when] :
         {std::pair("zoom", KuangZhan::ZOOM), {"splash", KuangZhan::SPLASH}, {"window", KuangZhan::WINDOW}}) {
        player.waitFor(name, [&, when = when] { return phase() == when; });
        player.wait(0.4);
        player.picture(std::string("swipe-") + name);
    }
    player.drag({300, 330}, {900, 480});
    player.drag({900, 380}, {300, 520});
    player.picture("swipe-strokes");
    player.waitFor("the end", [&] { return phase() == KuangZhan::NONE; });
    player.wait(0.1);
    player.picture("swipe-wounds");
}

// Who has lost his leader can pay for him once, and look who else could lead.
void nextLeader(Player& player) {
    ZovadIzizData setup = arenaBattle(20, 7);
    setup.playMoney = 8;
    setup.playerGlod = 2000;
    Captain::fight(player, std::move(setup));
    const auto ask = [] { sendNotification("createNextTankAlert"); };
    ask();
    player.tap("nextTank");
    player.lookFor("cards");
    player.picture("next-leader");
    player.tap("close");
    player.tap("wakeTank");
    ask();
    player.tap("wakeTank");
    player.read("您的元宝不足，请充值");
    player.picture("leader-has-fallen");
    player.tap("giveUp");
}

// With the sound written down: one hears that they fight, as long as they do.
void listen(Player& player) {
    constexpr std::int64_t SECOND = 1000, LONGEST_SILENCE = 8 * SECOND;
    std::int64_t last = 0, calm = 0;  // when something was heard; when nobody was there to be fought
    std::set<std::string> heard;
    const auto now = [] { return kit::Scheduler::current().clock().ticks(); };
    kit::Sound::written = [&](const std::string& file) {
        last = now();
        heard.insert(std::filesystem::path(file).stem());
    };
    Captain::fight(player, arenaBattle(60, 7));
    player.waitFor("the first blow", [&] { return heard.contains("sword1") || heard.contains("bomb1"); });
    player.waitFor(
        "the end",
        [&] {
            if (Captain::battle().units().lanes.findLiveEnemy(1, 0).empty()) calm = now();
            if (now() - std::max(calm, last) > LONGEST_SILENCE) throw std::runtime_error("a silent battle");
            return Captain::battle().field().status >= BattleGlobal::STATUS_OVER;
        },
        200);
    kit::Sound::written = {};
    for (const char* sound : {"sword", "manDead", "skillBefore"})
        if (!heard.contains(sound)) throw std::runtime_error(std::string("nobody heard ") + sound);
}

void end(Player& player, const std::string& name, int strength) {
    ZovadIzizData setup = arenaBattle(8, 7);
    setup.nTime = 5;
    for (AssistVo& general : setup.sideAAssist) general.Hp *= strength, general.Att *= strength;
    if (strength == 0)
        for (AssistVo& general : setup.sideAAssist) general.Hp = 1;
    Captain::fight(player, std::move(setup));
    player.waitFor(
        name, [] { return Captain::battle().field().status == BattleGlobal::STATUS_OVER; }, 200);
    for (int i = 0; i < 10; ++i) {  // a row that shows how it moves
        player.picture(name);
        for (int frame = 0; frame < 3; ++frame) player.frame();
    }
}

// The line breaks before the server has said what the victory brings.
void endWithoutAnAnswer(Player& player) {
    Captain::losesLine = true;
    Captain::fight(player, arenaBattle(1, 7));
    player.waitFor(
        "the loss", [] { return !Captain::losesLine; }, 300);
    player.tap("确定");
    player.waitFor("the map", [] { return Global::CURRENT_SCENE == MenuType::MAP; });
}

}  // namespace

// Each ground, skills of every kind, the swipe, a new leader, and all ends.
const Stage battle("battle", [](Player& player) {
    BattleOverlay::make = [usual = BattleOverlay::make] { return std::make_shared<Captain>(usual()); };
    grounds(player);
    skills(player);
    weapons(player);
    swipe(player);
    nextLeader(player);
    Captain::plays = true;
    listen(player);
    end(player, "won", 10);
    end(player, "lost", 0);
    endWithoutAnAnswer(player);
});
