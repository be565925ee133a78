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
    ItemType itemType = ItemType::OBJECT; // the kind of item that he used for it
    int idItem = 0;
};
struct AddedExperience : PrizeBundleData {
    ItemType itemType = ItemType::OBJECT;
    int idItem = 0;

    // Unlocks the new level's step of the track. From now on, this colour, texture or sticker earns
    // no experience.
    void Apply() const;
};
using OutputAddExperience = Request<"AddExperience", ExperienceToAdd>;
using IncomingAddExperience = Reply<"AddExperience", AddedExperience>;

// Redeems a promotional code.
struct CodeToRedeem {
    std::string code;
    std::string location; // where it was entered: "templeCode", "socialMedia"
};
struct RedeemedCode : PrizeBundleData {
    int secretCodeStatus = 0; // 0: accepted, else why not; 1 also if there was no answer

    static constexpr bool TellsFirst = true;
};
using OutputSecretCode = Request<"secretCode", CodeToRedeem>;
using IncomingSecretCode = Reply<"secretCode", RedeemedCode>;
