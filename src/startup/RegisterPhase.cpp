/*
 * Fills in the two steps in which registering differs from other entry phases: the request, built
 * from the player's record, and the meaning of the server's refusal.
 */
#include "startup/RegisterPhase.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "protocol/SmartfoxManager.h"
#include "protocol/connection/Login.h"

void RegisterPhase::SendRequest() const {
    // The record is read at the moment of sending, so nick, provider and avatar must be in it
    // before the phase starts.
    const UserInformation& user = GameData::userInformation();
    Qelm_Multiuser::Instance().Send(
        OutputRegisterUser({.userName = user.userName,
                            .providerType = ProviderTypeToString(user.providerType),
                            .email = user.email,
                            .hash = user.hash,
                            .zone = SmartfoxManager::SMARTFOX_ZONE,
                            .userIdFirebase = user.userIdFirebase,
                            .userRaceType = user.userRaceType,
                            .userRaceIndex = user.userRaceIndex}));
}

std::optional<ErrorID> RegisterPhase::Explain(std::string_view errorCode) const {
    if (errorCode == "DuplicateNick") return ErrorID::DUPLICATE_NICK;
    // No value means that this phase has no reason of its own for the code.
    return std::nullopt;
}
