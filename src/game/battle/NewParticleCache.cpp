/*
 * Lends raw memory to short-lived battle objects and takes it back for reuse. Spare blocks wait in
 * stacks, one for each pair of kind name and object size. The allocator behind make() calls
 * particleNew before an object is built and particleRelease when its memory is given up.
 */
#include "game/battle/NewParticleCache.h"

#include <algorithm>
#include <stdexcept>
#include <string>

#include "game/core/BattleGlobal.h"

namespace game {
namespace {

struct Kind {
    std::string_view name;
    std::size_t spares = NewParticleCache::BATCH_NUM;
};
using Ids = BattleGlobal;
constexpr Kind KINDS[] = {{Ids::ENTITYNAME_BOMB},
                          {Ids::ENTITYNAME_SWORD},
                          {Ids::ENTITYNAME_BULLET},
                          {Ids::ENTITYNAME_TURN_BULLET},
                          {Ids::ENTITYNAME_MISSILE},
                          {Ids::ENTITYNAME_TURNSWORD},
                          {Ids::ENTITYNAME_TURNBOMB},
                          {Ids::ENTITYNAME_EFFECT},
                          {Ids::ENTITYNAME_FIRST_EFFECT, 0},
                          {Ids::ENTITYNAME_BLOOD},
                          {Ids::ENTITYNAME_CRIT_BLOOD},
                          {Ids::ENTITYNAME_IMGTEXT, 0},
                          {Ids::ENTITYNAME_BLOOD_TROUGH},
                          {Ids::ENTITYNAME_BLOOD_BLEED},
                          {Ids::ENTITYNAME_TALK, 0},
                          {Ids::ENTITYNAME_PROPS},
                          {Ids::ENTITYNAME_SCREEN_EFFECT},
                          {Ids::SOLDIER},
                          {Ids::FORMATIONSOLDIER},
                          {Ids::TURNSOLDIER}};

}  // namespace

void* NewParticleCache::particleNew(std::string_view name, std::size_t size) {
    const Kind* kind = std::ranges::find(KINDS, name, &Kind::name);
    // The key holds just a view of the name, so its characters must outlive the cache.
    Spares& spares = _dictionary[{name, size}];
    if (kind == std::end(KINDS)) return nullptr;
    // The loop runs once more than the surplus: 7 makes 8 blocks, one goes out below and 7 wait; 0
    // makes the single one wanted.
    if (spares.empty())
        for (std::size_t i = 0; i <= kind->spares; ++i) spares.push_back(std::make_unique<std::byte[]>(size));
    void* last = spares.back().release();
    spares.pop_back();
    return last;
}

void NewParticleCache::particleRelease(std::string_view name, std::size_t size, void* place) {
    // Owning the block from here on frees it when the lookup throws or the stack is too full to
    // keep it.
    std::unique_ptr<std::byte[]> returned(static_cast<std::byte*>(place));
    const auto found = _dictionary.find({name, size});
    if (found == _dictionary.end()) throw std::logic_error("no particle named " + std::string(name));
    Spares& spares = found->second;
    // With 10 waiting, 7 are dropped and 3 stay, and the returned one is freed too.
    if (spares.size() > RELEASE_NUM)
        spares.resize(spares.size() - BATCH_NUM);
    else
        spares.push_back(std::move(returned));
}

}  // namespace game
