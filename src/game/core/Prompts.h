#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "game/core/AppFacade.h"

// What any part of the game can tell the player. The message layer shows it.
namespace game {

// A text that floats over everything for a moment; the newest takes the place of the one before.
struct GlobalMessage {
    static constexpr std::string_view MESSAGE_MESSAGE = "MESSAGE_MESSAGE";

    // Milliseconds; 0: as long as most.
    static void showMsg(std::string_view text, int stayTime = 0) { show(text, "center", stayTime); }
    static void showMsgOntop(std::string_view text) { show(text, "top"); }
    static void showMsgOnlow(std::string_view text) { show(text, "low"); }

private:
    static void show(std::string_view text, std::string_view place, int stayTime = 0) {
        sendNotification(MESSAGE_MESSAGE, Value::list({text, place, stayTime}));
    }
};

// A question that must be answered. Later ones wait until it is.
struct GlobalAlert {
    static constexpr std::string_view ALERT_SHOW = "ALERT_SHOW";            // body: a Question
    static constexpr std::string_view ALERT_TAKE_BACK = "ALERT_TAKE_BACK";  // body: what it was about
    static constexpr std::string_view OK = "确定", CANCEL = "取消";

    using Handler = std::function<void()>;
    struct Question {
        std::string message;
        std::string title = "提示信息";
        std::string ok{OK}, cancel{CANCEL};
        Handler okHandler = {}, cancelHandler = {};  // no cancel handler: no cancel button
        std::string_view about = {};                 // news of the same take the place of what was asked before
        bool hearsEnter = false;                     // the key agrees
        bool outlivesReset = false;                  // it is not about the player who leaves
    };
    static void ask(Question question);
    static void takeBack(std::string_view about);  // it has answered itself; no handler runs

    static void show(std::string_view message, std::string_view title = {}, Handler ok = {}, Handler cancel = {});

    // The buttons' texts of the next question that is shown so.
    static inline std::string okLabel, cancelLabel;
};

// The covers over the screen while something loads: a full one for scenes, a busy one for everything else.
struct Loading {
    static constexpr std::string_view SCENE = "SCENE", DIALOG = "DIALOG";
    static constexpr std::string_view LOADING_SHOW = "LOADING_SHOW", LOADING_HIDE = "LOADING_HIDE";

    static void show(std::string_view type) { sendNotification(LOADING_SHOW, type); }
    static void hide(std::string_view type = SCENE) { sendNotification(LOADING_HIDE, type); }  // takes both away
};

struct HttpLoading {
    static constexpr std::string_view BUSY_HIDE = "BUSY_HIDE";

    static void show() { Loading::show(Loading::DIALOG); }
    static void hide() { sendNotification(BUSY_HIDE); }
};

}  // namespace game
