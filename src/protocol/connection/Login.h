#pragma once

#include "data/players/UserInformation.h"
#include "protocol/Message.h"

#include <optional>
#include <string>

// What a login and a registration bring: the player's record, or in `errorCode` why not:
// "UserNotRegisteredTryToRegister", "DatabaseNotReady", "InvalidVersion", "DuplicateNick" from the
// game server, "LoginError" and "ServerIsFull" when the zone itself refuses. Empty with a state
// other than 0: the answer could not be read.
struct SignedInUser {
    std::optional<UserInformation> userInformation;
};
using IncomingLoginSmartfox = Reply<"LoginSmartfox", SignedInUser, AbstractSmartfoxIncomingTrama>;
using IncomingRegisterUser = Reply<"RegisterUser", SignedInUser, AbstractSmartfoxIncomingTrama>;

struct LoginFields {
    std::string userIdFirebase; // what the player proves himself with: never log it
    std::string hash;
    std::string zone;
};
class OutputLoginSmartfox : public Request<"LoginSmartfox", LoginFields> {
public:
    using Request::Request;
    void Send() const override;
};

// A player whom the game server does not know yet.
struct RegisterFields {
    std::string userName;     // the chosen nick
    std::string providerType; // of ProviderTypeToString
    std::string email;
    std::string hash;
    std::string zone;
    std::string userIdFirebase;
    int userRaceType = 0;
    int userRaceIndex = 0;
};
class OutputRegisterUser : public Request<"RegisterUser", RegisterFields> {
public:
    using Request::Request;
    void Send() const override;
};
