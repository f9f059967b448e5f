#pragma once

#include <set>
#include <string>
#include <vector>

#include "game/session/Replies.h"

namespace game {

struct LetterVo {
    int mailid = 0, mail_time = 0;  // seconds of the server's clock
    bool isRead = false;
    std::string title, sender;  // the title may hold markup, but not of players
};

// What the server tells of letters, and what is asked of it.
class LetterCommand : public ReplyCommand {
public:
    static constexpr std::string_view LETTER_COMMAND = "LETTER_COMMAND";
    enum Box { OF_PLAYERS, OF_SERVER };

    LetterCommand();

    static inline std::vector<LetterVo> letters;  // of the open box: unread ones first, then the newest
    static inline Box box = OF_PLAYERS;
    static inline std::set<int> withGift;  // that the player has read, but not taken
    static void clear() { letters.clear(), withGift.clear(); }

    static void askFor(Box box);
    static void ask();  // for the same once more
    static void read(int mailid);
    static void remove(const std::vector<int>& mailids);

    // The key of the text that tells why a letter can't be sent; empty when it can.
    static std::string_view whyNot(std::string_view recipient, std::string_view title, std::string_view words);
    static void send(const std::string& recipient, const std::string& title, const std::string& words);
};

}  // namespace game
