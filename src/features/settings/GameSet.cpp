#include "features/settings/GameSet.h"

#include <cctype>

#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/net/Comm.h"
#include "game/session/Say.h"
#include "game/view/MusicPlayer.h"
#include "kit/controls/TextInput.h"

namespace game {
namespace {

CacheObject& settings() {
    return CacheObject::instance();
}

}  // namespace

void GameSet::construct() {
    music_ = {.stored = &CacheObject::bgmVol, .set = MusicPlayer::setBgmVol, .before = settings().bgmVol};
    effects_ = {.stored = &CacheObject::effectVol, .set = MusicPlayer::setEffectVol, .before = settings().effectVol};
    lay();
    showWords();
    sheet_.on("music", [this](int percent) { turn(music_, percent / 100.0); });
    sheet_.on("effects", [this](int percent) { turn(effects_, percent / 100.0); });
    sheet_.on("mute", [this](int isOn) { mute(isOn != 0); });
    sheet_.on("hides", [](int isOn) {
        settings().hideOtherPlayer = isOn != 0;
        settings().save();
        sendNotification("TOWN_HIDE_OTHERPLAYERS");
        sendNotification("MAP_HIDE_OTHERPLAYERS");
    });
    sheet_.on("spends", [](int isOn) {
        settings().I_am_a_local_tyrant = isOn != 0;
        settings().save();
    });
    sheet_.on("servers", [] { sendNotification(notify::GAME_COMMAND, {}, notify::RESET_GAME); });
    sheet_.on("quit", Global::quit);
    sheet_.on("rank", [] { openDialog("Rank"); });
    sheet_.on("gift", [] { openDialog("CommandDialog"); });
}

void GameSet::showWords() {
    const auto percent = [](double volume) { return volume * 100; };
    sheet_.fill({{"music", percent(settings().bgmVol)},
                 {"effects", percent(settings().effectVol)},
                 {"isMute", !settings().musicEnable},
                 {"hides", settings().hideOtherPlayer},
                 {"spends", settings().I_am_a_local_tyrant}});
}

// Whoever turns one up while all is mute hears that one again.
void GameSet::turn(Volume& one, double volume) {
    settings().*one.stored = volume;
    one.set(volume);
    if (volume > 0) {
        one.before = volume;
        settings().musicEnable = true;
    }
    settings().save();
    showWords();
}

void GameSet::mute(bool isMute) {
    settings().musicEnable = !isMute;
    for (Volume* one : {&music_, &effects_}) {
        double& volume = settings().*one->stored;
        if (isMute) one->before = volume;
        volume = isMute ? 0 : one->before > 0 ? one->before : 1;
        one->set(volume);
    }
    settings().save();
    showWords();
}

void CommandDialog::construct() {
    constexpr std::size_t LONGEST_CODE = 30;
    lay();
    const auto code = sheet_.find<kit::TextInput>("code");
    code->setLongest(LONGEST_CODE);
    code->setAllowed([](std::string_view text) {
        std::string left(text);
        std::erase_if(left, [](unsigned char letter) { return letter >= 0x80 || !std::isalnum(letter); });
        return left;
    });
    code->setText(typed_);
    code->on(kit::Event::CHANGE, [this, field = code.get()](const kit::Event&) { typed_ = field->text(); });
    sheet_.on("ok", [this] {
        if (typed_.empty()) return say("gameset_lbl_8");
        server().ask(NET_COMM_ENCOURAGE_ACTIVE_CODE, {typed_});
    });
}

}  // namespace game
