#include "services/signin/SignInKits.h"

#include "engine/core/ContentPath.h"
#include "engine/core/World.h"
#include "services/analytics/EventFile.h"

#include <fstream>
#include <iterator>

namespace services {

namespace {

template<class T>
void Later(Completion<T> done, Result<T> result) {
    // The posted function owns both values, so it needs nothing from the caller's stack.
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

using Answers = std::map<std::string, std::string>;

// What the stand-in for Facebook's SDK answers about its one account.
Answers AnswerTo(const std::string& path) {
    // The whole path must match: other fields or another order of them get the empty answer.
    if (path == "/me?fields=first_name") return {{"first_name", "Mira"}};
    if (path == "/me/friends") return {{"data", R"([{"name":"Leo"},{"name":"Ana"}])"}};
    // Only the start is compared, so paths with further parameters match too. A file that can't be
    // opened gives an empty picture, not an error.
    if (path.starts_with("/me/picture")) {
        std::ifstream file(engine::ContentPath("textures/patterns/Pattern_1.png"),
                           std::ios::binary);
        return {{"picture", {std::istreambuf_iterator<char>(file), {}}}};
    }
    return {};
}

struct LocalFacebook : FacebookLogin {
    bool initialized = false;
    std::string token;

    bool isInitialized() const override { return initialized; }
    void Initialize(Completion<Done> done) override {
        // Set before the completion runs, and every repeated call still gets its own completion.
        initialized = true;
        Later(std::move(done), Result<Done>());
    }
    void ActivateApp() override { LogAppEvent("activateApp", {}); }
    void LogAppEvent(const std::string& event, const EventParameters& parameters) override {
        EventFile::Write("FACEBOOK", event, parameters);
    }
    void LogIn(const std::vector<std::string>&, Completion<bool> done) override {
        // The token is set first, so isLoggedIn is already true when the completion runs.
        token = "this machine's account";
        Later(std::move(done), Result<bool>{.value = true});
    }
    std::string CurrentAccessToken() const override { return token; }
    void GraphGet(const std::string& path, Completion<Answers> done) override {
        Later(std::move(done), Result<Answers>{.value = AnswerTo(path)});
    }
    void Share(const Link& link, Completion<std::string> done) override {
        Later(std::move(done), Result<std::string>{.value = link.address});
    }
    void LogOut() override { token.clear(); }
};

struct NoApple : AppleSignIn {
    bool isSupported() const override { return false; }
    void Login(const std::string&, Completion<AppleCredential> done) override {
        Later(std::move(done), Result<AppleCredential>::Cancelled());
    }
};

} // namespace

SignInKits& SignInKits::Get() {
    // Created at the first call. Replacing a member changes the kit for everyone who calls Get
    // afterwards.
    static SignInKits kits{std::make_unique<LocalGoogle>(), std::make_unique<LocalFacebook>(),
                           std::make_unique<NoApple>()};
    return kits;
}

} // namespace services
