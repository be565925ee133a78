/*
 * Hands a provider's credential to the cloud's sign-in service and turns the answer into a
 * GenericAuthFlowResult. UseCredential chooses between signing in and linking. Either path tracks
 * its start, calls the service, and comes back through SignedIn or Linked, which track and trace
 * the outcome and call the caller's callback last.
 */
#include "startup/AbstractCredentialProvider.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "startup/AuthFlowTrace.h"

using services::Authentication;
using services::Credential;
using services::Result;
using services::User;

static Authentication& SignInService() {
    return services::Cloud::Get().authentication();
}

// The provider's part comes from TypeProvider in lower case, not from _name: for
// ProviderType::APPLE, "login" becomes "custom_sso_apple_login".
void AbstractCredentialProvider::Track(std::string_view event) const {
    Qelm_AnalyticsManager::Instance().CustomEvent(
        "custom_sso_" + ProviderTypeToString(TypeProvider()) + "_" + std::string(event));
}

void AbstractCredentialProvider::UseCredential(const Callback& authFlowCallback,
                                               OPERATION_TYPE operationType,
                                               const Credential& credential,
                                               const std::string& email) {
    // Only Link is singled out, so Register signs in just as Login does. The email goes along only
    // when linking; signing in drops it.
    if (operationType == OPERATION_TYPE::Link) {
        return LinkProvider(authFlowCallback, credential, email);
    }
    SignInWithFirebase(authFlowCallback, credential);
}

// --- Signing in ---

void AbstractCredentialProvider::SignInWithFirebase(const Callback& authFlowCallback,
                                                    const Credential& credential) {
    Track("login");
    // Copies the callback into the lambda: the parameter is a reference, which may be gone when
    // the service answers.
    const auto signedIn = [this, authFlowCallback](const Result<User>& result) {
        SignedIn(authFlowCallback, result);
    };
    SignInService().SignInWithCredential(credential, {this, signedIn});
}

void AbstractCredentialProvider::SignedIn(const Callback& authFlowCallback,
                                          const Result<User>& result) {
    if (!result.isOk()) {
        Track(result.isCancelled() ? "login_cancel" : "login_failed");
        TraceAuthFlow("SignInUserWith" + _name + (result.isCancelled() ? " Cancel: " : " Error: ") +
                      result.error.message);
        // A cancelled sign-in differs from a failed one in its event and trace. The error type is
        // left to ExplainSignIn, whose base version gives ERROR_SIGNING_WITH_CREDENTIAL for both.
        return authFlowCallback(GenericAuthFlowResult::Failed(ExplainSignIn(result)));
    }
    Track("login_succeed");
    TraceUser("SignInUserWith" + _name + " Succeed, DisplayName: ", result.value);
    authFlowCallback({.UserFirebase = result.value});
}

// --- Linking ---

void AbstractCredentialProvider::LinkProvider(const Callback& authFlowCallback,
                                              const Credential& credential,
                                              const std::string& email) {
    Track("link_provider");
    const auto linked = [this, authFlowCallback, email](const Result<User>& result) {
        Linked(authFlowCallback, email, result);
    };
    SignInService().LinkWithCredential(credential, {this, linked});
}

// One sign is enough: the service's code, or "already" somewhere in the message. The search minds
// upper and lower case, so "Already" doesn't count.
static bool BelongsToSomebodyElse(const services::Error& error) {
    return error.serviceCode == Authentication::AlreadyInUse ||
           error.message.find("already") != error.message.npos;
}

void AbstractCredentialProvider::Linked(const Callback& authFlowCallback, const std::string& email,
                                        const Result<User>& result) {
    if (result.isOk()) {
        Track("linkProv_succeed");
        TraceUser("LinkProviderWith" + _name + " Succeed, DisplayName: ", result.value);
        return authFlowCallback({.UserFirebase = result.value, .Email = email});
    }
    LogOut(); // the next attempt asks again for the account
    if (result.isCancelled()) {
        Track("linkProv_cancel");
        TraceAuthFlow("LinkProviderWith" + _name + " Cancelled");
        return authFlowCallback(GenericAuthFlowResult::Failed(ERROR_TYPE::CANCELED));
    }
    // Decides both the event and the error type, so the two agree: AlreadyInUse gives
    // "linkProv_same_mail" and DIFFERENT_PROVIDER. Cancelled attempts have returned above and
    // don't get this far.
    const bool isTaken = BelongsToSomebodyElse(result.error);
    Track(isTaken ? "linkProv_same_mail" : "linkProv_failed");
    TraceAuthFlow("LinkProviderWith" + _name + " Error: " + result.error.message);
    authFlowCallback(GenericAuthFlowResult::Failed(
        isTaken ? ERROR_TYPE::DIFFERENT_PROVIDER : ERROR_TYPE::ERROR_SIGNING_WITH_CREDENTIAL));
}
