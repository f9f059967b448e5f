#include <gtest/gtest.h>

#include "game/core/Global.h"
#include "game/model/UserInfoModel.h"
#include "game/view/DialogLayer.h"
#include "game/view/Game.h"
#include "game/view/MaskMediator.h"
#include "game/view/Newer.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Stage.h"

namespace game {
namespace {

Value tip(int trigId, std::string_view tar, std::string_view tarName) {
    return Value{{"trigId", trigId}, {"tar", tar}, {"parent", "box"}, {"tarName", tarName}, {"tipsX", 5}, {"tipsY", 7}};
}

// A shop whose offers come later than itself.
struct Shop : Dialog {
    std::shared_ptr<kit::Sprite> box;
    bool hasOffers = false;

    Shop() : Dialog("Shop") {
        tips_.isThere = [this](std::string_view tarName) { return tarName != "offer" || hasOffers; };
        tips_.isPast = [this](std::string_view tarName) { return tarName == "welcome" && hasOffers; };
        tips_.fathers.push_back("Market");
    }
    void construct() override {
        box = add<kit::Sprite>();
        box->name = "box", box->x = 50;
        const auto shelf = box->add<kit::Sprite>();
        shelf->x = 30;
        const auto buy = shelf->add<kit::Sprite>();
        buy->name = "buy", buy->x = 100, buy->y = 200;
    }
    void offersCame() {
        hasOffers = true;
        tips_.showPending();
    }
    std::vector<std::string> pointsAt() const {
        std::vector<std::string> names;
        for (const auto& child : box->children())
            if (const auto shown = std::dynamic_pointer_cast<newerTips>(child)) names.push_back(shown->tarName());
        return names;
    }
};

struct Listener : Mediator {
    explicit Listener(std::vector<std::string>& heard) : Mediator("listener") {
        on(BTN_CLICK, [&heard](const Notification& n) {
            heard.emplace_back(n.body.text());
            NewerArrModel::deleteNewer("Shop", 3);  // as the tutorial does when it goes on
        });
    }
};

struct NewerTest : testing::Test {
    using Names = std::vector<std::string>;
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    kit::Stage stage{960, 640};
    std::shared_ptr<DialogLayer> dialogs = stage.add<DialogLayer>();

    void SetUp() override {
        UserInfoModel::setLearning(true);
        AppFacade::getInstance().registerMediator(std::make_shared<DialogMediator>(dialogs));
    }
    void TearDown() override {
        UserInfoModel::setLearning(false);
        NewerArrModel::onCloseNewer();
        AppFacade::getInstance().clear();
        stage.removeAll();
    }
};

TEST_F(NewerTest, TellsOfTapsWhereverTheHandPointsUntilItIsOver) {
    Names heard;
    AppFacade::getInstance().registerMediator(std::make_shared<Listener>(heard));
    for (const char* name : {"", "shopBuy"}) NewerArrModel::report(name);
    UserInfoModel::setLearning(false);
    NewerArrModel::report("shopClose");
    EXPECT_EQ(heard, Names{"shopBuy"});
}

TEST_F(NewerTest, ADialogPointsAtItsTargetsWhileTheyAreThere) {
    const auto shop = std::make_shared<Shop>();
    NewerArrModel::addNewer("Shop", 3, tip(3, "buy", "shopBuy"));
    NewerArrModel::addNewer("Shop", 4, tip(4, "nobody", "shopClose"));
    NewerArrModel::addNewer("Shop", 5, tip(5, "", "offer"));
    openDialog(shop);
    ASSERT_EQ(shop->pointsAt(), Names{"shopBuy"});
    const auto& hand = shop->box->children().back();
    EXPECT_EQ(hand->x, 30 + 100 + 5);
    EXPECT_EQ(hand->y, 200 + 7);

    shop->offersCame();
    NewerArrModel::addNewer("Shop", 6, tip(6, "buy", "buyMore"));
    EXPECT_EQ(shop->pointsAt(), (Names{"shopBuy", "offer", "buyMore"}));
    NewerArrModel::deleteNewer("Shop", 5);
    EXPECT_EQ(shop->pointsAt(), (Names{"shopBuy", "buyMore"}));

    closeDialog("Shop");
    NewerArrModel::deleteNewer("Shop", 3);
    openDialog(shop);
    EXPECT_EQ(shop->pointsAt(), Names{"buyMore"}) << "a lesson that ended while the shop was closed";
    closeDialog("Shop");
    shop->destroy();
    openDialog(shop);
    EXPECT_EQ(shop->pointsAt(), Names{"buyMore"}) << "in a shop that was built anew";
}

TEST_F(NewerTest, ATipThatComesTooLateCountsAsTapped) {
    Names heard;
    AppFacade::getInstance().registerMediator(std::make_shared<Listener>(heard));
    const auto shop = std::make_shared<Shop>();
    openDialog(shop);
    shop->offersCame();
    NewerArrModel::addNewer("Shop", 3, tip(3, "buy", "welcome"));
    EXPECT_TRUE(shop->pointsAt().empty() && heard.empty());
    for (int frame = 0; frame < 24; ++frame) clock.pass(33), scheduler.advance();
    EXPECT_EQ(heard, Names{"welcome"});
}

TEST_F(NewerTest, AScreenKnowsItsTipsUnderAllItsNames) {
    NewerArrModel::addNewer("Market", 8, tip(8, "buy", "haggle"));
    const auto shop = std::make_shared<Shop>();
    openDialog(shop);
    EXPECT_EQ(shop->pointsAt(), Names{"haggle"});
}

TEST_F(NewerTest, APlaceInADialogIsOneOfTheScreensMiddle) {
    Global::fitScreen(1440, 640);
    const auto shop = std::make_shared<Shop>();
    openDialog(shop);
    NewerArrModel::addNewer("Shop", 3, {{"parent", "this"}, {"tipsX", 600}, {"tipsY", 470}});
    EXPECT_EQ(shop->children().back()->x, 240 + 600);
    Global::fitScreen(960, 640);
}

TEST_F(NewerTest, AMaskLeavesOnlyItsHoleToTheFinger) {
    Global::fitScreen(1440, 640);
    const auto below = stage.add<kit::Quad>(1440.F, 640.F);
    const auto layer = stage.add<PlainLayer>();
    AppFacade::getInstance().registerMediator(std::make_shared<MaskMediator>(layer));
    const auto mask = [](int id) {
        return Value::thing(std::make_shared<newerMask>(newerRectangle("100.200.80.40"), id));
    };
    sendNotification(MaskMediator::ADD_MASK, mask(7));
    sendNotification(MaskMediator::ADD_MASK, mask(6));
    sendNotification(MaskMediator::DEL_MASK, 6);
    ASSERT_EQ(layer->count(), 1U) << "the mask of the later lesson stays";

    const auto fallsThrough = [&](float x, float y) { return stage.hit({x, y}) == below.get(); };
    EXPECT_TRUE(fallsThrough(240 + 101, 201) && fallsThrough(240 + 179, 239));
    for (const kit::Point at :
         {kit::Point{240 + 99, 220}, {240 + 181, 220}, {380, 199}, {380, 241}, {1, 1}, {1439, 639}})
        EXPECT_FALSE(fallsThrough(at.x, at.y)) << at.x << ", " << at.y;
    sendNotification(MaskMediator::DEL_MASK, 7);
    EXPECT_TRUE(fallsThrough(1, 1));
    Global::fitScreen(960, 640);
}

}  // namespace
}  // namespace game
