#include "kit/platform/Secrets.h"

#include <libsecret/secret.h>

#include <chrono>
#include <cstdlib>
#include <future>
#include <map>
#include <thread>
#include <utility>

#include "kit/base/Scheduler.h"

namespace kit {
namespace {

class MemorySecrets : public Secrets {
public:
    void settle(Life owner, std::function<void(Store)> done) override {
        Scheduler::current().after(owner, 0, [done = std::move(done)] { done(Store::Forgetful); });
    }
    void open() override {}
    std::string find(const std::string& name) override {
        const auto found = known_.find(name);
        return found == known_.end() ? "" : found->second;
    }
    void keep(const std::string& name, const std::string& secret) override { known_[name] = secret; }
    void forget(const std::string& name) override { known_.erase(name); }

protected:
    std::map<std::string, std::string> known_;
};

// Found without the name of the schema: a locked keyring doesn't tell it.
const SecretSchema SCHEMA{
    "game.secret",
    SECRET_SCHEMA_DONT_MATCH_NAME,
    {{"application", SECRET_SCHEMA_ATTRIBUTE_STRING}, {"name", SECRET_SCHEMA_ATTRIBUTE_STRING}},
};

// The calls to the secret service, which wait for it and for the player.
class Keyring {
public:
    using Store = Secrets::Store;

    explicit Keyring(std::string application) : application_(std::move(application)) {}

    // Reads everything that the game has ever kept there, and makes up for what has changed while it was closed.
    void open() {
        search(SECRET_SEARCH_UNLOCK, [](SecretRetrievable*) {});  // what the player opens now has no names yet
        store = Store::Lasting;
        if (!search(SECRET_SEARCH_LOAD_SECRETS, [this](SecretRetrievable* item) { read(item); }))
            store = Store::Forgetful;
        if (store != Store::Lasting) return;
        for (const auto& [name, secret] : std::exchange(waiting_, {})) change(name, secret);
    }

    // To nothing: it is forgotten.
    void change(const std::string& name, const std::string& secret) {
        if (store == Store::Lasting && !write(name, secret)) store = Store::Forgetful;
        if (store != Store::Lasting)
            waiting_[name] = secret;
        else if (secret.empty())
            found.erase(name);
        else
            found[name] = secret;
    }

    Store store = Store::Forgetful;
    std::map<std::string, std::string> found;

private:
    bool search(SecretSearchFlags how, const std::function<void(SecretRetrievable*)>& take) {
        g_autoptr(GError) error = nullptr;
        GList* items = secret_password_search_sync(&SCHEMA, SecretSearchFlags(SECRET_SEARCH_ALL | how), nullptr, &error,
                                                   "application", application_.c_str(), nullptr);
        for (GList* item = items; item; item = item->next) take(SECRET_RETRIEVABLE(item->data));
        g_list_free_full(items, g_object_unref);
        return !error;
    }

    void read(SecretRetrievable* item) {
        g_autoptr(GHashTable) attributes = secret_retrievable_get_attributes(item);
        g_autoptr(SecretValue) secret = secret_retrievable_retrieve_secret_sync(item, nullptr, nullptr);
        if (!secret)
            store = Store::Locked;
        else if (const auto* name = static_cast<const char*>(g_hash_table_lookup(attributes, "name")))
            found[name] = secret_value_get_text(secret);
    }

    bool write(const std::string& name, const std::string& secret) {
        g_autoptr(GError) error = nullptr;
        if (secret.empty())
            secret_password_clear_sync(&SCHEMA, nullptr, &error, "application", application_.c_str(), "name",
                                       name.c_str(), nullptr);
        else
            secret_password_store_sync(&SCHEMA, SECRET_COLLECTION_DEFAULT, (application_ + " " + name).c_str(),
                                       secret.c_str(), nullptr, &error, "application", application_.c_str(), "name",
                                       name.c_str(), nullptr);
        return !error;
    }

    std::map<std::string, std::string> waiting_;  // what has changed while the keyring was closed
    std::string application_;
};

// One that came with the game has a message bus of its own. GLib, by which only the keyring is asked, keeps to the bus
// that it meets first; input method and screen saver are on the desktop's.
void meetKeyring() {
    const char *keyring = std::getenv("GAME_KEYRING"), *bus = "DBUS_SESSION_BUS_ADDRESS", *before = std::getenv(bus);
    if (!keyring) return;
    const std::string desktop = before ? before : "";
    setenv(bus, keyring, true);
    if (!g_bus_get_sync(G_BUS_TYPE_SESSION, nullptr, nullptr)) return;  // no other may be taken for it
    before ? setenv(bus, desktop.c_str(), true) : unsetenv(bus);
}

// Knows at once what it was told; the keyring hears of it in the same order.
class DesktopSecrets : public MemorySecrets {
public:
    explicit DesktopSecrets(const std::string& application) : keyring_(std::make_shared<Keyring>(application)) {
        ask(&Keyring::open);
    }
    // What is on its way arrives, but for a question that the player leaves unanswered.
    ~DesktopSecrets() override { work_.wait_for(std::chrono::seconds(2)); }

    void open() override {
        if (isIdle() && keyring_->store == Store::Locked) ask(&Keyring::open);
    }
    void settle(Life owner, std::function<void(Store)> done) override {
        const auto watch = std::make_shared<Timer>();
        *watch = Scheduler::current().everyFrame(owner, scope_.guard([this, watch, done = std::move(done)] {
            if (!isIdle()) return;
            watch->stop();
            known_.merge(keyring_->found);
            done(keyring_->store);
        }));
    }
    void keep(const std::string& name, const std::string& secret) override {
        MemorySecrets::keep(name, secret);
        ask([name, secret](Keyring& keyring) { keyring.change(name, secret); });
    }
    void forget(const std::string& name) override {
        MemorySecrets::forget(name);
        ask([name](Keyring& keyring) { keyring.change(name, ""); });
    }

private:
    void ask(std::function<void(Keyring&)> task) {
        auto errand = [before = std::move(work_), keyring = keyring_, task = std::move(task)]() mutable {
            if (before.valid()) std::exchange(before, {}).wait();
            task(*keyring);
        };
        std::packaged_task<void()> work(std::move(errand));
        work_ = work.get_future();
        std::thread(std::move(work)).detach();
    }
    bool isIdle() const { return work_.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }

    std::shared_ptr<Keyring> keyring_;  // only `work_` touches it, and who finds that idle
    std::future<void> work_;            // the last task; it ends after all others
    Scope scope_;
};

}  // namespace

std::unique_ptr<Secrets> Secrets::inMemory() {
    return std::make_unique<MemorySecrets>();
}

std::unique_ptr<Secrets> Secrets::ofDesktop(const std::string& application) {
    meetKeyring();
    return std::make_unique<DesktopSecrets>(application);
}

}  // namespace kit
