#include "game/battle_scene/SoundBank.h"

#include "game/battle/EntitySoldier.h"

namespace game {
namespace {

// By the numbers of art/people/cast.toml, in the words of art/sound/band.txt.
constexpr std::string_view VOICES[] = {
    "",                                                     //
    "woman_2", "woman_4", "woman_3", "woman_3", "woman_1",  // 红弓娘, 太后, 女将, 蛮女王, 才女
    "woman_2", "man_4",   "man_2",   "man_4",   "man_5",    // 舞姬, 羽林郎, 军师, 少帝, 宦官
    "man_2",   "man_7",   "man_1",   "man_8",   "man_3",    // 神医, 虎卫, 太师, 黄巾天师, 小霸王
    "man_6",   "man_7",   "man_8",   "man_9",   "man_2",    // 行僧, 南蛮王, 胡酋, 枭雄, 仁主
    "man_5",   "man_1",   "man_3",   "man_6",   "man_9",   "man_1",  // 锦帆贼, 黑髯将, 白袍将, 独眼将, 美髯公, 飞将
};

std::string_view voiceOf(int type) {
    return type > 0 && type < static_cast<int>(std::size(VOICES)) ? VOICES[type] : "";
}

}  // namespace

// As art/people/soldiers.toml draws them: 女弓兵, 女剑客, 女箭手, 神箭手.
bool SoundBank::areWomen(int soldiers) {
    return soldiers == 7 || soldiers == 9 || soldiers == 14 || soldiers == 17;
}

std::string SoundBank::call(const EntitySoldier& general, Call call) {
    const std::string_view voice = general.isGen == BattleGlobal::SOLDIER ? "" : voiceOf(general.mode);
    return voice.empty() ? "" : std::string(voice) + "_" + std::to_string(call);
}

std::string_view SoundBank::death(const EntitySoldier& fallen) {
    const bool isSoldier = fallen.isGen == BattleGlobal::SOLDIER;
    const bool isWoman = isSoldier ? areWomen(fallen.mode) : voiceOf(fallen.mode).starts_with("woman");
    return isWoman ? "womanDead" : "manDead";
}

}  // namespace game
