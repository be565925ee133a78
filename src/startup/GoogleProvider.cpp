/*
 * Signs the player in with a Google account. The constructor gives the kit the web client id from
 * the game settings, LoginSSO asks for an account, and AccountChosen turns the result into an
 * error for the callback or into a credential made from the account's ID token.
 */
#include "startup/GoogleProvider.h"

#include "business/GameSettings.h"
#include "startup/AuthFlowTrace.h"

using services::Result;
using services::SignInKits;

GoogleProvider::GoogleProvider() : AbstractCredentialProvider("Google") {
    SignInKits::Get().google->Configure(
        {.webClientId = GameSettings::Instance().GameSettingsData().googleWebClientId});
}

void GoogleProvider::LoginSSO(Callback authFlowCallback, OPERATION_TYPE operationType) {
    if (!authFlowCallback) return;
    Track("sign_in");
    TraceAuthFlow("Google Try LoginSSO");
    const auto chosen = [this, authFlowCallback, operationType](const Result<Account>& result) {
        AccountChosen(authFlowCallback, operationType, result);
    };
    SignInKits::Get().google->SignIn({this, chosen});
}

void GoogleProvider::AccountChosen(const Callback& authFlowCallback, OPERATION_TYPE operationType,
                                   const Result<Account>& result) {
    // Cancelling is tested before isOk(), or it would be tracked as a failed sign-in.
    if (result.isCancelled()) {
        Track("sign_cancel");
        TraceAuthFlow("Sign in with Google cancelled");
        return authFlowCallback(GenericAuthFlowResult::Failed(ERROR_TYPE::CANCELED));
    }
    if (!result.isOk()) {
        Track("sign_in_failed");
        TraceAuthFlow("Sign in with Google failed " + result.error.message);
        // An account tied to different credentials gets its own error, so that the caller can tell
        // it from an ordinary failure.
        const bool isOtherProvider =
            result.error.serviceCode == services::Authentication::DifferentCredentials;
        return authFlowCallback(GenericAuthFlowResult::Failed(
            isOtherProvider ? ERROR_TYPE::DIFFERENT_PROVIDER
                            : ERROR_TYPE::ERROR_SIGNING_WITH_CREDENTIAL));
    }
    const Account& account = result.value;
    // Counted as soon as an account has been chosen, before UseCredential passes it on.
    Track("sign_in_succeed");
    TraceAuthFlow("Google email: " + account.email + " userName:" + account.displayName);
    UseCredential(authFlowCallback, operationType,
                  {.kind = services::Credential::Kind::Google, .token = account.idToken},
                  account.email);
}

void GoogleProvider::LogOut() {
    SignInKits::Get().google->SignOut();
}
