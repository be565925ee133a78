#pragma once

#include "startup/AbstractEntryPhase.h"

// Signs a player in whom the game server knows. One whom it does not know ends in
// USER_NOT_REGISTERED_TRY_TO_REGISTER, with the player's record as it was.
class LoginSmartfoxPhase : public AbstractEntryPhase {
public:
    LoginSmartfoxPhase()
        : AbstractEntryPhase("LoginSmartfox", ErrorID::LOGIN_SMARTFOX, "loginSmartfoxResult: ") {}

protected:
    void SendRequest() const override;
    std::optional<ErrorID> Explain(std::string_view errorCode) const override;
};
