/*
 * Signs the player in with Apple, through the SDK where it is supported and otherwise through the
 * cloud service's web page. On the SDK's path, LoginSSO makes a nonce, LoggedIn checks the answer,
 * and UseCredential signs in or links. The web path needs no credential and gets the user straight
 * from the service. Failures found here are reported as CANCELED, whatever their cause; those
 * after UseCredential get their type from the base class.
 */
#include "startup/AppleProvider.h"

#include "services/signin/NonceGenerator.h"
#include "startup/AuthFlowTrace.h"

using services::NonceGenerator;
using services::Result;
using services::User;

void AppleProvider::LoginSSO(Callback authFlowCallback, OPERATION_TYPE operationType) {
    auto& kit = *services::SignInKits::Get().apple;
    if (!kit.isSupported()) {
        Track("sign_unsuported");
        TraceAuthFlow("Apple is not supported in the platform");
        return AppleWebSignIn(authFlowCallback, operationType);
    }
    Track("sign_in");
    // Apple gets only the SHA-256 hash of this nonce and puts it into the identity token. The
    // sign-in service gets the raw nonce and compares the two, so this same string must travel on
    // to UseCredential.
    const std::string nonce = NonceGenerator::GenerateRandomString(32);
    const auto loggedIn = [=, this](const Result<AppleCredential>& result) {
        LoggedIn(authFlowCallback, operationType, nonce, result);
    };
    kit.Login(NonceGenerator::GenerateSHA256NonceFromRawNonce(nonce), {this, loggedIn});
}

void AppleProvider::LoggedIn(const Callback& authFlowCallback, OPERATION_TYPE operationType,
                             const std::string& nonce, const Result<AppleCredential>& result) {
    if (!result.isOk()) {
        Track("sign_in_failed");
        TraceAuthFlow("Sign in with Apple failed " + result.error.message);
        return authFlowCallback(GenericAuthFlowResult::Failed(ERROR_TYPE::CANCELED));
    }
    Track("sign_in_succeed");
    const AppleCredential& credential = result.value;
    if (!credential.isAppleId) {
        const bool isLink = operationType == OPERATION_TYPE::Link;
        // UseCredential would track "login" but isn't reached here, so it is sent by hand:
        // "login_failed" then still follows a "login".
        if (!isLink) Track("login");
        Track(isLink ? "linkProv_failed" : "login_failed");
        TraceAuthFlow(isLink ? "Link provider with Apple on Firebase"
                             : "Sign in with Apple on Firebase");
        return authFlowCallback(GenericAuthFlowResult::Failed(ERROR_TYPE::CANCELED));
    }
    UseCredential(authFlowCallback, operationType,
                  {.kind = services::Credential::Kind::Apple,
                   .token = credential.identityToken,
                   .nonce = nonce,
                   .authorisationCode = credential.authorisationCode},
                  credential.email);
}

// The page only signs in: it never links.
void AppleProvider::AppleWebSignIn(const Callback& authFlowCallback, OPERATION_TYPE operationType) {
    Track("web_sign_in");
    // The capture by value copies the callback although it is a reference here, so the copy lives
    // until the page is done.
    const auto signedIn = [=, this](const Result<User>& result) {
        Track(result.isOk() ? "web_sign_in_succeed" : "web_sign_in_failed");
        if (!result.isOk() || operationType == OPERATION_TYPE::Link) {
            return authFlowCallback(GenericAuthFlowResult::Failed(ERROR_TYPE::CANCELED));
        }
        authFlowCallback({.UserFirebase = result.value});
    };
    services::Cloud::Get().authentication().SignInWithProvider(services::Credential::Kind::Apple,
                                                               {this, signedIn});
}
