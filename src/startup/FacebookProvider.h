/*
 * Facebook's side of the sign-in: the constructor starts the kit, and LoginSSO leads through the
 * private LoggedIn to the callback.
 */
#pragma once

#include "services/signin/SignInKits.h"
#include "startup/AbstractCredentialProvider.h"

class FacebookProvider : public AbstractCredentialProvider {
public:
    FacebookProvider();

    ProviderType TypeProvider() const override { return ProviderType::FACEBOOK; }
    void LoginSSO(Callback authFlowCallback, OPERATION_TYPE operationType) override;
    void LogOut() override;

protected:
    /* Separates a cancelled sign-in and an account tied to different credentials from other
       failures. */
    ERROR_TYPE ExplainSignIn(const services::Result<services::User>& result) const override;

private:
    void Initialized(const services::Result<services::Done>& result);
    void LoggedIn(const Callback& authFlowCallback, OPERATION_TYPE operationType,
                  const services::Result<bool>& result);
};
