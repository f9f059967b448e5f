/*
 * Checks how the player's state is saved and loaded, with passwords kept apart from the data file.
 * Each test has a folder and an in-memory secret store of its own through OwnStorage. Some tests
 * save and load states directly; those on the keyring and on delayed writing go through the shared
 * CacheObject instance and need the scheduler to run before they see a result.
 */
#include "OwnStorage.h"
#include "game/core/FileUtil.h"
#include "kit/base/Amf3.h"
#include "kit/base/Record.h"
#include "kit/base/Scheduler.h"
#include "kit/platform/Files.h"
#include "kit/platform/Loopback.h"

namespace game {
namespace {

// The order of members matters: file is built from storage.folder, and storage is destroyed before
// the scheduler, so Persistence::finish() still finds it alive.
struct PersistenceTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    OwnStorage storage;
    std::string file = storage.folder + "/qarn/qarn.data";
};

// The three passwords differ in their last digit, so one handed back to the wrong place is
// noticed, while the search for their common beginning covers all of them in the file.
TEST_F(PersistenceTest, KeepsPasswordsOutOfTheFileAndGivesThemBack) {
    CacheObject state;
    state.password = "geheim-1";
    state.userIdDic["10.0.0.1"] = {.username = "zhao", .password = "geheim-2", .serverId = "s1"};
    state.userNameArr.push_back({.username = "zhao", .password = "geheim-3", .ip = "10.0.0.1", .roleName = "子龙"});
    state.serverlist.emplace().push_back({.id = "s1"});
    state.userCountryNum["zhao"] = 3;
    EXPECT_TRUE(Persistence::save(state));
    EXPECT_EQ(kit::readFile(file)->find("geheim"), std::string::npos);

    const CacheObject read = Persistence::load().value();
    EXPECT_EQ(read.password, "geheim-1");
    EXPECT_EQ(read.userIdDic.at("10.0.0.1").password, "geheim-2");
    EXPECT_EQ(read.userNameArr.at(0).password, "geheim-3");
    EXPECT_EQ(read.serverlist->at(0).id, "s1");
    EXPECT_EQ(read.userCountryNum.at("zhao"), 3);
    EXPECT_EQ(read.bgmVol, 1);
}

// An older file carries the password in its own data. The first load must hand it out and also
// rewrite the file without it.
TEST_F(PersistenceTest, TakesThePasswordsOutOfAnOldFile) {
    const kit::Value old = {{"username", "zhao"}, {"password", "geheim"}};
    ASSERT_TRUE(kit::writeFile(file, kit::amf3::write(kit::amf3::typed("CacheObject", old))));
    EXPECT_EQ(Persistence::load()->password, "geheim");
    EXPECT_EQ(kit::readFile(file)->find("geheim"), std::string::npos);
    // The file no longer holds the password, so this second load can only have it from the secret
    // store.
    EXPECT_EQ(Persistence::load()->password, "geheim");
}

// The player opens his keyring when the game has long begun.
TEST_F(PersistenceTest, LeavesAloneWhatALockedKeyringHolds) {
    CacheObject& state = CacheObject::instance();
    state.userNameArr = {{.username = "zhao", .ip = "10.0.0.1", .roleName = "子龙"}};
    EXPECT_TRUE(Persistence::save(state));
    // Put straight into the store, behind the back of the state, whose own passwords are still
    // empty. The key for a list entry joins the list's name, the address and the role name.
    Persistence::secrets().keep("password", "geheim-1");
    Persistence::secrets().keep("userNameArr 10.0.0.1 子龙", "geheim-2");
    // Saving empty passwords now must not wipe the stored ones; the checks after settle() would
    // find them gone.
    EXPECT_TRUE(Persistence::save(state)) << "before anybody has read them";

    bool isOpen = false;
    const kit::Scope scope;
    Persistence::settle(scope, [&isOpen](auto) { isOpen = true; });
    EXPECT_TRUE(kit::happens(scheduler, [&isOpen] { return isOpen; }));
    EXPECT_EQ(state.password, "geheim-1");
    EXPECT_EQ(state.userNameArr[0].password, "geheim-2");
}

// A slider saves at each of its moves.
TEST_F(PersistenceTest, WritesOnceASecondAndAtTheEnd) {
    const auto move = [](double volume) {
        CacheObject::instance().bgmVol = volume;
        CacheObject::instance().save();
    };
    // Makes a condition that loads the file anew at each call. With no file the default volume 1
    // is compared, which equals none of the volumes used here.
    const auto isStored = [](double volume) {
        return [volume] { return Persistence::load().value_or(CacheObject{}).bgmVol == volume; };
    };
    move(0.9);
    EXPECT_TRUE(kit::happens(scheduler, isStored(0.9)));
    // Three moves 300 ms apart end at 900 ms, within the second after the first write, so the file
    // still says 0.9. Another 100 ms completes the second, and only the last volume, 0.6, has to
    // arrive.
    for (const double volume : {0.8, 0.7, 0.6}) {
        move(volume);
        clock.pass(300);
        scheduler.advance();
    }
    EXPECT_TRUE(isStored(0.9)());
    clock.pass(100);
    EXPECT_TRUE(kit::happens(scheduler, isStored(0.6)));
    move(0.5);
    // No time passes after the last move; finish() itself must write what is still waiting.
    Persistence::finish();
    EXPECT_TRUE(isStored(0.5)());
}

// A file that can't be read yields no state, yet its bytes are kept under another name, and the
// next save starts a new file that loads again.
TEST_F(PersistenceTest, SetsADamagedFileAside) {
    ASSERT_TRUE(kit::writeFile(file, "half a fi"));
    EXPECT_FALSE(Persistence::load());
    EXPECT_EQ(kit::readFile(file + ".damaged"), "half a fi");
    EXPECT_TRUE(Persistence::save({}));
    EXPECT_TRUE(Persistence::load());
}

// Each call appends: a text goes in as it is, a value as AMF3. The process id in the name keeps
// test runs side by side from sharing the file.
TEST_F(PersistenceTest, FilesGrowByTextsAndValues) {
    const std::string notes = testing::TempDir() + "notes" + std::to_string(getpid());
    const kit::Value list = kit::Value::list({1, "二"});
    FileUtil::writer(notes, "一\n");
    FileUtil::writer(notes, list);
    EXPECT_EQ(kit::readFile(notes), "一\n" + kit::amf3::write(list));
    std::filesystem::remove(notes);
}

}  // namespace
}  // namespace game
