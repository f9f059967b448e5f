#include <gtest/gtest.h>

#include "game/core/Notifications.h"
#include "game/view/DialogLayer.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Stage.h"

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

TEST_F(DialogLayerTest, ATapBesideClosesTheFrontDialogButASwipeDoesNot) {
    openDialog(std::make_shared<Note>("Letter", seen));
    openDialog(std::make_shared<Note>("Shop", seen));
    touch({100, 100}, {140, 100});
    EXPECT_TRUE(openDialogOf("Shop"));
    touch({100, 100}, {130, 125});
    EXPECT_FALSE(openDialogOf("Shop"));
    EXPECT_TRUE(layer->visible);
    touch({100, 100}, {100, 100});
    EXPECT_FALSE(openDialogOf("Letter"));
    EXPECT_FALSE(layer->visible);
}

TEST_F(DialogLayerTest, ADialogWithNothingToShowMayCloseWhileItIsBuilt) {
    openDialog(std::make_shared<Note>("Letter", seen, true));
    EXPECT_EQ(seen, "built ");
    EXPECT_EQ(layer->count(), 0U);
    EXPECT_FALSE(layer->visible);
}

}  // namespace
}  // namespace game
