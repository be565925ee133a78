#pragma once

#include "services/StorageState.h"
#include "services/cloud/Result.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace services {

// The cloud services around the game server, as the game sees them. Install one Cloud for the
// process; LocalCloud needs no network.

enum class DependencyStatus {
    Available,
    UnavailableDisabled,
    UnavailableInvalid,
    UnavailableMissing,
    UnavailablePermission,
    UnavailableUpdateRequired,
    UnavailableUpdating,
    UnavailableOther
};

// The user of the sign-in service, kept across restarts until SignOut. The id proves to the game
// server who the player is: never log it.
struct User {
    std::string userId;
    std::string email;
    std::string displayName;

    explicit operator bool() const { return !userId.empty(); }
};

// A provider's proof of who the player is, for the sign-in service.
struct Credential {
    enum class Kind { Google, Facebook, Apple };

    Kind kind = Kind::Google;
    std::string token;
    std::string nonce;
    std::string authorisationCode;
};

class Authentication {
public:
    // The service's error codes that callers react to.
    enum ErrorCode {
        DifferentCredentials = 6,
        AlreadyInUse = 10,
        WrongPassword = 12,
        UserNotFound = 14,
    };

    virtual ~Authentication() = default;
    virtual User CurrentUser() const = 0;
    // Whether a guest who signs out and in again is still the same user.
    virtual bool KnowsGuestsAgain() const = 0;
    virtual void SignInAnonymously(Completion<User> done) = 0;
    virtual void SignInWithEmailAndPassword(const std::string& email, const std::string& password,
                                            Completion<User> done) = 0;
    virtual void CreateUserWithEmailAndPassword(const std::string& email,
                                                const std::string& password,
                                                Completion<User> done) = 0;
    virtual void SignInWithCredential(const Credential& credential, Completion<User> done) = 0;
    virtual void LinkWithCredential(const Credential& credential, Completion<User> done) = 0;
    // Shows a web page of the provider, on devices without its SDK.
    virtual void SignInWithProvider(Credential::Kind provider, Completion<User> done) = 0;
    virtual void SignOut() = 0;
};

class Database {
public:
    // Written as a value, this becomes the server's current time.
    static constexpr std::string_view ServerTime = "{\".sv\": \"timestamp\"}";

    virtual ~Database() = default;
    virtual std::string NewKey(const std::string& path) = 0; // doesn't ask the service
    // Values are JSON; null removes what was there.
    virtual void Update(const std::string& path, const std::map<std::string, std::string>& children,
                        Completion<Done> done) = 0;
    virtual void Set(const std::string& path, const std::string& json) = 0;
    virtual void Remove(const std::string& path, Completion<Done> done) = 0;
    virtual void Read(const std::string& path,
                      Completion<std::map<std::string, std::string>> done) = 0;
};

class RemoteConfiguration {
public:
    enum class FetchStatus { Success, Failure, Pending };

    virtual ~RemoteConfiguration() = default;
    virtual void SetDefaults(const std::map<std::string, std::string>& values,
                             Completion<Done> done) = 0;
    virtual void Fetch(Completion<Done> done) = 0; // always from the service, never from a cache
    virtual FetchStatus LastFetchStatus() const = 0;
    virtual void Activate(Completion<Done> done) = 0;
    // The activated value, else the default, else empty; also before anything is ready.
    virtual std::string GetString(const std::string& key) const = 0;
};

class Messaging {
public:
    struct Message {
        std::string from, messageId;
        bool hasNotification = false;
        std::string title, body;
        std::map<std::string, std::string> data;
    };

    virtual ~Messaging() = default;
    virtual void Subscribe(const std::string& topic, Completion<Done> done) = 0;
    virtual void GetToken(Completion<std::string> done) = 0;

    engine::Event<const std::string&> TokenReceived;
    engine::Event<const Message&> MessageReceived;
};

class Analytics {
public:
    using Parameters = std::vector<std::pair<std::string, std::string>>;

    virtual ~Analytics() = default;
    // Events are dropped until the cloud is ready. Failures are logged, never returned.
    virtual void LogEvent(const std::string& name, const Parameters& parameters) = 0;
    virtual void SetUserId(const std::string& userId) = 0;
};

class Cloud {
public:
    virtual ~Cloud() = default;

    // The cloud in use: a LocalCloud in memory, unless another has been installed.
    static Cloud& Get();
    static void Install(std::unique_ptr<Cloud> cloud);

    virtual void CheckAndFixDependencies(Completion<DependencyStatus> done) = 0;

    virtual Authentication& authentication() = 0;
    virtual Database& database() = 0;
    virtual RemoteConfiguration& remoteConfiguration() = 0;
    virtual Messaging& messaging() = 0;
    virtual Analytics& analytics() = 0;

    // The state of what this device keeps of the player's account. Damage is reported once; what
    // can't be read or written is tried again.
    virtual StorageState OpenStorage() { return StorageState::Kept; }

    // Text that is attached to crash reports. Never fails.
    virtual void LogForCrashes(std::string_view text) = 0;
};

} // namespace services
