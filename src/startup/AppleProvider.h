/*
 * Declares the Apple provider, whose LoginSSO leads either to LoggedIn, with the SDK's answer, or
 * to AppleWebSignIn.
 */
#pragma once

#include "services/signin/SignInKits.h"
#include "startup/AbstractCredentialProvider.h"

// On devices without Apple's SDK, the cloud's sign-in service uses a web page instead.
class AppleProvider : public AbstractCredentialProvider {
public:
    // This name appears in traces; analytics events take theirs from TypeProvider.
    AppleProvider() : AbstractCredentialProvider("Apple") {}

    ProviderType TypeProvider() const override { return ProviderType::APPLE; }
    void LoginSSO(Callback authFlowCallback, OPERATION_TYPE operationType) override;

private:
    using AppleCredential = services::AppleSignIn::AppleCredential;

    // Expects the raw nonce, not the hash that the SDK was given.
    void LoggedIn(const Callback& authFlowCallback, OPERATION_TYPE operationType,
                  const std::string& nonce, const services::Result<AppleCredential>& result);
    void AppleWebSignIn(const Callback& authFlowCallback, OPERATION_TYPE operationType);
};
