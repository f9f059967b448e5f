/*
 * Keeps the one remembered state, made at first use, and passes save() on to Persistence.
 */
#include "game/core/CacheObject.h"

#include "game/core/Persistence.h"

namespace game {

CacheObject& CacheObject::instance() {
    static CacheObject state;
    return state;
}

void CacheObject::init(CacheObject stored) {
    instance() = std::move(stored);
}

void CacheObject::save() const {
    Persistence::saveSoon();
}

}  // namespace game
