/*
 * Gathers a figure's pictures by what it is doing, with the point where its feet stand and how
 * long each picture is held. The key gives the files, the records in the bank correct feet and
 * timing, and `action` with `at` then picks the picture for a step. The records have to be read
 * before a figure is built, since the constructor asks for them only once.
 */
#include "game/battle_scene/FigurePictures.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "game/battle_scene/HalvexAssetsData.h"
#include "game/core/BattleGlobal.h"
#include "game/figures/ArtBank.h"
#include "game/figures/BattleArt.h"

namespace game {
namespace {

// Where the pictures of a kind lie. Generals on foot stand and walk in an atlas that others need as well.
struct Family {
    std::string_view prefix, folder, calm;
};
constexpr Family FAMILIES[] = {{"sol_", AssetsConstant::SOLDIER, AssetsConstant::SOLDIER},
                               {"gen_", AssetsConstant::GENERALS, AssetsConstant::GENERALS_RUN},
                               {"genKnight_", AssetsConstant::GENERALS_KNIGHT, AssetsConstant::GENERALS_KNIGHT},
                               {"genHorse_", AssetsConstant::HorseIndex, AssetsConstant::HorseIndex}};

struct Files {
    std::string fight, calm, actions;
};

Files filesOfFigure(std::string_view key) {
    // "gen_23" is split behind the underscore into "gen_" and 23. The prefix has to be one of
    // FAMILIES and a number has to follow, as neither is checked here.
    const std::size_t number = key.find('_') + 1;
    const Family& family = *std::ranges::find(FAMILIES, key.substr(0, number), &Family::prefix);
    const int id = std::stoi(std::string(key.substr(number)));
    return {CCpath(family.folder, id), CCpath(family.calm, id), ArtBank::fileOf(family.folder, id)};
}

constexpr int STRIKE = BattleGlobal::VIEW_STATUS_ATT1, SHOT = BattleGlobal::VIEW_STATUS_SKILLSP1;

}  // namespace

std::vector<std::string> FigurePictures::filesOf(const std::string& key) {
    const Files files = filesOfFigure(key);
    if (files.fight == files.calm) return {files.fight, files.actions};
    return {files.fight, files.calm, files.actions};
}

void FigurePictures::readActions(const std::vector<std::string>& keys) {
    HalvexAssetsData files;
    for (const std::string& key : keys)
        if (std::string bytes = files.getGifa(filesOfFigure(key).actions); !bytes.empty())
            ArtBank::setActData(std::move(bytes), key);
    ArtBank::start();
}

FigurePictures::FigurePictures(const std::string& key) {
    const Files files = filesOfFigure(key);
    const FigureActions* acts = ArtBank::actData(key);
    for (const auto& [status, prefix] : BattleGlobal::ROLEACTION) {
        const bool isCalm = status <= BattleGlobal::VIEW_STATUS_WALK;
        Action action{.pictures = BattleArt::getTextures(prefix, isCalm ? files.calm : files.fight), .goesOn = isCalm};
        // An action without pictures is not stored, so that `action` falls back to another.
        if (action.pictures.empty()) continue;
        const kit::Texture& first = *action.pictures.front();
        // Feet are at the bottom middle unless a record moves them: a picture of 101 by 120 gives
        // 50 and 120, and a record of 5 and 10 makes that 45 and 110.
        action.feet = {std::floor(first.width() / 2), first.height()};
        if (acts && acts->actions.contains(prefix)) {
            const ActionRecord& record = acts->actions.find(prefix)->second;
            action.gaps = record.gaps;
            action.feet.x -= record.x;
            action.feet.y -= record.y;
        }
        // Measured on the standing figure from its feet to the top of what is drawn, so empty
        // space above the head does not count.
        if (status == BattleGlobal::VIEW_STATUS_NORMAL) height_ = action.feet.y - first.drawn().y;
        actions_.emplace(status, std::move(action));
    }
}

// Who strikes has no picture of a shot, and the other way round.
const FigurePictures::Action& FigurePictures::action(int viewStatus) const {
    // Static, because a reference to it is returned.
    static const Action NONE;
    for (const int status : {viewStatus, STRIKE, SHOT, BattleGlobal::VIEW_STATUS_NORMAL})
        if (const auto found = actions_.find(status); found != actions_.end()) return found->second;
    return NONE;
}

kit::TexturePtr FigurePictures::Action::at(int step) const {
    if (pictures.empty()) return nullptr;
    const int count = static_cast<int>(pictures.size());
    // Standing and walking go round, with the first gap for every picture: with gap 3 and 4
    // pictures, step 14 gives 4 % 4 = 0.
    if (goesOn) return pictures[step / (gaps.empty() ? 1 : std::max(gaps.front(), 1)) % count];
    int frame = 0;
    for (; frame + 1 < count; ++frame) {
        // Each picture uses up its gap, at least 1, and the last one stays. With gaps 2 and 3 and
        // three pictures, steps 0 and 1 show the first, 2 to 4 the second, and from 5 on the
        // third.
        step -= frame < static_cast<int>(gaps.size()) ? std::max(gaps[frame], 1) : 1;
        if (step < 0) break;
    }
    return pictures[frame];
}

int FigurePictures::Action::length() const {
    // Without recorded gaps this is 0, even if there are pictures.
    return std::accumulate(gaps.begin(), gaps.end(), 0);
}

}  // namespace game
