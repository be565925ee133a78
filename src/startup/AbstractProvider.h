#pragma once

#include "data/players/UserInformation.h"
#include "engine/core/Callback.h"
#include "services/cloud/Cloud.h"

#include <string>

// How one call to a sign-in provider ended.
struct GenericAuthFlowResult {
    enum class STATE { SUCCEED, ERROR };
    enum class ERROR_TYPE {
        NONE,
        CANCELED,
        DIFFERENT_PROVIDER,
        INCORRECT_PASSWORD,
        ACCOUNT_NOT_FOUND,
        ERROR_SIGNING_WITH_CREDENTIAL
    };

    STATE State = STATE::SUCCEED;
    ERROR_TYPE ErrorType = ERROR_TYPE::NONE;
    services::User UserFirebase;
    std::string Email; // given by the provider's SDK, and only after linking

    static GenericAuthFlowResult Failed(ERROR_TYPE type) { return {STATE::ERROR, type, {}, {}}; }
};

// A way to sign in. Calls that a provider doesn't offer do nothing and never call back; all others
// call back once, on the main thread.
class AbstractProvider : public engine::Trackable {
public:
    // Link ties the account to the guest who is signed in.
    enum class OPERATION_TYPE { Login, Register, Link };
    using Callback = engine::Callback<void(const GenericAuthFlowResult&)>;

    virtual ~AbstractProvider() = default;
    virtual ProviderType TypeProvider() const = 0;
    virtual void LoginWithMailAndPassword(const std::string&, const std::string&, Callback,
                                          OPERATION_TYPE) {}
    virtual void LoginSSO(Callback, OPERATION_TYPE) {}
    virtual void LogOut() {}
    virtual void Update() {}
};
