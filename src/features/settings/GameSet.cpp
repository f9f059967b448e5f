/*
 * Lets the player change the stored settings and type in gift codes. Every change in GameSet goes
 * into the shared CacheObject and is saved at once; volumes also go to the MusicPlayer, and
 * showWords() then fills the sheet from the stored values, so that volumes and mute mark agree.
 * CommandDialog mirrors the field in typed_ and sends that on "ok". enterSettings() registers
 * both, and keeps CommandDialog so that its text lives on.
 */
#include "game/core/CacheObject.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/StringUtil.h"
#include "game/net/Comm.h"
#include "game/session/Say.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/MusicPlayer.h"
#include "game/view/Registry.h"
#include "kit/controls/TextInput.h"

namespace game {

// Volumes, what the player wants to see and be asked, and the ways to another server and out of the game.
class GameSet : public SheetDialog {
public:
    static constexpr std::string_view ID = "GameSet";

    GameSet() : SheetDialog(ID, "people/settings") {}

protected:
    void construct() override;

private:
    struct Volume {
        // References into settings_, so writing here changes the settings themselves.
        double &stored, &before;  // … all was muted
        void (*set)(double volume);
    };

    void turn(Volume& one, int percent);
    void mute(bool isMute);
    void showWords();

    // Must stand before the volumes: members are initialised in this order, and the volumes bind
    // to its fields.
    CacheObject& settings_ = CacheObject::instance();
    Volume music_{settings_.bgmVol, settings_.bgmBefore, MusicPlayer::setBgmVol},
        effects_{settings_.effectVol, settings_.effectBefore, MusicPlayer::setEffectVol};
};

void GameSet::construct() {
    lay();
    showWords();
    sheet_.on("music", [this](int percent) { turn(music_, percent); });
    sheet_.on("effects", [this](int percent) { turn(effects_, percent); });
    sheet_.on("mute", [this](int isOn) { mute(isOn != 0); });
    sheet_.on("hides", [this](int isOn) {
        settings_.hideOtherPlayer = isOn != 0;
        settings_.save();
        sendNotification("TOWN_HIDE_OTHERPLAYERS");
        sendNotification("MAP_HIDE_OTHERPLAYERS");
    });
    sheet_.on("spends", [this](int isOn) {
        settings_.I_am_a_local_tyrant = isOn != 0;
        settings_.save();
    });
    sheet_.on("servers", [] { sendNotification(notify::GAME_COMMAND, {}, notify::RESET_GAME); });
    sheet_.on("quit", Global::quit);
    sheet_.on("rank", [] { openDialog("Rank"); });
    sheet_.on("gift", [] { openDialog("CommandDialog"); });
}

void GameSet::showWords() {
    sheet_.fill({{"music", settings_.bgmVol * 100},
                 {"effects", settings_.effectVol * 100},
                 {"isMute", !settings_.musicEnable},
                 {"hides", settings_.hideOtherPlayer},
                 {"spends", settings_.I_am_a_local_tyrant}});
}

// Whoever turns one up while all is mute hears that one again.
void GameSet::turn(Volume& one, int percent) {
    one.stored = percent / 100.0;
    one.set(one.stored);
    // Turning one down to 0 leaves the mute flag as it is. The other volume isn't touched and
    // stays at 0 after a mute.
    if (percent > 0) settings_.musicEnable = true;
    settings_.save();
    showWords();
}

void GameSet::mute(bool isMute) {
    settings_.musicEnable = !isMute;
    for (Volume* one : {&music_, &effects_}) {
        // Muting at 0.4 keeps 0.4 in before and stores 0; unmuting brings 0.4 back. Where before
        // is 0 the volume becomes 1, so that unmuting isn't silent.
        if (isMute) one->before = one->stored;
        one->stored = isMute ? 0 : one->before > 0 ? one->before : 1;
        one->set(one->stored);
    }
    settings_.save();
    showWords();
}

// Takes a code that the player got elsewhere, for things.
class CommandDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "CommandDialog";

    CommandDialog() : SheetDialog(ID, "people/gift-code") {}

protected:
    void construct() override {
        constexpr std::size_t LONGEST_CODE = 30;
        lay();
        const auto code = sheet_.find<kit::TextInput>("code");
        code->setLongest(LONGEST_CODE);
        code->setAllowed([](std::string_view text) { return StringUtil::restrict(text, "0-9a-zA-Z"); });
        // Set before the listener is added: it brings back what was typed earlier.
        code->setText(typed_);
        // The listener holds a plain pointer, as an owning one would let the field keep itself
        // alive.
        code->on(kit::Event::CHANGE, [this, field = code.get()](const kit::Event&) { typed_ = field->text(); });
        sheet_.on("ok", [this] {
            if (typed_.empty()) return say("gameset_lbl_8");
            server().ask(NET_COMM_ENCOURAGE_ACTIVE_CODE, {typed_});
        });
    }

private:
    std::string typed_;  // it stays when the dialog closes
};

void enterSettings(Registry& game) {
    game.dialog<GameSet>({.menu = MenuType::SYSTEM});
    game.dialog<CommandDialog>({.isKept = true});
}

}  // namespace game
