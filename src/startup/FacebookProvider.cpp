/*
 * Signs the player in with Facebook and hands the outcome on as a cloud credential. LoginSSO opens
 * the login, LoggedIn sorts out failures and cancelling and then asks for the e-mail address, and
 * the answer to that leads to UseCredential. The lambdas hold their own copy of the caller's
 * callback, since they run after the methods that made them have returned.
 */
#include "startup/FacebookProvider.h"

#include "startup/AuthFlowTrace.h"

using services::FacebookLogin;
using services::Result;

static FacebookLogin& Kit() {
    return *services::SignInKits::Get().facebook;
}

// The kit is shared and may have been started by an earlier provider object. In that case it is
// only activated, not initialized a second time.
FacebookProvider::FacebookProvider() : AbstractCredentialProvider("Facebook") {
    if (Kit().isInitialized()) {
        TraceAuthFlow("Facebook already initialized => ActivateApp");
        Kit().ActivateApp();
        return;
    }
    TraceAuthFlow("Facebook Try Initialize");
    Kit().Initialize({this, &FacebookProvider::Initialized});
}

void FacebookProvider::Initialized(const Result<services::Done>&) {
    // The kit's own state decides here, not the result that was passed in.
    if (!Kit().isInitialized()) return TraceAuthFlow("Facebook Initialize Failed");
    Kit().ActivateApp();
    TraceAuthFlow("Facebook Initialize Succeed");
}

void FacebookProvider::LoginSSO(Callback authFlowCallback, OPERATION_TYPE operationType) {
    if (!authFlowCallback) return;
    Track("sign_in");
    TraceAuthFlow("Facebook Try LoginSSO");
    const auto loggedIn = [this, authFlowCallback, operationType](const Result<bool>& result) {
        LoggedIn(authFlowCallback, operationType, result);
    };
    Kit().LogIn({"email", "public_profile"}, {this, loggedIn});
}

void FacebookProvider::LoggedIn(const Callback& authFlowCallback, OPERATION_TYPE operationType,
                                const Result<bool>& result) {
    using Answer = Result<std::map<std::string, std::string>>;
    // A failure is answered with ERROR_TYPE::NONE and without a tracking event, unlike the
    // cancelled login below.
    if (result.state == Result<bool>::State::Failed) {
        return authFlowCallback(GenericAuthFlowResult::Failed(ERROR_TYPE::NONE));
    }
    TraceAuthFlow("Facebook Try LoginSSO 00");
    // A login that ends without an error but with the value false counts as cancelled too.
    if (result.isCancelled() || !result.value) {
        Track("sign_cancel");
        TraceAuthFlow("Facebook LoginSSO user cancel login");
        return authFlowCallback(GenericAuthFlowResult::Failed(ERROR_TYPE::CANCELED));
    }
    TraceAuthFlow("Facebook Try LoginSSO 01");
    // Some accounts have no e-mail address, or keep it to themselves.
    const auto answered = [this, authFlowCallback, operationType](const Answer& answer) {
        const auto found = answer.value.find("email");
        // Without an "email" entry the address stays empty and the sign-in goes on.
        const std::string email = found == answer.value.end() ? "" : found->second;
        TraceAuthFlow("Facebook email: " + email);
        Track("sign_in_succeed");
        UseCredential(
            authFlowCallback, operationType,
            {.kind = services::Credential::Kind::Facebook, .token = Kit().CurrentAccessToken()},
            email);
    };
    Kit().GraphGet("/me?fields=email", {this, answered});
}

FacebookProvider::ERROR_TYPE
FacebookProvider::ExplainSignIn(const Result<services::User>& result) const {
    // Cancelling has to be tested before the service code, or it would be reported as a credential
    // error.
    if (result.isCancelled()) return ERROR_TYPE::CANCELED;
    return result.error.serviceCode == services::Authentication::DifferentCredentials
               ? ERROR_TYPE::DIFFERENT_PROVIDER
               : ERROR_TYPE::ERROR_SIGNING_WITH_CREDENTIAL;
}

void FacebookProvider::LogOut() {
    Kit().LogOut();
}
