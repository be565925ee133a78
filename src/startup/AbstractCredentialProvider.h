#pragma once

#include "startup/AbstractProvider.h"

// A provider with its own SDK (Apple, Facebook, Google): the player signs in through the SDK, and
// the cloud's sign-in service accepts the credential that it returns. Derived classes call the SDK
// and pass its credential to UseCredential.
class AbstractCredentialProvider : public AbstractProvider {
protected:
    using ERROR_TYPE = GenericAuthFlowResult::ERROR_TYPE;

    // How the traces name the provider, such as "Google".
    explicit AbstractCredentialProvider(std::string name) : _name(std::move(name)) {}

    // Signs in as the credential's own user, or ties it to the guest who is signed in.
    void UseCredential(const Callback& authFlowCallback, OPERATION_TYPE operationType,
                       const services::Credential& credential, const std::string& email);

    virtual ERROR_TYPE ExplainSignIn(const services::Result<services::User>&) const {
        return ERROR_TYPE::ERROR_SIGNING_WITH_CREDENTIAL;
    }

    void Track(std::string_view event) const; // "custom_sso_google_" + event

private:
    void SignInWithFirebase(const Callback& authFlowCallback,
                            const services::Credential& credential);
    void SignedIn(const Callback& authFlowCallback, const services::Result<services::User>& result);
    void LinkProvider(const Callback& authFlowCallback, const services::Credential& credential,
                      const std::string& email);
    void Linked(const Callback& authFlowCallback, const std::string& email,
                const services::Result<services::User>& result);

    std::string _name;
};
