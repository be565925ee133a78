/*
 * Google's side of the sign-in: LoginSSO starts it, and the private AccountChosen receives the
 * outcome, which it passes to the caller's callback or to UseCredential.
 */
#pragma once

#include "services/signin/SignInKits.h"
#include "startup/AbstractCredentialProvider.h"

class GoogleProvider : public AbstractCredentialProvider {
public:
    GoogleProvider();

    ProviderType TypeProvider() const override { return ProviderType::GOOGLE; }
    void LoginSSO(Callback authFlowCallback, OPERATION_TYPE operationType) override;
    void LogOut() override;

private:
    using Account = services::GoogleSignIn::Account;

    void AccountChosen(const Callback& authFlowCallback, OPERATION_TYPE operationType,
                       const services::Result<Account>& result);
};
