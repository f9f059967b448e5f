#include "kit/platform/Secrets.h"

#include <libsecret/secret.h>

#include <map>

namespace kit {
namespace {

class MemorySecrets : public Secrets {
public:
    std::string find(const std::string& name) override {
        const auto found = secrets_.find(name);
        return found == secrets_.end() ? "" : found->second;
    }
    void keep(const std::string& name, const std::string& secret) override { secrets_[name] = secret; }
    void forget(const std::string& name) override { secrets_.erase(name); }

private:
    std::map<std::string, std::string> secrets_;
};

const SecretSchema SCHEMA{
    "game.secret",
    SECRET_SCHEMA_NONE,
    {{"application", SECRET_SCHEMA_ATTRIBUTE_STRING}, {"name", SECRET_SCHEMA_ATTRIBUTE_STRING}},
    0,
    nullptr,
    nullptr,
    nullptr,
    nullptr,
    nullptr,
    nullptr,
    nullptr,
};

// The desktop's secret service. What it refuses (a locked keyring that the player doesn't open) stays in memory.
class DesktopSecrets : public Secrets {
public:
    explicit DesktopSecrets(std::string application) : application_(std::move(application)) {}

    std::string find(const std::string& name) override {
        if (const auto known = known_.find(name); known != known_.end()) return known->second;
        gchar* found = secret_password_lookup_sync(&SCHEMA, nullptr, nullptr, "application", application_.c_str(),
                                                   "name", name.c_str(), nullptr);
        const std::string secret = found ? found : "";
        secret_password_free(found);
        return known_[name] = secret;
    }

    void keep(const std::string& name, const std::string& secret) override {
        if (find(name) == secret) return;  // the game saves every minute
        known_[name] = secret;
        const std::string label = application_ + " " + name;
        secret_password_store_sync(&SCHEMA, SECRET_COLLECTION_DEFAULT, label.c_str(), secret.c_str(), nullptr, nullptr,
                                   "application", application_.c_str(), "name", name.c_str(), nullptr);
    }

    void forget(const std::string& name) override {
        if (find(name).empty()) return;
        known_[name].clear();
        secret_password_clear_sync(&SCHEMA, nullptr, nullptr, "application", application_.c_str(), "name", name.c_str(),
                                   nullptr);
    }

private:
    std::string application_;
    std::map<std::string, std::string> known_;  // asked for once; empty: there is none
};

bool hasService() {
    GError* error = nullptr;
    SecretService* service = secret_service_get_sync(SECRET_SERVICE_NONE, nullptr, &error);
    if (service) g_object_unref(service);
    g_clear_error(&error);
    return service != nullptr;
}

}  // namespace

std::unique_ptr<Secrets> Secrets::inMemory() {
    return std::make_unique<MemorySecrets>();
}

std::unique_ptr<Secrets> Secrets::ofDesktop(const std::string& application) {
    if (!hasService()) return inMemory();
    return std::make_unique<DesktopSecrets>(application);
}

}  // namespace kit
