#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "game/core/CacheObject.h"
#include "kit/platform/Secrets.h"

namespace game::Persistence {

// Where passwords are kept. Set once at the start, before the state is loaded; a test brings its own.
void useSecrets(std::unique_ptr<kit::Secrets> secrets);
kit::Secrets& secrets();
// Tells what the store is like, once it has answered and the state has the passwords that it lacked.
void settle(kit::Life owner, std::function<void(kit::Secrets::Store)> done);

std::optional<CacheObject> load();          // none: no file yet, or one that can't be read, which is set aside
bool save(const CacheObject& state);        // false: the disk refused, and the file is as it was
void saveSoon();                            // what the game remembers: beside it, once a second at most
void finish();                              // waits for what saveSoon() has still to write
bool fetchCredentials(CacheObject& state);  // those that it lacks; true when it had some of its own
void clear();
void forget(std::string& credential);  // one of the state's, also where the store has not been read yet

}  // namespace game::Persistence
