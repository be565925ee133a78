#pragma once

#include "data/players/UserInformation.h"
#include "protocol/Message.h"

#include <optional>
#include <string>

// The answer to a login or a registration: the player's record, or the reason for the refusal in
// `errorCode`. The game server sends "UserNotRegisteredTryToRegister", "DatabaseNotReady",
// "InvalidVersion", "DuplicateNick" or "ServerIsFull"; the zone itself refuses with "LoginError" or
// "ServerIsFull".
// If the state isn't 0 and there is no code, the answer could not be read.
struct SignedInUser {
    std::optional<UserInformation> userInformation;
};
using IncomingLoginSmartfox = Reply<"LoginSmartfox", SignedInUser, AbstractSmartfoxIncomingTrama>;
using IncomingRegisterUser = Reply<"RegisterUser", SignedInUser, AbstractSmartfoxIncomingTrama>;

struct LoginFields {
    std::string userIdFirebase; // proves who the player is: never log it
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
    std::string providerType; // as ProviderTypeToString returns it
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
