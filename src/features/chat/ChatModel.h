#pragma once

#include <deque>
#include <string>
#include <vector>

#include "kit/display/Geometry.h"

namespace game {

// One line that somebody has said.
struct ChatItem {
    enum Kind { PRIVATE, OWN, PLAYER, OWN_CALL, SYSTEM, BULLETIN, CALL };  // each in its own colour

    std::string userName, talk;
    Kind kind = PLAYER;
    std::string userTitle = {};
    int userPic = 0;
    int toBattle = 0;  // a team that calls; −1: somebody who asks for help

    kit::Colour colour() const;
    bool opensTalk() const { return (kind == PLAYER || kind == CALL) && toBattle == 0; }
};

// What the player and one other say to each other.
struct PrivateTalk {
    std::string username, title;
    int pic = 0;
    bool isNew = false;  // something he has not read
    std::deque<ChatItem> lines = {};
    std::string draft = {};  // what the player is about to write
};

// What the chat remembers while an account plays.
struct ChatModel {
    enum Channel { WORLD, COUNTRY, PERSON };

    static inline std::deque<ChatItem> histories[2];  // by channel
    static inline std::vector<PrivateTalk> talks;     // in the order in which they began
    static inline int newNums = 0;                    // private lines since the window was closed

    static void add(Channel channel, ChatItem line);
    static PrivateTalk& talkWith(const std::string& username, const std::string& title = {}, int pic = 0);
    static void addTo(PrivateTalk& talk, ChatItem line);
    static void forget(const std::string& username);
    static void clear();
};

}  // namespace game
