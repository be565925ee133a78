#include "services/signin/SignInKits.h"

#include "engine/core/World.h"
#include "services/analytics/EventFile.h"

namespace services {

namespace {

template<class T>
void Later(Completion<T> done, Result<T> result) {
    engine::World::Current().Post(
        [done = std::move(done), result = std::move(result)] { done(result); });
}

struct LocalGoogle : GoogleSignIn {
    void Configure(const Options&) override {}
    void SignIn(Completion<Account> done) override {
        Later(std::move(done), Result<Account>{.value = {.idToken = "this machine's account"}});
    }
    void SignOut() override {}
};

struct LocalFacebook : FacebookLogin {
    bool initialized = false;

    bool isInitialized() const override { return initialized; }
    void Initialize(Completion<Done> done) override {
        initialized = true;
        Later(std::move(done), Result<Done>());
    }
    void ActivateApp() override { LogAppEvent("activateApp", {}); }
    void LogAppEvent(const std::string& event, const EventParameters& parameters) override {
        EventFile::Write("FACEBOOK", event, parameters);
    }
    void LogIn(const std::vector<std::string>&, Completion<bool> done) override {
        Later(std::move(done), Result<bool>{.value = true});
    }
    std::string CurrentAccessToken() const override { return "this machine's account"; }
    void GraphGet(const std::string&,
                  Completion<std::map<std::string, std::string>> done) override {
        Later(std::move(done), Result<std::map<std::string, std::string>>());
    }
    void LogOut() override {}
};

struct NoApple : AppleSignIn {
    bool isSupported() const override { return false; }
    void Login(const std::string&, Completion<AppleCredential> done) override {
        Later(std::move(done), Result<AppleCredential>::Cancelled());
    }
};

} // namespace

SignInKits& SignInKits::Get() {
    static SignInKits kits{std::make_unique<LocalGoogle>(), std::make_unique<LocalFacebook>(),
                           std::make_unique<NoApple>()};
    return kits;
}

} // namespace services
