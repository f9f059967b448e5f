#pragma once

#include <list>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "game/walking/RoleStatus.h"

namespace game {

// Scene units; y counts down from the top. Everybody walks on the band between TOP and BOTTOM.
struct TownConstant {
    static constexpr int TOWN_WIDTH = 2600, TOWN_HEIGHT = 640, TOWN_TOP = 390, TOWN_BOTTOM = 570;
    static constexpr int ASSIST_FOLLOW_X = 130, ASSIST_FOLLOW_Y = 45;
    static constexpr int ADD_OR_REMOVE_DELAY = 20;  // seconds, after which somebody comes or goes
};

struct TownSpot {
    int x = 0, y = 0;
    bool operator==(const TownSpot&) const = default;
};

// Somebody who walks in the street. He goes by whole units, and ends exactly where he wants to be.
struct RoleVO {
    enum Type { HERO, ASSIST, PATROL, PLAYER, PLAYERASSIST };

    Type type = PLAYER;
    std::string id, name;
    int imgId = 1;
    TownSpot position, target;
    int speed = 10;                         // units a frame
    int index = 0;                          // his place in the patrol
    std::vector<std::string> assists = {};  // who goes with another player, by id

    int state = STATUS_STAND;
    int direction = 1;      // he looks to the left; −1: to the right
    bool click = false;     // he stops where he goes to
    bool walking = false;   // a new step in each frame
    bool leaves = false;    // and is gone when he arrives
    int fading = 0;         // frames since he began to come, or to go
    int wanderingTime = 0;  // ms

    bool isOther() const { return type == PLAYER || type == PLAYERASSIST; }  // whom one may hide
    void walk();
    void goTo(TownSpot spot);  // and stops there
    void stand();
    bool frameScript();  // a frame's step; true when he has arrived
    float opacity() const;
};

// The life of the street without its pictures: who stands and walks there, and what of it is to be seen.
//
//     world.enter({.name = "赵云", .imgId = 3}, {});
//     world.moveTo({1500, 500});
//     world.frameScript(false);  // in each frame
//     for (const RoleVO& role : world.players()) …
class TownWorld {
public:
    struct Person {
        std::string name, id = name;
        int imgId = 1;
        std::vector<Person> assists = {};  // who go with him
    };
    enum class Exit { NONE, CITY, MAP };

    void enter(const Person& hero, const std::vector<Person>& assists);
    void leave();   // he comes back to where he was
    void forget();  // another account plays

    void frameScript(bool hidesOthers);

    const std::list<RoleVO>& players() const { return players_; }
    const RoleVO& hero() const { return *find(RoleVO::HERO); }
    int left() const { return center_ - half(); }  // what the screen shows begins here
    bool isTimeToSort() const { return frameCount_ % SLOWLY == 0; }

    // What the player does.
    void moveTo(TownSpot target);                    // he tapped there, or somewhere beyond the ground
    void steer(double velocityX, double velocityY);  // in each frame; 0, 0: the stick rests
    void seekNpc(int id);                            // goes to him, to talk
    int talkNpc() const { return talkNpc_; }         // who is near enough to talk; 0: nobody
    void stopToTalk();
    int takeTalk() { return std::exchange(talk_, 0); }  // whose talk opens now
    Exit exit() const;                                  // the end of the street that he has passed
    void passExit(Exit exit, bool isThrough);           // else he turns back

    void changeCaptain(int imgId) { find(RoleVO::HERO)->imgId = imgId; }
    void buildAssist(const std::vector<Person>& assists);

    // Who else is in the town, says the server. Some of them are to be seen.
    void addOtherPlayers(std::vector<Person> others);

private:
    static constexpr int SLOWLY = 8;  // frames between what need not be done in each
    static int half();

    RoleVO* find(RoleVO::Type type, std::string_view id = {});
    const RoleVO* find(RoleVO::Type type) const { return const_cast<TownWorld*>(this)->find(type); }
    RoleVO& add(RoleVO::Type type, const Person& who, TownSpot position);
    void addFromCache(std::vector<Person> some, bool born);
    void addOrRemove();
    static TownSpot randomPosition(bool born);

    void talkCheck();
    void follow();
    void moveCamera();
    void move(RoleVO& role);
    void wander(RoleVO& role);
    void leadAssists(const RoleVO& leader);
    void removeGone(bool hidesOthers);
    void buildPatrol();

    std::list<RoleVO> players_;
    std::vector<Person> playersCache_;
    bool playersAdded_ = false, removesNext_ = true;
    int frameCount_ = 0, untilChange_ = 0, untilPatrol_ = 0;
    int center_ = TownConstant::TOWN_WIDTH / 2;  // of what is to be seen
    TownSpot lastPoint_ = {TownConstant::TOWN_WIDTH / 2, 500};
    bool steered_ = false;
    int targetNpc_ = 0, talkNpc_ = 0, talk_ = 0;
};

}  // namespace game
