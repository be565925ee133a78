/*
 * Signs a player in to the cloud's authentication service with an e-mail address and a password,
 * and turns the service's answer into the result that the sign-in flow expects. The answer comes
 * back through a callback, as a user or as one of three reasons for failure.
 */
#include "startup/MailProvider.h"

using services::Authentication;
using services::Result;
using services::User;

static GenericAuthFlowResult::ERROR_TYPE Explain(const services::Error& error) {
    using enum GenericAuthFlowResult::ERROR_TYPE;
    // Every code not named here ends as ACCOUNT_NOT_FOUND, whatever its cause.
    switch (error.serviceCode.value_or(0)) {
    case Authentication::DifferentCredentials:
        return DIFFERENT_PROVIDER;
    case Authentication::WrongPassword:
        return INCORRECT_PASSWORD;
    default:
        return ACCOUNT_NOT_FOUND;
    }
}

void MailProvider::LoginWithMailAndPassword(const std::string& email, const std::string& password,
                                            Callback authFlowCallback, OPERATION_TYPE) {
    // Captures the callback by copy, so it doesn't depend on this call's parameters still existing
    // when the answer comes.
    const auto signedIn = [authFlowCallback](const Result<User>& result) {
        if (!result.isOk()) {
            return authFlowCallback(GenericAuthFlowResult::Failed(Explain(result.error)));
        }
        // An answer without an error can still lack a user. It's turned into a failure here, so a
        // success always carries one.
        if (!result.value) {
            return authFlowCallback(GenericAuthFlowResult::Failed(
                GenericAuthFlowResult::ERROR_TYPE::INCORRECT_PASSWORD));
        }
        authFlowCallback({.UserFirebase = result.value});
    };
    services::Cloud::Get().authentication().SignInWithEmailAndPassword(email, password,
                                                                       {this, signedIn});
}

void MailProvider::LogOut() {
    services::Cloud::Get().authentication().SignOut();
}
