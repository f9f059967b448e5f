#include <gtest/gtest.h>

#include "game/core/Notifications.h"
#include "game/view/DialogLayer.h"
#include "kit/base/Scheduler.h"
#include "kit/controls/List.h"
#include "kit/display/Picture.h"

namespace game {
namespace {

struct Note : Dialog {
    Note(std::string_view id, std::string& seen, bool closesItself = false)
        : Dialog(id), seen(seen), closesItself(closesItself) {}
    void construct() override {
        seen += "built ";
        if (closesItself) onClose();
    }
    void onOpen() override { seen += "open "; }
    void update(const Value& data) override { seen += data.text() + " "; }

    std::string& seen;
    bool closesItself;
};

// Its pictures are there when the test says so.
struct Slow : Note {
    static constexpr std::string_view ID = "Slow";
    explicit Slow(std::string& seen) : Note(ID, seen) { waitsToBeTold = true; }
};

struct DialogLayerTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    kit::Stage stage{960, 640};
    std::shared_ptr<DialogLayer> layer = stage.add<DialogLayer>();
    std::string seen;

    void SetUp() override { AppFacade::getInstance().registerMediator(std::make_shared<DialogMediator>(layer)); }
    void TearDown() override {
        stage.removeAll();
        AppFacade::getInstance().clear();
    }
    void touch(kit::Point from, kit::Point to) {
        stage.touch(0, kit::TouchPhase::Began, from);
        stage.touch(0, kit::TouchPhase::Moved, to);
        stage.touch(0, kit::TouchPhase::Ended, to);
    }
};

TEST_F(DialogLayerTest, ShowsOneOfEachIdAndTellsOnlyTheOpenOne) {
    openDialog(std::make_shared<Note>("Letter", seen));
    openDialog(std::make_shared<Note>("Letter", seen));
    sendNotification(notify::UPDATE_DIALOG, "news", "Letter");
    sendNotification(notify::UPDATE_DIALOG, "lost", "Shop");
    EXPECT_EQ(seen, "built open news ");
    EXPECT_EQ(layer->count(), 2U);  // the dialog and the dark below it
}

// However a screen fills its lists, news that come by themselves move nothing under the player.
TEST_F(DialogLayerTest, AListThatIsFilledAnewStaysWhereItWasScrolled) {
    struct Row : kit::RowOf<int> {
        Row() { setSize({.width = 100, .height = 50}); }
        void show(const int&) override {}
    };
    struct Bag : Dialog {
        Bag() : Dialog("Bag") {}
        void construct() override {
            things = add<kit::ListOf<int>>();
            things->useRow<Row>();
            things->setSize({.width = 100, .height = 100});
            update({});
        }
        void update(const Value&) override { things->setItems(std::vector<int>(count)); }
        std::size_t count = 20;
        std::shared_ptr<kit::ListOf<int>> things;
    };
    const auto bag = std::make_shared<Bag>();
    openDialog(bag);
    bag->things->scrollTo({0, 600});
    sendNotification(notify::REDRAW_DIALOGS);
    EXPECT_EQ(bag->things->position().y, 600);
    bag->count = 10;
    sendNotification(notify::UPDATE_DIALOG, {}, "Bag");
    EXPECT_EQ(bag->things->position().y, 400) << "its end";
}

TEST_F(DialogLayerTest, ATapBesideClosesTheFrontDialogButASwipeDoesNot) {
    openDialog(std::make_shared<Note>("Letter", seen));
    openDialog(std::make_shared<Note>("Shop", seen));
    clock.pass(1000);
    touch({100, 100}, {140, 100});
    EXPECT_TRUE(openDialogOf("Shop"));
    touch({100, 100}, {130, 125});
    EXPECT_FALSE(openDialogOf("Shop"));
    EXPECT_TRUE(layer->visible);
    clock.pass(1000);
    touch({100, 100}, {100, 100});
    EXPECT_FALSE(openDialogOf("Letter"));
    EXPECT_FALSE(layer->visible);
}

// What he aimed at has gone by itself, and what lies there now may cost a fortune.
TEST_F(DialogLayerTest, WhoReachesForADialogThatClosesMeansNothingBehindIt) {
    const auto dear = std::make_shared<kit::Quad>(960.F, 640.F);
    stage.insert(dear, 0);
    int taps = 0;
    dear->onTap(dear->life(), [&] { ++taps; });
    openDialog(std::make_shared<Note>("Letter", seen));
    closeDialog("Letter");
    touch({100, 100}, {100, 100});
    EXPECT_EQ(taps, 0);
    clock.pass(1000);
    touch({100, 100}, {100, 100});
    EXPECT_EQ(taps, 1);
    clock.pass(1000);
    openDialog(std::make_shared<Note>("Letter", seen));
    touch({100, 100}, {100, 100});  // closes it himself
    touch({500, 300}, {500, 300});
    EXPECT_EQ(taps, 2);
}

TEST_F(DialogLayerTest, ADialogThatMadeRoomIsSeenAgainHoweverTheOtherOneWent) {
    const auto list = std::make_shared<Note>("List", seen), letter = std::make_shared<Note>("Letter", seen);
    openDialog(list);
    for (const bool byPlayer : {true, false}) {
        openDialog(letter);
        list->makeRoomFor(*letter);
        EXPECT_FALSE(list->visible);
        byPlayer ? letter->onClose() : closeDialog("Letter");
        EXPECT_TRUE(list->visible);
    }
}

TEST_F(DialogLayerTest, WhoMakesWayStaysUntilTheNextOneStands) {
    const auto riddle = std::make_shared<Note>("Riddle", seen);
    openDialog(riddle);
    riddle->makeWay();
    const auto verdict = std::make_shared<Slow>(seen);
    openDialog(verdict);
    EXPECT_TRUE(openDialogOf("Riddle"));
    verdict->constructWithAssets();
    EXPECT_FALSE(openDialogOf("Riddle"));
    openDialog(riddle);
    riddle->makeWay();
    clock.pass(1000);
    scheduler.advance();
    EXPECT_FALSE(openDialogOf("Riddle")) << "nothing has come";
}

TEST_F(DialogLayerTest, KeysGoToNoFieldBeneathADialog) {
    stage.focus(stage.add<kit::Sprite>());
    openDialog(std::make_shared<Note>("Letter", seen));
    EXPECT_EQ(stage.focused(), nullptr);
}

TEST_F(DialogLayerTest, ADialogWithNothingToShowMayCloseWhileItIsBuilt) {
    openDialog(std::make_shared<Note>("Letter", seen, true));
    EXPECT_EQ(seen, "built ");
    EXPECT_EQ(layer->count(), 0U);
    EXPECT_FALSE(layer->visible);
}

TEST_F(DialogLayerTest, EscapeLeavesTheFrontDialogUnlessThePlayerHasToAnswer) {
    const auto riddle = std::make_shared<Note>("Riddle", seen);
    riddle->isModel = false;
    openDialog(std::make_shared<Note>("Shop", seen));
    openDialog(riddle);
    EXPECT_FALSE(layer->leaveFront());
    closeDialog("Riddle");
    EXPECT_TRUE(layer->leaveFront());
    EXPECT_FALSE(openDialogOf("Shop"));
    EXPECT_FALSE(layer->leaveFront());
}

TEST_F(DialogLayerTest, NewsForADialogThatStillLoadsWaitUntilItIsBuilt) {
    const auto slow = std::make_shared<Slow>(seen);
    openDialog(slow);
    sendNotification(notify::UPDATE_DIALOG, "prices", "Slow");
    tellDialog<Slow>([](Slow& open) { open.seen += "sold "; });
    EXPECT_EQ(seen, "open ");
    slow->constructWithAssets();
    EXPECT_EQ(seen, "open built prices sold ");
    tellDialog<Slow>([](Slow& open) { open.seen += "more "; });
    EXPECT_EQ(seen, "open built prices sold more ");
}

// He buys on and on, and somebody speaks up, at once or when his pictures are there.
struct DialogInSightTest : kit::PictureTest {
    struct Speech : Slow {
        using Slow::Slow;
        void construct() override {
            add<kit::Quad>(960.F, 640.F)->onTap(scope(), [this] { seen += "answered "; });
        }
    };
    void look(int milliseconds) {
        for (; milliseconds > 0; milliseconds -= 25) pass(25), draw(), stage.endFrame();
    }
    void tap() {
        for (const auto phase : {kit::TouchPhase::Began, kit::TouchPhase::Ended}) stage.touch(0, phase, finger);
        finger.x = 60 - finger.x;  // the next one elsewhere
    }
    kit::Point finger{5, 10};
};

TEST_F(DialogInSightTest, OneThatComesByItselfFeelsNoFingerOnItsWay) {
    const auto buy = stage.add<kit::Quad>(64.F, 64.F);
    const auto layer = stage.add<DialogLayer>();
    std::string seen;
    std::shared_ptr<Speech> speech;
    bool isHis = false;
    buy->onTap(buy->life(), [&] {
        if (isHis) layer->open(speech);
    });
    const struct {
        const char* what;
        bool isHis;
        int loads;  // ms
        const char* seen;
    } cases[] = {
        {"he calls him", true, 0, "answered "}, {"he comes", false, 0, ""}, {"he comes slowly", false, 700, ""}};
    for (const auto& one : cases) {
        speech = std::make_shared<Speech>(seen);
        speech->isModel = false;
        isHis = one.isHis;
        look(1000), tap();
        if (!isHis) layer->open(speech);
        look(one.loads), tap();
        speech->constructWithAssets();
        seen.clear();
        look(300), tap();
        EXPECT_EQ(seen, one.seen) << one.what;
        layer->close(*speech);
    }
}

TEST_F(DialogLayerTest, AKeptDialogRemembersUntilAnotherAccountPlays) {
    layer->enter("Bag", [&] { return std::make_shared<Note>("Bag", seen); }, {.isKept = true});
    layer->enter("Letter", [&] { return std::make_shared<Note>("Letter", seen); });
    const std::weak_ptr<Dialog> bag = openDialog("Bag"), letter = openDialog("Letter");
    EXPECT_EQ(openDialog("Bag"), bag.lock()) << "it is open already";
    for (const auto* id : {"Bag", "Letter"}) openDialogOf(id)->onClose();
    stage.endFrame();
    EXPECT_TRUE(letter.expired());
    EXPECT_EQ(openDialog("Bag"), bag.lock());
    sendNotification(notify::FORGET_PLAYER);
    stage.endFrame();
    EXPECT_TRUE(bag.expired());
    EXPECT_EQ(openDialog("Unknown"), nullptr);
}

}  // namespace
}  // namespace game
