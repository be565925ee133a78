/*
 * Supplies what is particular to this sign-in: a request made from the stored user id and hash
 * plus the fixed zone, and the meaning of the server's error codes.
 */
#include "startup/LoginSmartfoxPhase.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "protocol/SmartfoxManager.h"
#include "protocol/connection/Login.h"

void LoginSmartfoxPhase::SendRequest() const {
    const UserInformation& user = GameData::userInformation();
    Qelm_Multiuser::Instance().Send(OutputLoginSmartfox({.userIdFirebase = user.userIdFirebase,
                                                         .hash = user.hash,
                                                         .zone = SmartfoxManager::SMARTFOX_ZONE}));
}

std::optional<ErrorID> LoginSmartfoxPhase::Explain(std::string_view errorCode) const {
    if (errorCode == "ServerIsFull") return ErrorID::SERVER_IS_FULL;
    if (errorCode == "UserNotRegisteredTryToRegister") {
        return ErrorID::USER_NOT_REGISTERED_TRY_TO_REGISTER;
    }
    // An empty result marks a code without a special meaning here.
    return std::nullopt;
}
