/*
 * Holds the chat's memory in static containers that the bar and the windows share: one history
 * each for world and country, and one talk for each other player. Each push is followed by a trim
 * at the front, so the oldest line goes first.
 */
#include "features/chat/ChatModel.h"

#include <algorithm>

namespace game {

kit::Colour ChatItem::colour() const {
    // Indexed by Kind, so the entries must keep the enum's order and number, from PRIVATE at 0 to
    // CALL at 6.
    constexpr kit::Colour COLOURS[] = {kit::BLACK, 0x3DEBA7, 0xE8EAF8, 0x3AD1DA, 0xFFFF00, 0xEEB02A, 0xFFFF00};
    return COLOURS[kind];
}

void ChatModel::add(Channel channel, ChatItem line) {
    constexpr std::size_t MOST = 20;
    // Only WORLD and COUNTRY have a history; PERSON, at 2, would reach beyond the array.
    histories[channel].push_back(std::move(line));
    if (histories[channel].size() > MOST) histories[channel].pop_front();
}

PrivateTalk& ChatModel::talkWith(const std::string& username, const std::string& title, int pic) {
    const auto found = std::ranges::find(talks, username, &PrivateTalk::username);
    // A known name gives the existing talk, and title and pic are ignored. The reference lasts
    // only until talks grows or loses an entry.
    if (found != talks.end()) return *found;
    return talks.emplace_back(PrivateTalk{.username = username, .title = title, .pic = pic});
}

void ChatModel::addTo(PrivateTalk& talk, ChatItem line) {
    constexpr std::size_t MOST = 21;
    talk.lines.push_back(std::move(line));
    if (talk.lines.size() > MOST) talk.lines.pop_front();
}

void ChatModel::forget(const std::string& username) {
    std::erase_if(talks, [&](const PrivateTalk& talk) { return talk.username == username; });
}

void ChatModel::clear() {
    for (auto& history : histories) history.clear();
    talks.clear();
    newNums = 0;
}

}  // namespace game
