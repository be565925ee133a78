#pragma once

#include "startup/AbstractEntryPhase.h"

// Makes the player on the game server, with the nick that stands in the player's record. One that
// somebody else has ends in DUPLICATE_NICK.
class RegisterPhase : public AbstractEntryPhase {
public:
    RegisterPhase()
        : AbstractEntryPhase("RegisterUser", ErrorID::REGISTER_USER, "registerUserResult: ") {}

protected:
    void SendRequest() const override;
    std::optional<ErrorID> Explain(std::string_view errorCode) const override;
};
