#include "services/cloud/RestCloud.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/core/World.h"
#include "services/cloud/AccountFile.h"
#include "services/cloud/Web.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <array>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <random>
#include <thread>

namespace services {

using nlohmann::json;
// Not steady_clock, which may stop while the device sleeps: tokens expire all the same.
using Clock = std::chrono::system_clock;

namespace {

// The service names what is wrong: "EMAIL_NOT_FOUND", sometimes followed by an explanation.
std::optional<int> CodeOf(std::string_view problem) {
    static constexpr std::pair<std::string_view, int> Codes[] = {
        {"EMAIL_NOT_FOUND", Authentication::UserNotFound},
        {"INVALID_PASSWORD", Authentication::WrongPassword},
        {"INVALID_LOGIN_CREDENTIALS", Authentication::WrongPassword},
        {"EMAIL_EXISTS", Authentication::AlreadyInUse},
        {"FEDERATED_USER_ID_ALREADY_LINKED", Authentication::AlreadyInUse},
    };
    for (const auto& [name, code] : Codes) {
        if (problem.starts_with(name)) return code;
    }
    return std::nullopt;
}

Error Explain(const WebAnswer& answer) {
    if (answer.status == 0) return {{}, answer.error};
    const json body = json::parse(answer.body, nullptr, false);
    for (const char* place : {"/error/message", "/error"}) { // sign-in, database
        const json::json_pointer message(place);
        if (!body.is_object() || !body.contains(message) || !body[message].is_string()) continue;
        const std::string problem = body[message];
        return {CodeOf(problem), problem};
    }
    return {{}, "status " + std::to_string(answer.status)};
}

// Logs the reason for whoever has set up the cloud: the player reads only that he can't get in.
Error ExplainRefusal(const WebAnswer& answer) {
    Error error = Explain(answer);
    engine::LogError("sign-in service: " + error.message);
    return error;
}

bool IsForEver(std::string_view problem) {
    return std::ranges::any_of(
        std::array{"USER_NOT_FOUND", "TOKEN_EXPIRED", "INVALID_REFRESH_TOKEN"},
        [&](std::string_view end) { return problem.starts_with(end); });
}

} // namespace

// Knows who is signed in, and has a thread that sends the requests to the services, one after the
// other. The private fields belong to that thread, unless they say otherwise.
class RestCloud::Session {
public:
    explicit Session(Options theOptions)
        : options(std::move(theOptions)), _file(options.file, IsUser) {
        Load();
        BeginWork();
    }
    ~Session() {
        EndWork();
        if (_isLeaving) SignOut(); // the thread hadn't got to it yet
    }

    const Options options;

    // --- For the main thread ---
    User CurrentUser() const { return *_seenUser; }
    void Forget() {
        *_seenUser = {};
        _isLeaving = true;
    }
    StorageState OpenStorage() {
        if (_isUnstored.exchange(false) || _storage == StorageState::Full ||
            _storage == StorageState::Locked) {
            EndWork(); // Load changes what the thread uses
            Load();
            BeginWork();
        }
        return _storage == StorageState::Lost ? std::exchange(_storage, StorageState::Kept)
                                              : _storage;
    }

    // Runs `act` on the thread, then `done` with its result on the main thread.
    template<class T>
    void Do(std::function<Result<T>()> act, Completion<T> done) {
        // `done` belongs to the main thread: the session's thread only carries it back.
        auto kept = std::make_shared<Completion<T>>(std::move(done));
        auto task = [this, act = std::move(act), kept = std::move(kept),
                     &world = engine::World::Current()]() mutable {
            Result<T> result;
            try {
                result = act();
            } catch (const json::exception& damaged) {
                result = Result<T>::Failed({{}, damaged.what()});
            }
            world.Post([kept = std::move(kept), result = std::move(result), seen = _seenUser,
                        user = _user] {
                *seen = user;
                (*kept)(result);
            });
        };
        {
            const std::lock_guard lock(_mutex);
            _tasks.emplace_back(std::move(task));
        }
        _wake.notify_one();
    }

    // --- For the thread ---
    WebAnswer Ask(const WebRequest& request) const { return services::Ask(request, _ends); }

    // Asks the sign-in service. The user that it returns is signed in from then on.
    Result<User> SignIn(const std::string& call, json request) {
        request["returnSecureToken"] = true;
        const WebAnswer answer =
            Ask({.address = options.signInUrl + call + "?key=" + options.apiKey,
                 .body = request.dump()});
        if (!answer.isOk()) return Result<User>::Failed(ExplainRefusal(answer));
        const json body = json::parse(answer.body);
        if (body.value("needConfirmation", false)) {
            return Result<User>::Failed(
                {Authentication::DifferentCredentials, "signed up by another provider"});
        }
        // The whole answer is read before any of it is stored: half an answer signs nobody in.
        User user{body.at("localId"), body.value("email", ""), body.value("displayName", "")};
        const std::string idToken = body.at("idToken"), refreshToken = body.at("refreshToken");
        const std::string seconds = body.value("expiresIn", "3600");
        _user = std::move(user);
        // Fails if the account can't be stored: at the next start nobody would know the player.
        if (!Keep(idToken, refreshToken, seconds)) {
            _isUnstored = true;
            return Result<User>::Failed({{}, "the account can't be stored"});
        }
        return {.value = _user};
    }

    void SignOut() {
        _isLeaving = false;
        _user = {};
        _refreshToken.clear();
        _idToken.clear();
        _file.Remove();
    }

    // Sends a request as the signed-in user. After the clock was set back, an expired token still
    // looks valid, so a refused request is sent once more with a new token.
    WebAnswer AskAsUser(WebRequest request) {
        const std::string address = request.address + "?auth=";
        const auto ask = [&] {
            request.address = address + EscapeForWeb(_idToken);
            return Ask(request);
        };
        if (!_idToken.empty() && Clock::now() < _idTokenEnds) {
            WebAnswer answer = ask();
            if (answer.status != 401) return answer;
        }
        if (RenewIdToken().empty() && !_refreshToken.empty()) return {.error = "no token"};
        return ask();
    }

    // Fetches a new token, which proves who the player is. Empty: not signed in, or it failed.
    std::string RenewIdToken() {
        _idToken.clear();
        if (_refreshToken.empty()) return {};
        const WebAnswer answer =
            Ask({.address = options.tokenUrl + "?key=" + options.apiKey,
                 .body = "grant_type=refresh_token&refresh_token=" + EscapeForWeb(_refreshToken),
                 .type = "application/x-www-form-urlencoded"});
        if (answer.isOk()) {
            const json body = json::parse(answer.body);
            Keep(body.at("id_token"), body.at("refresh_token"), body.value("expires_in", "3600"));
        } else if (IsForEver(ExplainRefusal(answer).message)) {
            // The token is dead: the next sign-in begins anew. After other failures it is kept:
            // they may pass, and a guest has no other way back to his account.
            SignOut();
        }
        return _idToken;
    }

private:
    void BeginWork() {
        _ends = false;
        _thread = std::thread([this] { Work(); });
    }
    void EndWork() {
        {
            const std::lock_guard lock(_mutex);
            _ends = true;
        }
        _wake.notify_one();
        _thread.join();
    }
    void Work() {
        while (true) {
            std::function<void()> task;
            {
                std::unique_lock lock(_mutex);
                _wake.wait(lock, [this] { return _ends || !_tasks.empty(); });
                if (_ends) return;
                task = std::move(_tasks.front());
                _tasks.pop_front();
            }
            task();
        }
    }

    bool Keep(std::string idToken, std::string refreshToken, const std::string& seconds) {
        constexpr std::chrono::seconds Margin(60);
        _idToken = std::move(idToken);
        _refreshToken = std::move(refreshToken);
        _idTokenEnds =
            Clock::now() + std::chrono::seconds(engine::ParseInt(seconds).value_or(3600)) - Margin;
        _file.content = {{"userId", _user.userId},
                         {"email", _user.email},
                         {"displayName", _user.displayName},
                         {"refreshToken", _refreshToken}};
        return _file.Save();
    }

    static bool IsUser(const json& kept) {
        if (kept.empty()) return true; // nobody is signed in
        return std::ranges::all_of(
            std::array{"userId", "email", "displayName", "refreshToken"},
            [&](const char* key) { return kept.value(key, json()).is_string(); });
    }

    void Load() {
        _storage = _file.Open();
        if (_file.content.empty()) return;
        _refreshToken = _file.content["refreshToken"];
        _user = {_file.content["userId"], _file.content["email"], _file.content["displayName"]};
        *_seenUser = _user;
    }

    AccountFile _file;
    User _user;
    std::string _refreshToken, _idToken;
    Clock::time_point _idTokenEnds; // in the past: a new token is needed

    // These two are only for the main thread.
    const std::shared_ptr<User> _seenUser = std::make_shared<User>();
    StorageState _storage = StorageState::Kept;

    std::mutex _mutex;
    std::condition_variable _wake;
    std::deque<std::function<void()>> _tasks;
    std::atomic<bool> _isLeaving = false;  // signed out, but the thread doesn't know yet
    std::atomic<bool> _isUnstored = false; // the last sign-in isn't stored: OpenStorage tries again
    std::atomic<bool> _ends = false;
    std::thread _thread;
};

class RestCloud::RestAuthentication : public Authentication {
public:
    explicit RestAuthentication(Session& session) : _session(session) {}

    User CurrentUser() const override { return _session.CurrentUser(); }

    bool KnowsGuestsAgain() const override { return false; }
    void SignInAnonymously(Completion<User> done) override { SignIn("signUp", {}, done); }

    void SignInWithEmailAndPassword(const std::string& email, const std::string& password,
                                    Completion<User> done) override {
        SignIn("signInWithPassword", {{"email", email}, {"password", password}}, done);
    }

    void CreateUserWithEmailAndPassword(const std::string& email, const std::string& password,
                                        Completion<User> done) override {
        SignIn("signUp", {{"email", email}, {"password", password}}, done);
    }

    void SignInWithCredential(const Credential& credential, Completion<User> done) override {
        SignIn("signInWithIdp", Describe(credential), done);
    }

    void LinkWithCredential(const Credential& credential, Completion<User> done) override {
        const auto link = [&session = _session, request = Describe(credential)]() mutable {
            const std::string idToken = session.RenewIdToken();
            if (idToken.empty()) return Result<User>::Failed({{}, "nobody is signed in"});
            request["idToken"] = idToken;
            return session.SignIn("signInWithIdp", request);
        };
        _session.Do<User>(link, std::move(done));
    }

    // Cancelled at once: this device can't show a provider's page.
    void SignInWithProvider(Credential::Kind, Completion<User> done) override {
        _session.Do<User>([] { return Result<User>::Cancelled(); }, std::move(done));
    }

    void SignOut() override {
        _session.Forget();
        const auto signOut = [&session = _session]() -> Result<Done> {
            session.SignOut();
            return {};
        };
        _session.Do<Done>(signOut, {});
    }

private:
    void SignIn(const char* call, const json& request, const Completion<User>& done) {
        const auto signIn = [&session = _session, call,
                             request = request.is_null() ? json::object() : request] {
            return session.SignIn(call, request);
        };
        _session.Do<User>(signIn, done);
    }

    static json Describe(const Credential& credential) {
        static constexpr const char* Providers[] = {"google.com", "facebook.com", "apple.com"};
        const bool isFacebook = credential.kind == Credential::Kind::Facebook;
        std::string proof = (isFacebook ? "access_token=" : "id_token=") +
                            EscapeForWeb(credential.token) +
                            "&providerId=" + Providers[int(credential.kind)];
        if (!credential.nonce.empty()) proof += "&nonce=" + EscapeForWeb(credential.nonce);
        return {{"postBody", proof}, {"requestUri", "http://localhost"}};
    }

    Session& _session;
};

class RestCloud::RestDatabase : public Database {
public:
    explicit RestDatabase(Session& session) : _session(session) {}

    // New keys sort by time, like the service's own.
    std::string NewKey(const std::string&) override {
        static constexpr std::string_view Letters =
            "-0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ_abcdefghijklmnopqrstuvwxyz";
        auto time = std::uint64_t(engine::World::Current().UtcNow() * 1000);
        std::string key(20, ' ');
        for (int i = 7; i >= 0; --i, time /= 64) {
            key[std::size_t(i)] = Letters[time % 64];
        }
        // Must not be guessable: the game server accepts such a key as proof of a login
        // (GenerateUserHash).
        std::random_device random;
        for (std::size_t i = 8; i < key.size(); ++i) {
            key[i] = Letters[random() % 64];
        }
        return key;
    }

    void Update(const std::string& path, const std::map<std::string, std::string>& children,
                Completion<Done> done) override {
        std::string body;
        for (const auto& [key, value] : children) {
            body += (body.empty() ? "{" : ",") + json(key).dump() + ":" + value;
        }
        Write("PATCH", path, body + "}", std::move(done));
    }
    void Set(const std::string& path, const std::string& text) override {
        Write("PUT", path, text, {});
    }
    void Remove(const std::string& path, Completion<Done> done) override {
        Write("DELETE", path, "", std::move(done));
    }

    void Read(const std::string& path,
              Completion<std::map<std::string, std::string>> done) override {
        using Children = std::map<std::string, std::string>;
        const auto read = [this, path]() -> Result<Children> {
            const WebAnswer answer =
                _session.AskAsUser({.method = "GET", .address = AddressOf(path)});
            if (!answer.isOk()) return Result<Children>::Failed(Explain(answer));
            Children children;
            constexpr int Deepest = 100; // `dump` calls itself for each level
            const json whole = json::parse(
                answer.body, [](int depth, auto, const json&) { return depth < Deepest; });
            for (const auto& [key, value] : whole.items()) {
                children[key] = value.dump();
            }
            return {.value = std::move(children)};
        };
        _session.Do<Children>(read, std::move(done));
    }

private:
    void Write(const char* method, const std::string& path, std::string body,
               Completion<Done> done) {
        const auto write = [this, method, path, body = std::move(body)]() -> Result<Done> {
            const WebAnswer answer =
                _session.AskAsUser({.method = method, .address = AddressOf(path), .body = body});
            if (answer.isOk()) return {};
            const Error error = Explain(answer);
            // Leaves out the last part of the path: it may be a key that proves a login.
            engine::LogError("database: " + path.substr(0, path.rfind('/')) + ": " + error.message);
            return Result<Done>::Failed(error);
        };
        _session.Do<Done>(write, std::move(done));
    }

    std::string AddressOf(const std::string& path) const {
        std::string address = _session.options.databaseUrl;
        while (address.ends_with('/'))
            address.pop_back();
        for (std::string_view part : engine::Split(path, '/')) {
            if (!part.empty()) address += "/" + EscapeForWeb(part);
        }
        return address + ".json";
    }

    Session& _session;
};

RestCloud::RestCloud(Options options)
    : _session(std::make_unique<Session>(std::move(options))),
      _authentication(std::make_unique<RestAuthentication>(*_session)),
      _database(std::make_unique<RestDatabase>(*_session)) {}

RestCloud::~RestCloud() {
    _session.reset(); // first: its thread may still use the other members
}

StorageState RestCloud::OpenStorage() {
    return _session->OpenStorage();
}
Authentication& RestCloud::authentication() {
    return *_authentication;
}
Database& RestCloud::database() {
    return *_database;
}

} // namespace services
