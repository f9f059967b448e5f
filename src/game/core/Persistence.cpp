#include "game/core/Persistence.h"

#include <filesystem>
#include <future>
#include <map>
#include <utility>

#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "kit/base/Amf3.h"
#include "kit/base/Record.h"
#include "kit/base/Scheduler.h"
#include "kit/platform/Files.h"

namespace game {

CacheObject& CacheObject::instance() {
    static CacheObject state;
    return state;
}

void CacheObject::save() const {
    Persistence::saveSoon();
}

namespace Persistence {
namespace {

constexpr const char* TYPE = "CacheObject";

std::unique_ptr<kit::Secrets>& store() {
    static std::unique_ptr<kit::Secrets> kept = kit::Secrets::inMemory();
    return kept;
}

std::string file() {
    return shell::gameFolder() + "qarn.data";
}

std::string nameOf(const SavedAccount& account) {
    return "userNameArr " + account.ip + " " + account.roleName;
}

// Every password and token of the state with the name of its place in the protected store.
template <class Visit>
void eachCredential(CacheObject& state, Visit visit) {
    visit("password", state.password);
    visit("passwordMD5", state.passwordMD5);
    for (auto& [address, login] : state.userIdDic) visit("userIdDic " + address, login.password);
    for (SavedAccount& account : state.userNameArr) visit(nameOf(account), account.password);
}

std::map<std::string, std::string> known;  // what the state and the protected store have told each other

std::optional<CacheObject> parsed(std::string_view bytes) {
    const std::optional<kit::Value> value = kit::amf3::read(bytes);
    if (!value || (*value)[kit::amf3::TYPE].text() != TYPE) return std::nullopt;
    CacheObject state;
    kit::fromValue(*value, state);
    return state;
}

}  // namespace

void useSecrets(std::unique_ptr<kit::Secrets> secrets) {
    known.clear();
    store() = std::move(secrets);
}

kit::Secrets& secrets() {
    return *store();
}

void settle(kit::Life owner, std::function<void(kit::Secrets::Store)> done) {
    secrets().settle(std::move(owner), [done = std::move(done)](kit::Secrets::Store store) {
        fetchCredentials(CacheObject::instance());
        done(store);
    });
}

bool fetchCredentials(CacheObject& state) {
    bool hadSome = false;
    eachCredential(state, [&](const std::string& name, std::string& secret) {
        hadSome |= !secret.empty();
        std::string& told = known[name];
        if (secret.empty() && told.empty()) secret = told = secrets().find(name);
    });
    return hadSome;
}

std::optional<CacheObject> load() {
    const std::optional<std::string> bytes = kit::readFile(file());
    if (!bytes) return std::nullopt;
    known.clear();
    std::optional<CacheObject> state = parsed(*bytes);
    if (!state) {
        std::error_code error;
        std::filesystem::rename(file(), file() + ".damaged", error);
        CClog(LogTag::ERROR, "Persistence", "the state file can't be read; it is kept as {0}", file() + ".damaged");
        return std::nullopt;
    }
    if (fetchCredentials(*state)) save(*state);  // an old file, with passwords in it
    return state;
}

namespace {

// The passwords go to their own store, the rest is the file's. An empty one that was never read may still lie there.
std::string bytesOf(CacheObject stored) {
    eachCredential(stored, [](const std::string& name, std::string& secret) {
        std::string& told = known[name];
        if (secret != told) secret.empty() ? secrets().forget(name) : secrets().keep(name, secret);
        told = std::exchange(secret, {});
    });
    return kit::amf3::write(kit::amf3::typed(TYPE, kit::toValue(stored)));
}

bool told(bool written) {
    if (!written) CClog(LogTag::ERROR, "Persistence", "the state could not be saved in {0}", file());
    return written;
}

std::future<bool> writing;
bool isDue = false;
kit::Timer pulse;

void writeBeside() {
    const bool isBusy = writing.valid() && writing.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
    if (isBusy) return;
    if (writing.valid()) told(writing.get());
    if (!std::exchange(isDue, false)) return pulse.stop();
    writing = std::async(std::launch::async, kit::writeFile, file(), bytesOf(CacheObject::instance()));
}

}  // namespace

bool save(const CacheObject& state) {
    return told(kit::writeFile(file(), bytesOf(state)));
}

void saveSoon() {
    constexpr int REST = 1000;  // ms
    static const kit::Scope wholeRun;
    isDue = true;
    if (pulse.running()) return;
    pulse = kit::Scheduler::current().every(wholeRun, REST, writeBeside);
    writeBeside();
}

void finish() {
    if (writing.valid()) told(writing.get());
    if (std::exchange(isDue, false)) save(CacheObject::instance());
}

void clear() {
    std::error_code error;
    std::filesystem::remove(file(), error);
}

void forget(std::string& credential) {
    eachCredential(CacheObject::instance(), [&](const std::string& name, std::string& secret) {
        if (&secret != &credential) return;
        secrets().forget(name);
        known.erase(name);
        secret.clear();
    });
}

}  // namespace Persistence
}  // namespace game
