#pragma once

#include <string>
#include <string_view>

namespace game {

class EntitySoldier;

// The voices of those who fight: a general has his own, by his picture.
struct SoundBank {
    enum Call { GREETS = 1, STRIKES, VOWS };

    static bool areWomen(int soldiers);                                // of that kind
    static std::string call(const EntitySoldier& general, Call call);  // the sound's name; empty: he has no voice
    static std::string_view death(const EntitySoldier& fallen);
};

}  // namespace game
