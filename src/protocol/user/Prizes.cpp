/*
 * Handles three ways to get a prize: collecting those kept by the server, earning experience and
 * redeeming a code. The handlers read the prize into a reply and deliver it; a redeemed code then
 * also announces its numbers. `AddedExperience::Apply` does what experience needs beyond the prize
 * itself, on the level track and on the item that was used.
 */
#include "protocol/user/Prizes.h"

#include "data/GameData.h"
#include "data/bags/ZarvelTrackBag.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "protocol/Reading.h"

using services::DataObject;
using services::GameServerEvent;

template<>
struct Describe<CollectedPrizes> {
    static constexpr RecordInfo Info{"IncomingCollectPendingPrize"};
    static void Keys(auto& key, auto& r) {
        key.Leniently("prizeBundleData", r.listPrizeBundleData);
    }
};
DEFINE_RECORD(CollectedPrizes);

template<>
struct Describe<ExperienceToAdd> {
    static constexpr RecordInfo Info{"OutputAddExperience"};
    static void Keys(auto& key, auto& r) {
        key("experience", r.experience);
        key("packIndex", r.packIndex);
        key("itemType", r.itemType);
        key("idItem", r.idItem);
    }
};
DEFINE_RECORD(ExperienceToAdd);

template<>
struct Describe<CodeToRedeem> {
    static constexpr RecordInfo Info{"OutputSecretCode"};
    static void Keys(auto& key, auto& r) {
        key("code", r.code);
        key("location", r.location);
    }
};
DEFINE_RECORD(CodeToRedeem);

void AddedExperience::Apply() const {
    for (const UserStatisticInformation& number : listUserStatisticInformation) {
        if (number.userStatisticId == UserStatistic::LEVEL)
            GameData::zarvelTrackBag().Reach(number.userStatisticValue);
    }
    // Generic because the three bags have different types. An id that the bag doesn't hold changes
    // nothing.
    const auto use = [id = idItem](const auto& bag) {
        if (const auto item = bag.GetItemById(id)) item->addExperience = false;
    };
    // The type chooses the bag in which `idItem` is looked up. With the default,
    // `ItemType::OBJECT`, no bag is touched.
    if (itemType == ItemType::COLOR) use(GameData::colorBag());
    if (itemType == ItemType::TEXTURE) use(GameData::textureBag());
    if (itemType == ItemType::STICKER) use(GameData::stickerBag());
}

static void OnAddExperience(const GameServerEvent& event) {
    const DataObject& in = *event.params;
    if (!Succeeded<IncomingAddExperience, Rule::Map>(in)) return;
    Deliver(IncomingAddExperience(
        {ReadPrize(in), static_cast<ItemType>(in.GetInt("itemType")), in.GetInt("idItem")}));
}

static void OnSecretCode(const GameServerEvent& event) {
    const DataObject& in = *event.params;
    // Here 0 means accepted. A result of 3 gives a failure with an empty prize and 3 as
    // `secretCodeStatus`, so that the screen can say why.
    if (const int result = in.GetInt("secretCodeResult")) {
        return Deliver(IncomingSecretCode::Failed(Qelm_TramaResult::OPERATION_ERROR, {{}, result}));
    }
    const IncomingSecretCode reply({ReadPrize(in), 0});
    Deliver(reply);
    // The reply has already changed the record, so the numbers are only announced, in the variant
    // that doesn't write them again.
    Deliver(IncomingChangeAvatarStatisticNoAuto({reply.listUserStatisticInformation}));
}

// Builds the failure by hand to put 1 into `secretCodeStatus`. Left at its default of 0, the
// status would say that the code was accepted.
static Refusal RefuseCode(const Qelm_AbstractTrama&) {
    return std::make_unique<IncomingSecretCode>(
        IncomingSecretCode::Failed(Qelm_TramaResult::OPERATION_ERROR, {{}, 1}));
}

// "secretCode" sets no `refused` and so gets the default of `Command`. It also needs `RefuseCode`
// in place of the generic `Refuse`, for the sake of its status.
static const bool registeredPrizes = Commands::Add({
    {.name = "CollectPendingPrizes",
     .read = Read<IncomingCollectPendingPrize, Rule::None>,
     .refuse = Refuse<IncomingCollectPendingPrize>,
     .refused = Command::Refused::Unanswered},
    {.name = "AddExperience",
     .read = OnAddExperience,
     .to = Command::SentTo::Room,
     .refuse = Refuse<IncomingAddExperience>,
     .refused = Command::Refused::WithoutConnection},
    {.name = "secretCode", .read = OnSecretCode, .refuse = RefuseCode},
});
