#pragma once

#include <memory>
#include <optional>

#include "game/core/CacheObject.h"
#include "kit/platform/Secrets.h"

namespace game::Persistence {

// Where passwords are kept. Set once at the start, before the state is loaded; a test brings its own.
void useSecrets(std::unique_ptr<kit::Secrets> secrets);
kit::Secrets& secrets();

std::optional<CacheObject> load();          // none: no file yet, or one that can't be read, which is set aside
bool save(const CacheObject& state);        // false: the disk refused, and the file is as it was
void saveSoon();                            // what the game remembers: beside it, once a second at most
void finish();                              // waits for what saveSoon() has still to write
bool fetchCredentials(CacheObject& state);  // those that it lacks; true when it had some of its own
void clear();
void forgetAccount(const SavedAccount& account);  // its stored password

}  // namespace game::Persistence
