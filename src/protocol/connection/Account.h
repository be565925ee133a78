#pragma once

#include "data/PrizeBundleData.h"
#include "protocol/Message.h"

#include <string>

// Ties a guest's account to a way to sign in.
struct LinkedProvider {
    std::string providerType; // of ProviderTypeToString
    std::string email;
};
using OutputLinkAccount = Request<"LinkAccount", LinkedProvider>;

struct LinkReward : PrizeBundleData {};
using IncomingLinkAccount = Reply<"LinkAccount", LinkReward>;

using OutputDeleteAccount = Request<"deleteAccount">; // answered by an IncomingGeneralTrama

struct AccountStatus {
    std::string userStatus; // "active", "ban", "suspended"
    std::string reportMsg;  // the moderator's words; only what follows "active" leaves empty
    int reportType = 0;
    int hours = 0;
};
using OutputGetUserStatus = Request<"getUserStatus">;
using IncomingGetUserStatus = Reply<"getUserStatus", AccountStatus>;
