#pragma once

#include "startup/AbstractEntryPhase.h"

// Registers the player on the game server with the nick in his record. If somebody else has that
// nick, it fails with DUPLICATE_NICK.
class RegisterPhase : public AbstractEntryPhase {
public:
    RegisterPhase()
        : AbstractEntryPhase("RegisterUser", ErrorID::REGISTER_USER, "registerUserResult: ") {}

protected:
    void SendRequest() const override;
    std::optional<ErrorID> Explain(std::string_view errorCode) const override;
};
