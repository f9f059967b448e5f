#include "game/core/Persistence.h"

#include <filesystem>
#include <future>
#include <utility>

#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "kit/base/Amf3.h"
#include "kit/base/Record.h"
#include "kit/base/Scheduler.h"
#include "kit/platform/Files.h"

namespace game::Persistence {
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

std::optional<CacheObject> parsed(std::string_view bytes) {
    const std::optional<kit::Value> value = kit::amf3::read(bytes);
    if (!value || (*value)[kit::amf3::TYPE].text() != TYPE) return std::nullopt;
    CacheObject state;
    kit::fromValue(*value, state);
    return state;
}

}  // namespace

void useSecrets(std::unique_ptr<kit::Secrets> secrets) {
    store() = std::move(secrets);
}

kit::Secrets& secrets() {
    return *store();
}

bool fetchCredentials(CacheObject& state) {
    bool hadSome = false;
    eachCredential(state, [&](const std::string& name, std::string& secret) {
        if (secret.empty())
            secret = secrets().find(name);
        else
            hadSome = true;
    });
    return hadSome;
}

std::optional<CacheObject> load() {
    const std::optional<std::string> bytes = kit::readFile(file());
    if (!bytes) return std::nullopt;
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

// The passwords go to their own store, the rest is the file's.
std::string bytesOf(CacheObject stored) {
    eachCredential(stored, [](const std::string& name, std::string& secret) {
        if (secret.empty())
            secrets().forget(name);
        else
            secrets().keep(name, secret);
        secret.clear();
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

void forgetAccount(const SavedAccount& account) {
    secrets().forget(nameOf(account));
}

}  // namespace game::Persistence
