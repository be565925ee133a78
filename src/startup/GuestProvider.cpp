/*
 * Signs the player in anonymously through the cloud's authentication service. No outside provider
 * takes part, so there is no credential to pass on: the user in the answer goes straight to the
 * callback. The operation type is ignored.
 */
#include "startup/GuestProvider.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "startup/AuthFlowTrace.h"

using services::Result;
using services::User;

void GuestProvider::LoginSSO(Callback authFlowCallback, OPERATION_TYPE) {
    auto& analytics = Qelm_AnalyticsManager::Instance();
    analytics.CustomEvent("custom_sso_guest_login");
    const auto signedIn = [authFlowCallback, &analytics](const Result<User>& result) {
        // Cancelling and failing differ only in the analytics event and the trace; the caller gets
        // the same error for both.
        if (!result.isOk()) {
            analytics.CustomEvent(result.isCancelled() ? "custom_sso_guest_login_cancel"
                                                       : "custom_sso_guest_login_failed");
            TraceAuthFlow((result.isCancelled() ? "GuestProvider:LoginSSO 01: "
                                                : "GuestProvider:LoginSSO 02: ") +
                          result.error.message);
            return authFlowCallback(GenericAuthFlowResult::Failed(
                GenericAuthFlowResult::ERROR_TYPE::ERROR_SIGNING_WITH_CREDENTIAL));
        }
        // The callback runs first, so what it does comes before the success event and the trace.
        authFlowCallback({.UserFirebase = result.value});
        analytics.CustomEvent("custom_sso_guest_login_succeed");
        TraceUser("GuestProvider:Succeed, DisplayName: ", result.value);
    };
    services::Cloud::Get().authentication().SignInAnonymously({this, signedIn});
}

void GuestProvider::LogOut() {
    services::Cloud::Get().authentication().SignOut();
}
