#pragma once

#include "data/PrizeBundleData.h"
#include "protocol/Message.h"

#include <string>
#include <vector>

// The prizes that the server has kept for the player.
struct CollectedPrizes {
    std::vector<PrizeBundleData> listPrizeBundleData;
};
using OutputCollectPendingPrize = Request<"CollectPendingPrizes">;
using IncomingCollectPendingPrize = Reply<"CollectPendingPrizes", CollectedPrizes>;

// Experience for something that the player did.
struct ExperienceToAdd {
    int experience = 0;
    int packIndex = 0;
    ItemType itemType = ItemType::OBJECT; // what it was done with
    int idItem = 0;
};
struct AddedExperience : PrizeBundleData {
    ItemType itemType = ItemType::OBJECT;
    int idItem = 0;

    void Apply() const; // what was painted with earns experience only once
};
using OutputAddExperience = Request<"AddExperience", ExperienceToAdd>;
using IncomingAddExperience = Reply<"AddExperience", AddedExperience>;

// Redeems a promotional code.
struct CodeToRedeem {
    std::string code;
    std::string location; // where it was entered: "templeCode", "socialMedia"
};
struct RedeemedCode : PrizeBundleData {
    int secretCodeStatus = 0; // why it was refused; 1 also without a connection

    static constexpr bool TellsFirst = true;
};
using OutputSecretCode = Request<"secretCode", CodeToRedeem>;
using IncomingSecretCode = Reply<"secretCode", RedeemedCode>;
