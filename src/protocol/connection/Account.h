#pragma once

#include "data/PrizeBundleData.h"
#include "protocol/Message.h"

#include <string>

// Links a guest's account to a sign-in provider.
struct LinkedProvider {
    std::string providerType; // as ProviderTypeToString returns it
    std::string email;
};
using OutputLinkAccount = Request<"LinkAccount", LinkedProvider>;

struct LinkReward : PrizeBundleData {};
using IncomingLinkAccount = Reply<"LinkAccount", LinkReward>;

using OutputDeleteAccount = Request<"deleteAccount">; // answered by an IncomingGeneralTrama

struct AccountStatus {
    std::string userStatus; // "active", "ban", "suspended"
    std::string reportMsg;  // the moderator's message; this and the rest are empty if "active"
    int reportType = 0;
    int hours = 0;
};
using OutputGetUserStatus = Request<"getUserStatus">;
using IncomingGetUserStatus = Reply<"getUserStatus", AccountStatus>;
