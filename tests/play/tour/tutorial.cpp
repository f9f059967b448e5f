#include "Tour.h"
#include "game/core/AppFacade.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "game/view/GlobalNpcAlert.h"
#include "game/view/MaskMediator.h"
#include "kit/base/Xml.h"

namespace {

using namespace game;

// What the tutorial would hear.
class Pupil : public Mediator {
public:
    Pupil() : Mediator("PUPIL") {
        for (const std::string_view click : {MENU_CLICK, BTN_CLICK})
            on(click, [this](const Notification& n) { heard = n.body.text(); });
    }
    std::string heard;
};

// The tip of a step of the tutorial's script.
Value tipOf(int trigger, int step) {
    const kit::Xml words = Ini_Rules::ruleNewerDict().at(trigger).children("step").at(step);
    const auto text = [&](const char* name) { return words.child(name).text(); };
    const auto number = [&](const char* name) { return std::atoi(text(name).c_str()); };
    return Value{{"trigId", trigger},          {"intro", text("tips")},    {"tar", text("tarObject")},
                 {"dir", number("tipDir")},    {"tipsX", number("tipsX")}, {"tipsY", number("tipsY")},
                 {"tarName", text("tarName")}, {"parent", text("parent")}, {"tipsVisible", number("tipsVisible")}};
}

constexpr std::string_view CITY = "com.drovask.qarn.mvc.views.SceneMediator";
constexpr int TAVERN_LESSON = 2, SHOW_TAVERN = 1, HIRING_LESSON = 3, HIRE = 1, FORMATION_LESSON = 69;

void tapWhereHandsPointInTheMenu(Player& player) {
    for (const auto& [key, text] :
         {std::pair{"city", "请进入城内"}, {"friends", "结交几位朋友"}, {"athletics", "请进入竞技场"}})
        sendNotification("OPERATOR_NEWERTIPS", text, key);
    player.wait(1.5);
    player.picture("lesson-menu");
    player.tap("city");
    for (const char* key : {"city", "friends", "athletics"}) sendNotification("OPERATOR_NEWERTIPSREMOVE", {}, key);
}

void hearOfTheTavern(Player& player) {
    player.lookFor("wineBar");
    GlobalNpcAlert::show({.message = "城里的酒馆我熟，好汉都在那儿喝酒。去请一位回来！",
                          .npcId = 4,
                          .oklbl = "前往查看",
                          .leading = 5,
                          .newerId = Speech::LESSONS + 1});
    player.wait(1.5);
    player.picture("lesson-speech");
    player.tap("前往查看");
    NewerArrModel::addNewer(CITY, TAVERN_LESSON, tipOf(TAVERN_LESSON, SHOW_TAVERN));
    player.wait(1);
    player.picture("lesson-city");
}

// A mask leaves only the tavern to the finger.
void tapThroughTheMask(Player& player) {
    const auto& icon = dynamic_cast<const kit::Sprite&>(*player.see("wineBar"));
    const kit::Rect tavern = icon.children().back()->boundsIn(player.stage());  // without its glow
    const float origin = newerOrigin().x;
    const kit::Rect hole{tavern.x - origin, tavern.y, tavern.width, tavern.height};
    sendNotification(MaskMediator::ADD_MASK, Value::thing(std::make_shared<newerMask>(hole, TAVERN_LESSON)));
    player.wait(0.5);
    player.picture("lesson-mask");
    const kit::Rect palace = player.see("government")->boundsIn(player.stage());
    player.tapAt({palace.x + palace.width / 2, palace.y + palace.height / 2});
    player.wait(0.5);
    if (player.see("返回")) throw std::runtime_error("the mask let a finger through");
    player.tap("wineBar");
}

void tapBesideAFrame(Player& player) {
    bool goesOn = false;
    GlobalNpcAlert::newerRect(tipOf(FORMATION_LESSON, 0), "60.230.840.330", [&] { goesOn = true; });
    player.wait(1);
    player.picture("lesson-frame");
    player.tapAt({5, 300});
    player.waitFor("the next step", [&] { return goesOn; });
}

}  // namespace

// A lesson: hands at the menu, and one at the tavern in a city whose other buildings are locked. The tutorial hears of
// each tap.
const Stage tutorial("tutorial", [](Player& player) {
    const auto pupil = std::make_shared<Pupil>();
    AppFacade::getInstance().registerMediator(pupil);
    const auto hears = [&](const std::string& what) {
        player.waitFor("the report of " + what, [&] { return pupil->heard == what; });
    };
    UserInfoModel::setLearning(true);
    UserInfoModel::nNewerMenusCityLv = 1;

    tapWhereHandsPointInTheMenu(player);
    hears("city");
    hearOfTheTavern(player);
    tapThroughTheMask(player);
    hears("cityInside_WineBar");
    sendNotification(MaskMediator::DEL_MASK, TAVERN_LESSON);
    NewerArrModel::deleteNewer(CITY, TAVERN_LESSON);
    NewerArrModel::addNewer("WineBarUI", HIRING_LESSON, tipOf(HIRING_LESSON, HIRE));
    hears("updata");  // whoever was to be hired has left, and nobody pays for a second draw
    NewerArrModel::deleteNewer("WineBarUI", HIRING_LESSON);
    player.tap("返回");
    tapBesideAFrame(player);

    UserInfoModel::setLearning(false);
    AppFacade::getInstance().removeMediator(pupil->name());
});
