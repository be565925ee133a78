/*
 * Plays the cloud services inside the process. Accounts, database, configuration, messaging and
 * analytics are thin classes over one shared Data. Each call that has a completion goes through
 * Data::Complete, which does the work at once and posts the answer to the world. Accounts and
 * database are one JSON document, stored by an AccountFile; configuration and crash text stay in
 * memory. FailNext, CancelNext and HangNext leave a mishap under a call's name, and the next call
 * of that name uses it up.
 */
#include "services/cloud/LocalCloud.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/core/World.h"
#include "services/Digest.h"
#include "services/analytics/EventFile.h"
#include "services/cloud/AccountFile.h"

#include <nlohmann/json.hpp>
#include <openssl/evp.h>

#include <algorithm>
#include <array>
#include <random>

namespace services {

using nlohmann::json;

static std::string NewId(std::size_t length) {
    static constexpr std::string_view Letters =
        "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";
    std::random_device random; // ids are secrets here
    // Both bounds are inclusive, so the upper one is 61, the index of the last of the 62 letters.
    std::uniform_int_distribution<std::size_t> letter(0, Letters.size() - 1);
    std::string id(length, ' ');
    for (char& each : id) {
        each = Letters[letter(random)];
    }
    return id;
}

// Whether the file is sound. The current user and the guest must be among its users: otherwise they
// would start anew.
static bool AreAccounts(const json& stored) {
    // Null passes as well: a document in which nobody has signed up yet has no "users", and one
    // without data has no "database".
    const auto isList = [](const json& list) { return list.is_object() || list.is_null(); };
    const json users = stored.value("users", json());
    if (!isList(users) || !isList(stored.value("database", json()))) return false;
    for (const json& user : users) {
        if (!user.is_object()) return false;
        // The code below reads these with value(key, ""), which throws when the key holds
        // something other than text. Such a file is refused here, as a whole, and the copy gets
        // its turn.
        for (const char* key : {"email", "displayName", "credential", "salt", "password"}) {
            if (user.contains(key) && !user[key].is_string()) return false;
        }
    }
    return std::ranges::all_of(std::array{"current", "guest"}, [&](const char* key) {
        const json named = stored.value(key, json());
        // With "current" set to "A" and no "A" among the users, the file counts as damaged. A
        // missing name is fine: nobody is signed in, or no guest has signed out.
        return named.is_null() || (named.is_string() && users.contains(named.get<std::string>()));
    });
}

struct LocalCloud::Data {
    // Fail and Cancel answer with that result; Hang never answers. In all three cases the work
    // itself is not done.
    enum class Mishap { Fail, Cancel, Hang };

    explicit Data(std::filesystem::path path) : file(std::move(path), AreAccounts) {}

    AccountFile file;
    // Refers to the file's own content, so whatever is changed here is what Save writes.
    // AccountFile assigns to that object and never replaces it, which keeps the reference valid.
    json& stored = file.content; // "users", "current", "guest", "database"
    // By the name of the call, with one mishap for each name: a later one replaces an earlier one.
    // The transparent comparison lets Complete search with a string_view.
    std::map<std::string, std::pair<Mishap, Error>, std::less<>> mishaps;
    DependencyStatus dependencies = DependencyStatus::Available;
    std::map<std::string, std::string> defaults, fetched, activated, remote;
    RemoteConfiguration::FetchStatus fetchStatus = RemoteConfiguration::FetchStatus::Pending;
    std::vector<std::pair<std::string, Analytics::Parameters>> events;
    std::string crashLog;

    // Ends a call in the next frame, or as a test has asked.
    template<class T>
    void Complete(std::string_view call, Completion<T> done,
                  const std::function<Result<T>()>& act) {
        Result<T> result;
        if (const auto found = mishaps.find(call); found != mishaps.end()) {
            // Copied, because the next line destroys the entry. It is erased before the kind is
            // looked at, so even a hanging call uses up its mishap.
            const auto [kind, error] = found->second;
            mishaps.erase(found);
            if (kind == Mishap::Hang) return;
            result = kind == Mishap::Cancel ? Result<T>::Cancelled() : Result<T>::Failed(error);
        } else {
            try {
                // Runs before Complete returns. That is why the callers' lambdas may capture their
                // arguments by reference; put off until the posted step, they would read dead
                // references.
                result = act();
            } catch (const json::exception& damaged) {
                // A stored value of an unexpected type makes this one call fail, rather than
                // throwing into the caller.
                result = Result<T>::Failed({{}, damaged.what()});
            }
        }
        // Only the answer waits. The change has been made by now, so CurrentUser already gives the
        // new user before done is called.
        engine::World::Current().Post(
            [done = std::move(done), result = std::move(result)] { done(result); });
    }

    // Adds a null "users" when there is none. Searching or looping over null finds nothing, and
    // the first user turns it into an object.
    json& users() { return stored["users"]; }

    User Current() const {
        const std::string id = stored.value("current", "");
        // Checked first, since operator[] would add a missing user to the document just by asking
        // for him.
        if (id.empty() || !stored.contains("users") || !stored["users"].contains(id)) return {};
        const json& user = stored["users"][id];
        return {id, user.value("email", ""), user.value("displayName", "")};
    }

    bool IsGuest(const std::string& id) {
        const auto user = users().find(id);
        // A guest is a user with neither a credential nor an email. Linking a credential therefore
        // ends his being a guest, with no flag to update. An empty or unknown id is no guest.
        return user != users().end() && !user->contains("credential") && !user->contains("email");
    }

    Result<User> SignIn(const std::string& id) {
        stored["current"] = id;
        // Fails if the user can't be stored: at the next start nobody would know him.
        if (!file.Save()) return Result<User>::Failed({{}, "the account can't be stored"});
        return {.value = Current()};
    }

    Result<User> AddUser(json user) {
        const std::string id = NewId(28);
        // Stored before SignIn, whose single Save then writes the new user and "current" together.
        users()[id] = std::move(user);
        return SignIn(id);
    }

    std::string FindUser(const char* key, const std::string& value) {
        for (const auto& [id, user] : users().items()) {
            if (user.value(key, "") == value) return id;
        }
        return {};
    }

    // A user may have linked several credentials: each of them finds him.
    std::string FindUserWith(const std::string& credential) {
        for (const auto& [id, user] : users().items()) {
            // Whole names are compared: "0:ab" must not be found within "0:abc". Names hold
            // digits, a colon and hexadecimal, never a space, so the space can part them.
            const std::string own = user.value("credential", "");
            if (std::ranges::count(engine::Split(own, ' '), credential) > 0) return id;
        }
        return {};
    }

    Result<User> SignInWith(const std::string& credential) {
        const std::string id = FindUserWith(credential);
        // An unknown credential makes a new user, so signing up and signing in are the same call;
        // the second time, the same credential finds that user.
        return id.empty() ? AddUser({{"credential", credential}}) : SignIn(id);
    }
};

namespace {

using Data = LocalCloud::Data;

// Works on "users", where each id leads to an object that may hold an email with salt and
// password, a list of credentials, or nothing at all for a guest.
class LocalAuthentication : public Authentication {
public:
    explicit LocalAuthentication(std::shared_ptr<Data> data) : _data(std::move(data)) {}

    User CurrentUser() const override { return _data->Current(); }

    // True because SignOut notes the guest's id, which SignInAnonymously looks up.
    bool KnowsGuestsAgain() const override { return true; }
    void SignInAnonymously(Completion<User> done) override {
        _data->Complete<User>("SignInAnonymously", std::move(done), [&] {
            const std::string guest = _data->stored.value("guest", "");
            // The noted guest may have linked a credential since, and is then no guest any more: a
            // new one is made, as when none was noted.
            return _data->IsGuest(guest) ? _data->SignIn(guest) : _data->AddUser(json::object());
        });
    }

    // Passwords are kept as salted hashes: the file may travel with a backup.
    void SignInWithEmailAndPassword(const std::string& email, const std::string& password,
                                    Completion<User> done) override {
        _data->Complete<User>("SignInWithEmailAndPassword", std::move(done), [&]() -> Result<User> {
            const std::string id = _data->FindUser("email", email);
            if (id.empty()) return Result<User>::Failed({UserNotFound, "no such user"});
            const json& user = _data->users()[id];
            if (!user.contains("password")) {
                return Result<User>::Failed(
                    {DifferentCredentials, "signed up by another provider"});
            }
            // The password can't be read back, so the given one is hashed with this user's salt
            // and the results are compared.
            if (user["password"] != Hash(user.value("salt", ""), password)) {
                return Result<User>::Failed({WrongPassword, "wrong password"});
            }
            return _data->SignIn(id);
        });
    }

    void CreateUserWithEmailAndPassword(const std::string& email, const std::string& password,
                                        Completion<User> done) override {
        _data->Complete<User>(
            "CreateUserWithEmailAndPassword", std::move(done), [&]() -> Result<User> {
                if (!_data->FindUser("email", email).empty()) {
                    return Result<User>::Failed({AlreadyInUse, "the address is already in use"});
                }
                // Each user has his own salt, so two users with the same password have different
                // hashes.
                const std::string salt = NewId(16);
                return _data->AddUser(
                    {{"email", email}, {"salt", salt}, {"password", Hash(salt, password)}});
            });
    }

    void SignInWithCredential(const Credential& credential, Completion<User> done) override {
        _data->Complete<User>("SignInWithCredential", std::move(done),
                              [&] { return _data->SignInWith(Name(credential)); });
    }

    void LinkWithCredential(const Credential& credential, Completion<User> done) override {
        _data->Complete<User>("LinkWithCredential", std::move(done), [&]() -> Result<User> {
            const User user = CurrentUser();
            if (!user) return Result<User>::Failed({{}, "nobody is signed in"});
            // Three cases follow: the credential is his already and nothing changes, it is another
            // user's and the call fails, or it is nobody's and is added.
            const std::string owner = _data->FindUserWith(Name(credential));
            // Linked before: the game server may not have heard of it.
            if (owner == user.userId) return {.value = user};
            if (!owner.empty()) {
                return Result<User>::Failed({AlreadyInUse, "the credential is already in use"});
            }
            json& own = _data->users()[user.userId]["credential"];
            // Adds to the list that FindUserWith splits: "0:ab" linked with "2:cd" becomes "0:ab
            // 2:cd". The first one has no space before it.
            own = (own.is_null() ? "" : own.get<std::string>() + " ") + Name(credential);
            // He is signed in already; this is for its Save and for the result.
            return _data->SignIn(user.userId);
        });
    }

    void SignInWithProvider(Credential::Kind provider, Completion<User> done) override {
        _data->Complete<User>("SignInWithProvider", std::move(done), [&] {
            // The token is fixed, so each provider has one user here, and signing in through it
            // again finds him.
            return _data->SignInWith(Name({.kind = provider, .token = "page"}));
        });
    }

    void SignOut() override {
        const std::string id = _data->stored.value("current", "");
        // Must come before "current" is erased. Only guests are noted: other users can return with
        // their email or credential.
        if (_data->IsGuest(id)) _data->stored["guest"] = id;
        _data->stored.erase("current");
        _data->file.Save();
    }

private:
    static std::string Name(const Credential& credential) {
        // No salt, since the same token must give the same name each time to be found. The number
        // of the kind is stored too: another order of the values in Kind would part users from
        // their credentials.
        return std::to_string(static_cast<int>(credential.kind)) + ":" + Hash("", credential.token);
    }
    static std::string Hash(const std::string& salt, const std::string& secret);

    std::shared_ptr<Data> _data;
};

std::string LocalAuthentication::Hash(const std::string& salt, const std::string& secret) {
    std::array<unsigned char, 32> digest;
    // The iteration count, the digest and the length all shape the stored hashes. If one of them
    // changes, existing passwords and credentials no longer match.
    PKCS5_PBKDF2_HMAC(secret.data(), static_cast<int>(secret.size()),
                      reinterpret_cast<const unsigned char*>(salt.data()),
                      static_cast<int>(salt.size()), 100000, EVP_sha256(),
                      static_cast<int>(digest.size()), digest.data());
    return Hex(digest);
}

// A tree of JSON under "database", addressed by paths with slashes. Changes go through Change,
// which saves after each call, and Put, which writes or removes one value.
class LocalDatabase : public Database {
public:
    explicit LocalDatabase(std::shared_ptr<Data> data) : _data(std::move(data)) {}

    std::string NewKey(const std::string&) override { return "-" + NewId(19); }

    void Update(const std::string& path, const std::map<std::string, std::string>& children,
                Completion<Done> done) override {
        // All the children are put before the one Save. Children that aren't named keep their
        // values.
        Change("Update", std::move(done), [&] {
            for (const auto& [key, value] : children) {
                Put(path + "/" + key, value == ServerTime ? Now() : value);
            }
        });
    }

    void Set(const std::string& path, const std::string& text) override {
        Change("Set", {}, [&] { Put(path, text); });
    }

    void Remove(const std::string& path, Completion<Done> done) override {
        // Goes the way of a written null, so removing has one implementation.
        Change("Remove", std::move(done), [&] { Put(path, "null"); });
    }

    void Read(const std::string& path,
              Completion<std::map<std::string, std::string>> done) override {
        using Children = std::map<std::string, std::string>;
        _data->Complete<Children>("Read", std::move(done), [&]() -> Result<Children> {
            Children children;
            const json& database = _data->stored["database"];
            const json::json_pointer at = Pointer(path);
            // A path with nothing there is no failure: the result is an empty map.
            if (!database.contains(at)) return {};
            for (const auto& [key, value] : database[at].items()) {
                // Values go out as JSON, as they came in: the text Ann is returned with its
                // quotes.
                children[key] = value.dump();
            }
            return {.value = std::move(children)};
        });
    }

private:
    void Change(std::string_view call, Completion<Done> done, const std::function<void()>& change) {
        _data->Complete<Done>(call, std::move(done), [&]() -> Result<Done> {
            change();
            // A failed write doesn't fail the call. AccountFile remembers the state, and
            // OpenStorage tries again.
            _data->file.Save();
            return {};
        });
    }

    void Put(const std::string& path, const std::string& text) {
        json value = json::parse(text, nullptr, false);
        // Text that can't be parsed leaves the old value in place, and the other children of an
        // Update are still written.
        if (value.is_discarded()) return engine::LogError("database: " + path + ": not JSON");
        if (value.is_null()) {
            json& database = _data->stored["database"];
            const json::json_pointer gone = Pointer(path);
            // The check keeps the lookup from creating parents for a child that isn't there. A
            // parent that loses its last child stays, as an empty object.
            if (database.contains(gone)) database[gone.parent_pointer()].erase(gone.back());
            return;
        }
        // Step by step: a json_pointer would take a child called "0" for the beginning of an array.
        json* at = &_data->stored["database"];
        for (std::string_view part : engine::Split(path, '/')) {
            // Creates what is missing on the way: "a/0/b" in an empty database gives
            // {"a":{"0":{"b":...}}}. Empty parts are skipped, so "/a//b" and "a/b" are the same
            // place.
            if (!part.empty()) at = &(*at)[std::string(part)];
        }
        *at = std::move(value);
    }
    static std::string Now() {
        // 1.5 gives "1500": a whole number as text, which Put parses like any other JSON. It needs
        // long long, as the present time in milliseconds exceeds 32 bits.
        return std::to_string(static_cast<long long>(engine::World::Current().UtcNow() * 1000));
    }
    static json::json_pointer Pointer(const std::string& path) {
        json::json_pointer pointer;
        for (std::string_view part : engine::Split(path, '/')) {
            if (!part.empty()) pointer.push_back(std::string(part));
        }
        return pointer;
    }

    std::shared_ptr<Data> _data;
};

// A value passes through three maps before the game sees it: SetRemoteValue fills remote, Fetch
// copies that to fetched, and Activate copies fetched to activated, which GetString reads.
class LocalConfiguration : public RemoteConfiguration {
public:
    explicit LocalConfiguration(std::shared_ptr<Data> data) : _data(std::move(data)) {}

    void SetDefaults(const std::map<std::string, std::string>& values,
                     Completion<Done> done) override {
        _data->Complete<Done>("SetDefaults", std::move(done), [&]() -> Result<Done> {
            _data->defaults = values;
            return {};
        });
    }
    void Fetch(Completion<Done> done) override {
        // Set beforehand, because a mishap skips the lambda below: a fetch that fails, is
        // cancelled or hangs leaves Failure behind.
        _data->fetchStatus = FetchStatus::Failure;
        _data->Complete<Done>("Fetch", std::move(done), [&]() -> Result<Done> {
            _data->fetched = _data->remote;
            _data->fetchStatus = FetchStatus::Success;
            return {};
        });
    }
    FetchStatus LastFetchStatus() const override { return _data->fetchStatus; }
    void Activate(Completion<Done> done) override {
        _data->Complete<Done>("Activate", std::move(done), [&]() -> Result<Done> {
            // Replaces the whole map, so keys that are gone from the service fall back to their
            // defaults.
            _data->activated = _data->fetched;
            return {};
        });
    }
    std::string GetString(const std::string& key) const override {
        // The order decides: an activated value wins over the default, even when it is empty.
        for (const auto* values : {&_data->activated, &_data->defaults}) {
            if (const auto found = values->find(key); found != values->end()) return found->second;
        }
        return {};
    }

private:
    std::shared_ptr<Data> _data;
};

class LocalMessaging : public Messaging {
public:
    explicit LocalMessaging(std::shared_ptr<Data> data) : _data(std::move(data)) {}

    void Subscribe(const std::string&, Completion<Done> done) override {
        _data->Complete<Done>("Subscribe", std::move(done), []() -> Result<Done> { return {}; });
    }
    void GetToken(Completion<std::string> done) override {
        // A new token for each call; none is remembered, and TokenReceived isn't raised.
        _data->Complete<std::string>("GetToken", std::move(done),
                                     []() -> Result<std::string> { return {.value = NewId(22)}; });
    }

private:
    std::shared_ptr<Data> _data;
};

class LocalAnalytics : public Analytics {
public:
    explicit LocalAnalytics(std::shared_ptr<Data> data) : _data(std::move(data)) {}

    void LogEvent(const std::string& name, const Parameters& parameters) override {
        constexpr std::size_t Kept = 1000;
        auto& events = _data->events;
        // Trims from 2000 events to the last 1000, then adds the new one. Waiting for twice the
        // number means moving the events once in a thousand calls, not at each.
        if (events.size() >= 2 * Kept) events.erase(events.begin(), events.end() - Kept);
        events.emplace_back(name, parameters);
        // Built from iterators because the pairs differ in type: here each value is text, there a
        // variant that can hold text.
        EventFile::Write("FIREBASE", name, {parameters.begin(), parameters.end()});
    }
    void SetUserId(const std::string&) override {}

private:
    std::shared_ptr<Data> _data;
};

} // namespace

// The accessors of LocalCloud return references into this object, so they are valid as long as the
// LocalCloud lives.
struct LocalCloud::Services {
    explicit Services(const std::shared_ptr<Data>& data)
        : authentication(data), database(data), configuration(data), messaging(data),
          analytics(data) {}

    LocalAuthentication authentication;
    LocalDatabase database;
    LocalConfiguration configuration;
    LocalMessaging messaging;
    LocalAnalytics analytics;
};

// Services copies the pointer, so the class must declare _data before _services: members are
// initialised in the order of declaration.
LocalCloud::LocalCloud(std::filesystem::path file)
    : _data(std::make_shared<Data>(std::move(file))), _services(std::make_unique<Services>(_data)) {
}

// Defined here, where Services is a complete type, as the unique_ptr needs to delete it.
LocalCloud::~LocalCloud() = default;

void LocalCloud::CheckAndFixDependencies(Completion<DependencyStatus> done) {
    _data->Complete<DependencyStatus>(
        "CheckAndFixDependencies", std::move(done),
        [&]() -> Result<DependencyStatus> { return {.value = _data->dependencies}; });
}

Authentication& LocalCloud::authentication() {
    return _services->authentication;
}
Database& LocalCloud::database() {
    return _services->database;
}
RemoteConfiguration& LocalCloud::remoteConfiguration() {
    return _services->configuration;
}
Messaging& LocalCloud::messaging() {
    return _services->messaging;
}
Analytics& LocalCloud::analytics() {
    return _services->analytics;
}
StorageState LocalCloud::OpenStorage() {
    return _data->file.Open();
}

void LocalCloud::LogForCrashes(std::string_view text) {
    constexpr std::size_t Kept = 64 * 1024;
    std::string& log = _data->crashLog;
    log.append(text).append("\n");
    // Beyond 128 KiB only the last 64 KiB stay. The cut is made by length, so the first line left
    // may be a partial one.
    if (log.size() > 2 * Kept) log.erase(0, log.size() - Kept);
}

void LocalCloud::FailNext(std::string_view call, Error error) {
    // The name must be the one that the method passes to Complete, such as "Fetch". Any other name
    // waits without effect.
    _data->mishaps[std::string(call)] = {Data::Mishap::Fail, std::move(error)};
}
void LocalCloud::CancelNext(std::string_view call) {
    _data->mishaps[std::string(call)] = {Data::Mishap::Cancel, {}};
}
void LocalCloud::HangNext(std::string_view call) {
    _data->mishaps[std::string(call)] = {Data::Mishap::Hang, {}};
}
void LocalCloud::SetDependencyStatus(DependencyStatus status) {
    _data->dependencies = status;
}
void LocalCloud::SetRemoteValue(const std::string& key, const std::string& value) {
    // Seen by GetString only after a Fetch and then an Activate.
    _data->remote[key] = value;
}
const std::vector<std::pair<std::string, Analytics::Parameters>>& LocalCloud::loggedEvents() const {
    return _data->events;
}
const std::string& LocalCloud::crashLog() const {
    return _data->crashLog;
}

static std::unique_ptr<Cloud>& InstalledCloud() {
    static std::unique_ptr<Cloud> cloud;
    return cloud;
}

Cloud& Cloud::Get() {
    if (!InstalledCloud()) InstalledCloud() = std::make_unique<LocalCloud>();
    return *InstalledCloud();
}

void Cloud::Install(std::unique_ptr<Cloud> cloud) {
    // Destroys the former cloud, and with it the services that callers may still refer to. After
    // null, the next Get makes a new LocalCloud, which knows nothing of the former one's data.
    InstalledCloud() = std::move(cloud);
}

} // namespace services
