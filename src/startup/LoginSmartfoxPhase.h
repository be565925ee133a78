#pragma once

#include "startup/AbstractEntryPhase.h"

// Signs in a player whom the game server knows. For an unknown player it fails with
// USER_NOT_REGISTERED_TRY_TO_REGISTER, and leaves his record as it was.
class LoginSmartfoxPhase : public AbstractEntryPhase {
public:
    LoginSmartfoxPhase()
        : AbstractEntryPhase("LoginSmartfox", ErrorID::LOGIN_SMARTFOX, "loginSmartfoxResult: ") {}

protected:
    void SendRequest() const override;
    std::optional<ErrorID> Explain(std::string_view errorCode) const override;
};
