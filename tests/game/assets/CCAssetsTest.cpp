#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "Package.h"
#include "game/assets/CCAssets.h"
#include "game/core/Global.h"
#include "kit/base/Scheduler.h"
#include "kit/platform/Files.h"

using namespace game;

struct CCAssetsTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    Package package;
    CCAssets assets;
    std::string events;

    CCAssetsTest() {
        for (const char* name : {"a", "b", "c"}) package.writeAtlas(std::string("/assets/") + name + ".ccax");
        assets.showLoading = [this](std::string_view type) { events += "+" + std::string(type); };
        assets.hideLoading = [this] { events += "-"; };
    }
    ~CCAssetsTest() override { AssetsConstant::assetsDic.clear(); }

    std::function<void()> note(const char* what) {
        return [this, what] { events += what; };
    }
    // Files are read on other threads: wait for them, not for the clock.
    void settle(const std::function<bool()>& done) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!done() && std::chrono::steady_clock::now() < end) {
            scheduler.advance();
            std::this_thread::yield();
        }
        EXPECT_TRUE(done()) << events;
    }
    void settle(const char* expected) {
        settle([&] { return events == expected; });
    }
    void load(const char* path) {
        bool there = false;
        assets.loadAsset(path, [&] { there = true; });
        settle([&] { return there; });
    }
    bool has(const char* path) { return assets.getAtlasCopy(path) != nullptr; }
};

TEST_F(CCAssetsTest, CallsBackOnceWhenTheLastFileIsThere) {
    assets.loadAssets({"/assets/a.ccax", "/assets/b.ccax"}, note("1"), "SCENE");
    assets.loadAssets({"/assets/b.ccax", "/assets/c.ccax", "/assets/c.ccax"}, note("2"));
    EXPECT_EQ(events, "+SCENE");
    settle([&] { return events.size() == std::string_view("+SCENE12-").size(); });
    EXPECT_EQ(std::count(events.begin(), events.end(), '1'), 1);
    EXPECT_LT(events.find('1'), events.find('-'));  // the screen is built before its cover is taken away

    events.clear();
    assets.loadAssets({"/assets/a.ccax", "/assets/c.ccax"}, note("3"), "SCENE");
    assets.loadAssets({}, note("4"));
    EXPECT_EQ(events, "34");  // at once, without a cover
}

TEST_F(CCAssetsTest, LeavesTheCoverUntilTheLastSceneIsThere) {
    assets.loadAsset("/assets/a.ccax", note("1"), "SCENE");
    assets.loadAsset("/assets/b.ccax", note("2"), "SCENE");
    settle([&] { return events.ends_with('-') && has("/assets/a.ccax") && has("/assets/b.ccax"); });
    EXPECT_EQ(std::count(events.begin(), events.end(), '-'), 1) << events;
}

TEST_F(CCAssetsTest, ForgetsACallbackWhoseOwnerIsGone) {
    auto view = std::make_unique<kit::Scope>();
    assets.loadAssets(*view, {"/assets/a.ccax"}, note("gone"));
    view.reset();
    load("/assets/a.ccax");
    EXPECT_EQ(events, "");
}

TEST_F(CCAssetsTest, LetsGoOfWhatOnlyAClosedScreenWanted) {
    auto closed = std::make_unique<kit::Scope>();
    const kit::Scope open;
    assets.loadAssets(*closed, {"/assets/a.ccax", "/assets/b.ccax"}, note("gone"));
    assets.loadAssets(open, {"/assets/b.ccax", "/assets/c.ccax"}, [&] { assets.getAtlas("/assets/b.ccax"); });
    closed.reset();
    settle([&] { return has("/assets/a.ccax") && has("/assets/c.ccax"); });
    for (int pass = 0; pass < 2; ++pass) {
        assets.clean();
        clock.pass(21'000);
        assets.clean();
    }
    EXPECT_FALSE(has("/assets/a.ccax"));
    EXPECT_TRUE(has("/assets/b.ccax"));
}

TEST_F(CCAssetsTest, FreesAnAtlasTwentySecondsAfterItsLastUse) {
    const char* path = "/assets/a.ccax";
    load(path);
    assets.getAtlas(path);
    assets.getAtlas(path);
    assets.disposeAsset(path);
    clock.pass(60'000);
    assets.clean(true);
    EXPECT_TRUE(has(path));  // one look-up has not been given back

    assets.disposeAsset(path);
    clock.pass(20'000);
    assets.clean();
    EXPECT_TRUE(has(path));
    assets.getAtlas(path);
    clock.pass(20'000);
    assets.clean();
    EXPECT_TRUE(has(path));

    assets.disposeAsset(path);
    clock.pass(20'001);
    assets.clean();
    EXPECT_FALSE(has(path));
    EXPECT_EQ(assets.getAtlas(path), nullptr);
}

TEST_F(CCAssetsTest, ASecondVisitToAScreenReadsNothing) {
    const CCAssets::Paths screen = {"/assets/a.ccax", "/assets/b.ccax"};
    assets.loadAssets(screen, note("built"), "SCENE");
    settle("+SCENEbuilt-");
    for (const std::string& path : screen) assets.getAtlas(path);
    assets.disposeAssets(screen);
    package.remove(screen[0]);
    clock.pass(10'000);
    assets.clean();
    assets.loadAssets(screen, note(" again"), "SCENE");
    EXPECT_EQ(events, "+SCENEbuilt- again");
}

TEST_F(CCAssetsTest, LoadsAgainWhatAPassFreesWhileABatchStillWaitsForTheRest) {
    load("/assets/a.ccax");
    assets.disposeAsset("/assets/a.ccax");
    bool built = false;
    assets.loadAssets({"/assets/a.ccax", "/assets/b.ccax"}, [&] { built = has("/assets/a.ccax"); });
    assets.disposeAsset("/assets/b.ccax");
    assets.clean(true);
    settle([&] { return built; });
    EXPECT_TRUE(has("/assets/b.ccax"));  // a pass leaves alone what is still loading
}

TEST_F(CCAssetsTest, OffersToTryAFailedFileAgainAndGoesOnWithTheOthers) {
    std::function<void()> again;
    assets.offerRetry = [&](const CCAssets::Paths& files, std::function<void()> retry) {
        events += files.at(0);
        again = std::move(retry);
    };
    package.write("/assets/late.ccax", "no atlas");
    assets.loadAssets({"/assets/late.ccax", "/assets/a.ccax"}, note("built"), "DIALOG");
    settle("+DIALOG-/assets/late.ccax");
    EXPECT_TRUE(has("/assets/a.ccax"));

    package.writeAtlas("/assets/late.ccax");
    events.clear();
    again();
    settle("+DIALOGbuilt-");
}

TEST_F(CCAssetsTest, FallsBackToThePackagedFileOfABrokenUpdate) {
    Global::ASSETS_PATH = package.folder() + "/com.some.app";
    AssetsConstant::assetsDic = {{"/assets/a.ccax", true}, {"/assets/b.ccax", false}};
    EXPECT_EQ(CCpath("/assets/b"), "/assets/b.ccax");
    const std::string path = CCpath("/assets/a");
    package.write("/com.some.app/assets/a.ccax", "cut short");
    load(path.c_str());
    EXPECT_TRUE(has(path.c_str()));
    const auto isWhole = [](const std::string& file) {
        return kit::readFile(file).value_or("cut short") != "cut short";
    };
    EXPECT_EQ(CCloader::onDisk("/assets/a.ccax", isWhole), package.folder() + "/assets/a.ccax");
    package.write("/com.some.app/assets/a.ccax", "whole");
    EXPECT_EQ(CCloader::onDisk("/assets/a.ccax", isWhole), path);
    EXPECT_EQ(CCloader::onDisk("/assets/nobody.ccax", isWhole), "");
    Global::ASSETS_PATH.clear();
}

TEST_F(CCAssetsTest, GoesOnWithoutDecorationThatCantBeLoaded) {
    assets.offerRetry = [&](const CCAssets::Paths&, const auto&) { events += "asked"; };
    assets.loadAssets({"/assets/a.ccax", CCpath(AssetsConstant::NPC, 3)}, note("built"), "SCENE");
    settle("+SCENEbuilt-");
}

TEST(PackedAtlas, RefusesWhatIsCutShortOrHostile) {
    const std::string texture = Package::texture(8, 8);
    const auto frame = [](const char* x) {
        return std::string("<atlas><frame name='a' w='8' h='8' x='") + x + "'/></atlas>";
    };
    EXPECT_TRUE(unpackAtlas(Package::packed(texture, frame("0"))));
    const std::string file = Package::packed(texture, frame("0"));
    const std::string cases[] = {
        "",
        "no zlib stream",
        file.substr(0, file.size() / 2),
        kit::packed(std::string("\x7F\xFF\xFF\xFF", 4) + texture),  // longer than the file
        kit::packed(std::string("\xFF\xFF\xFF\xFE", 4) + texture),  // negative
        Package::packed(texture, "<atlas"),
        Package::packed("PNG", frame("0")),
        Package::packed(texture, frame("1")),
        Package::packed(texture, frame("-1")),
    };
    for (const std::string& broken : cases) EXPECT_FALSE(unpackAtlas(broken));
}

TEST(PackedAtlas, KnowsThroughWhichPicturesSomethingShines) {
    std::string texture = Package::texture(8, 8);
    texture[texture.size() - 1] = '\xFE';  // the last pixel's opacity
    const auto atlas = unpackAtlas(
        Package::packed(texture, "<a><frame name='left' w='4' h='8'/><frame name='right' x='4' w='4' h='8'/></a>"));
    ASSERT_TRUE(atlas);
    EXPECT_TRUE(atlas->frames.at(0).region.isOpaque);
    EXPECT_FALSE(atlas->frames.at(1).region.isOpaque);
}

TEST(AssetsConstant, FindsScalesByFileAlsoOnOtherPlatforms) {
    Global::PLATFORM = "android";
    Global::ASSETS_PATH = "/data/qarn";
    AssetsConstant::assetsDic = {{"/assets/images/palace/bg/bg_android.ccax", true}};
    AssetsConstant::initAssetsScale();
    EXPECT_EQ(CCpath(AssetsConstant::UI), "/assets/images/ui/ui_android.ccax");
    EXPECT_EQ(CCpath("/assets/images/soldier/3/act.gifa", false), "/assets/images/soldier/3/act.gifa");
    EXPECT_EQ(AssetsConstant::scaleOf("/data/qarn/assets/images/palace/bg/bg_android.ccax"), 0.5f);
    EXPECT_EQ(AssetsConstant::scaleOf(CCpath("/assets/images/generals/run/23/23")), 0.8f);
    EXPECT_EQ(AssetsConstant::scaleOf(CCpath("/assets/images/question/halvex3/halvex3")), 0.9f);
    EXPECT_EQ(AssetsConstant::scaleOf(CCpath(AssetsConstant::UI)), 1);
    Global::PLATFORM.clear();
    Global::ASSETS_PATH.clear();
    AssetsConstant::assetsDic.clear();
}
