#pragma once

#include "services/analytics/EventParameters.h"
#include "services/cloud/Result.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace services {

// The sign-in SDKs of the phones. Each returns a credential for the cloud's sign-in service.

class GoogleSignIn {
public:
    struct Options {
        std::string webClientId;
        bool requestEmail = true, requestIdToken = true, gameSignIn = false;
    };
    struct Account {
        std::string idToken, email, displayName;
    };

    virtual ~GoogleSignIn() = default;
    virtual void Configure(const Options& options) = 0;
    virtual void SignIn(Completion<Account> done) = 0;
    virtual void SignOut() = 0;
};

class FacebookLogin {
public:
    virtual ~FacebookLogin() = default;
    virtual bool isInitialized() const = 0;
    // May be called again while the first call is still running: every completion is called.
    virtual void Initialize(Completion<Done> done) = 0;
    virtual void ActivateApp() = 0;
    virtual void LogAppEvent(const std::string& event, const EventParameters& parameters) = 0;
    virtual void LogIn(const std::vector<std::string>& permissions, Completion<bool> done) = 0;
    virtual std::string CurrentAccessToken() const = 0; // empty: nobody is logged in
    bool isLoggedIn() const { return !CurrentAccessToken().empty(); }
    // Pictures come as the bytes of a file, under "picture".
    virtual void GraphGet(const std::string& path,
                          Completion<std::map<std::string, std::string>> done) = 0;
    struct Link {
        std::string address, title, description;
    };
    virtual void Share(const Link& link, Completion<std::string> done) = 0;
    virtual void LogOut() = 0;

    std::string graphVersion = "v13.0";
    engine::Event<bool> GameShown; // false: a page of the SDK covers the game
};

class AppleSignIn {
public:
    struct AppleCredential {
        bool isAppleId = true;
        std::string identityToken, authorisationCode, email;
    };

    virtual ~AppleSignIn() = default;
    virtual bool isSupported() const = 0;
    // `hashedNonce` goes to the provider, the nonce itself to the cloud's sign-in service.
    virtual void Login(const std::string& hashedNonce, Completion<AppleCredential> done) = 0;
};

// The SDKs of this device. A computer has stand-ins: Google's and Facebook's know one account each,
// which LocalCloud accepts, and Apple's leaves the sign-in to the cloud's page. A real cloud
// accepts neither account: whoever installs one removes the stand-ins. Tests install their own.
struct SignInKits {
    std::unique_ptr<GoogleSignIn> google;
    std::unique_ptr<FacebookLogin> facebook;
    std::unique_ptr<AppleSignIn> apple;

    static SignInKits& Get();
};

} // namespace services
