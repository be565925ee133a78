// The server's side of the tutorials: the order of their steps, the missions, and the prizes for
// steps and missions.
#include "data/ItemRewards.h"
#include "data/RecordKeys.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/TaskType.h"
#include "data/tutorials/ItemPacks.h"
#include "server/Tutorial.h"
#include "server/WorldRules.h"
#include "server/WorldServer.h"

#include <algorithm>
#include <span>

using services::DataArray;
using services::DataObject;
using enum ContextTutorialId;
using Version = OnboardingStatus::TUTORIAL_VERSION;
using Status = OnboardingStatus::TUTORIAL_STATUS;

namespace {

// Missions by their type: there is one of each.
struct Missions {
    static constexpr std::string_view Key = "missions";
    // A mission is in neither list while it is open, in toCollect once it is reported, and in
    // complete once its prize is taken. The lists hold the missions' idItem, while IsOpen searches
    // them for the number of a type, so the two numbers have to agree.
    std::vector<std::int32_t> toCollect, complete;

    bool IsOpen(TaskType type) const {
        return !std::ranges::count(toCollect, int(type)) &&
               !std::ranges::count(complete, int(type));
    }
};

} // namespace

template<>
struct Describe<Missions> {
    static constexpr RecordInfo Info{"Missions"};
    // Writes and reads go through the same names, so both lists are kept with the player.
    static void Keys(auto& key, auto& r) {
        key("toCollect", r.toCollect);
        key("complete", r.complete);
    }
};

namespace {

// Both orders must end with COMPLETE: CompleteStep reads the entry after the current one and
// recognises the end by it.
constexpr ContextTutorialId Short[] = {PLAY_ANIMATION, SHOW_EMOJI, CHAT_MSG, PLACE_AN_ITEM,
                                       COMPLETE};
constexpr ContextTutorialId Long[] = {
    PLAY_ANIMATION,  SHOW_EMOJI,    CHAT_MSG,      PLACE_AN_ITEM,           RECEIVE_HEART,
    PLACE_STICKER,   PLACE_TEXTURE, PLACE_COLOR,   ROTATE_AN_ITEM,          INTERACT_WITH_OBJECT,
    VISIT_THE_DISCO, LOVE_A_ROOM,   BUY_SOMETHING, COLLECT_RIVER_AND_CRAFT, COLLECT_BIRD_AND_CRAFT,
    COMPLETE};

// The pack must be a valid index. Callers check the client's number first, so that a bad one is
// refused before anything has changed.
void GivePack(const WorldRequest& r, WorldChanges& changes, int pack) {
    for (const std::string_view model : ItemPacks::All.at(std::size_t(pack))) {
        // A model that the catalogue doesn't have is left out, and the rest of the pack is still
        // given.
        if (const auto* row = r.world.catalogs.objects.GetItemByPrefabName(model)) {
            changes.Give(ItemType::OBJECT, row->idItem);
        }
    }
}

// --- Steps ---

// The client may report the same action twice: any step but the player's current one is refused.
void CompleteStep(const WorldRequest& r) {
    OnboardingStatus& status = r.player.onboarding;
    const auto id = ContextTutorialId(r.in.GetInt("contextTutorialId"));
    // The two arrays differ in length and so in type. Making a span of each gives both branches
    // one common type.
    const std::span<const ContextTutorialId> order =
        status.tutorialVersion == Version::CONTEXT_TUTORIAL
            ? std::span<const ContextTutorialId>(Long)
            : std::span<const ContextTutorialId>(Short);
    const auto step = std::ranges::find(order, id);
    // Refusing COMPLETE keeps step[1] inside the array. The last test catches a current step that
    // the player's version doesn't contain, such as RECEIVE_HEART in the short order.
    if (id != status.contextTutorialID || id == COMPLETE || step == order.end()) return r.Refuse();
    const int pack = r.in.GetInt("packIndex");
    // Checked for every step, though only CHAT_MSG uses the pack, and before the status changes,
    // so a refused request leaves no trace.
    if (pack < 0 || pack >= int(ItemPacks::All.size())) return r.Refuse();

    // Moving on is what makes a repeated report fail the test above. After PLACE_AN_ITEM the short
    // order reaches COMPLETE, while the long one continues with RECEIVE_HEART.
    status.contextTutorialID = step[1];
    const bool isLast = step[1] == COMPLETE;
    // Only the short tutorial leads on to the missions. The long one leaves tutorialStatus as it
    // was.
    if (isLast && status.tutorialVersion != Version::CONTEXT_TUTORIAL) {
        status.tutorialStatus = Status::TUTORIAL_MISSIONS;
    }
    WorldChanges changes(r.world, r.player);
    RewardType reward = isLast ? RewardType::GOLD : RewardType::SILVER;
    // The pack takes the place of the usual 20 silver coins. CHAT_MSG is the last step in neither
    // order, so it never displaces the final 50 coins.
    if (id == CHAT_MSG) {
        reward = RewardType::ITEM_PACK;
        GivePack(r, changes, pack);
    } else if (isLast) {
        changes.Add(UserStatistic::COINS, 50);
    } else {
        changes.Add(UserStatistic::SILVER_COINS, 20);
    }
    r.Answer(
        DataObject{}
            .PutInt("contextTutorialId", int(status.contextTutorialID))
            .PutInt("tutorialStatus", int(status.tutorialStatus))
            .PutArray("prizeBundleData", DataArray{}.AddObject(changes.TellPrize(reward, pack))));
}

// Gives enough components to craft what the next steps ask for.
void GiveCollected(WorldChanges& changes, int kind) {
    constexpr int Wood = 0, Nails = 6;
    // Kind 0 gives four pieces of wood, and any other kind three nails.
    kind == 0 ? changes.Give(ItemType::COMPONENT, Wood, 4)
              : changes.Give(ItemType::COMPONENT, Nails, 3);
}

// Gives components during the two crafting steps or while a mission that needs them is open. It
// doesn't advance anything: the step or mission is reported separately.
void Collect(const WorldRequest& r) {
    const auto step = r.player.onboarding.contextTutorialID;
    const auto& missions = r.player.Of<Missions>();
    // One open mission of the three is enough, whatever kind is being collected.
    const bool hasMission =
        r.player.onboarding.tutorialStatus == Status::TUTORIAL_MISSIONS &&
        (missions.IsOpen(TaskType::CollectWood) || missions.IsOpen(TaskType::CollectRiver) ||
         missions.IsOpen(TaskType::SendBird));
    const int kind = r.in.GetInt("typeComponentCollection");
    // Kinds 1 and 2 both yield nails. The kind isn't compared with the current step.
    if ((step != COLLECT_RIVER_AND_CRAFT && step != COLLECT_BIRD_AND_CRAFT && !hasMission) ||
        kind < 0 || kind > 2) {
        return r.Refuse();
    }
    // Never refused for lack of energy: the energy bar isn't shown yet.
    WorldChanges changes(r.world, r.player);
    // Takes no more than the player has: with 1 energy left the change is -1, so the value stops
    // at 0.
    changes.Add(UserStatistic::ENERGY, -std::min(2, r.player.energy));
    GiveCollected(changes, kind);
    r.Answer(changes.Tell(DataObject{}
                              .PutInt("typeComponentCollection", kind)
                              .PutInt("taskRewardType", int(RewardType::COMPONENTS))));
}

// --- Missions ---

void SendMissions(const WorldRequest& r) {
    // Lists every active tutorial mission with its progress. One that is still open has both flags
    // false.
    const auto& missions = r.player.Of<Missions>();
    DataArray list;
    for (const TaskCatalogItem* row : r.world.catalogs.tasks.rows()) {
        if (!row->isTutorialMission || !row->activeInCatalog) continue;
        // The list of parameters may be absent or empty. Both cases send 0 as the parameter.
        const bool hasParameter = row->parameters && !row->parameters->empty();
        list.AddObject(
            DataObject{}
                .PutInt("idItem", row->idItem)
                .PutText("idInstance", std::to_string(row->idItem))
                .PutInt("parameterId", hasParameter ? row->parameters->front() : 0)
                .PutBool("taskToCollect", std::ranges::count(missions.toCollect, row->idItem) > 0)
                .PutBool("complete", std::ranges::count(missions.complete, row->idItem) > 0)
                .PutLong("timeStamp", r.player.registered));
    }
    r.Answer(DataObject{}.PutArray("tutorialMissions", list));
}

// Finds a mission by the id that SendMissions has sent, which is its idItem as text. Comparing
// text avoids parsing the client's string: a malformed one simply matches nothing. Inactive rows
// and ordinary tasks give null.
const TaskCatalogItem* FindMission(const WorldRequest& r) {
    const std::string& id = r.in.GetText("idInstance");
    const TaskCatalogItem* row = r.world.catalogs.tasks.Find(
        [&](const TaskCatalogItem& each) { return std::to_string(each.idItem) == id; });
    return row && row->isTutorialMission && row->activeInCatalog ? row : nullptr;
}

// A second report is refused: the client shows a notification for each answer.
void MissionDone(const WorldRequest& r) {
    auto& missions = r.player.Of<Missions>();
    const TaskCatalogItem* mission = FindMission(r);
    // The null test has to come first, as the last condition dereferences the mission.
    if (!mission || r.player.onboarding.tutorialStatus != Status::TUTORIAL_MISSIONS ||
        !missions.IsOpen(TypeOf(*mission))) {
        return r.Refuse();
    }
    // Only notes that the prize is due. CollectMission gives it.
    missions.toCollect.push_back(mission->idItem);
    r.Answer(DataObject{}.PutText("idInstance", r.in.GetText("idInstance")));
}

// Some missions give an item that goes with them; the one that is completed last gives something
// special.
struct MissionGift {
    // The key by which GiveForMission searches the table. A mission without an entry earns silver.
    TaskType mission;
    ItemType type;
    int idItem;
};
constexpr MissionGift Gifts[] = {
    {TaskType::ChangePattern, ItemType::TEXTURE, 534}, // the starry night
    {TaskType::UseSticker, ItemType::STICKER, 20},     // the fox
    {TaskType::ChangeColor, ItemType::COLOR, 44},      // sunflower
    {TaskType::VisitDisco, ItemType::OBJECT, 1270},    // a jukebox
    {TaskType::VisitLab, ItemType::OBJECT, 1256},      // a tin robot
};
// Its mission stays empty because it is chosen by isLast and never searched for.
constexpr MissionGift LastGift{{}, ItemType::OBJECT, 1086}; // the four-poster bed

// Gives the mission's gift, or silver if it has none or the player owns it already.
DataObject GiveForMission(const WorldRequest& r, const TaskCatalogItem& mission, bool isLast) {
    WorldChanges changes(r.world, r.player);
    // The special gift replaces the mission's own: whoever finishes with VisitDisco gets the bed
    // and not the jukebox.
    const auto* gift =
        isLast ? &LastGift : std::ranges::find(Gifts, TypeOf(mission), &MissionGift::mission);
    // For the last mission the pointer is always valid. Otherwise it may be the end of the table,
    // which must not be dereferenced.
    if (isLast || gift != std::end(Gifts)) changes.Give(gift->type, gift->idItem);
    // Something was given only if Give was called above, so the gift is a real entry here.
    if (!changes.given().empty()) return changes.TellPrize(RewardTypeOf(gift->type));
    // Missions with tag 1 pay 100 silver coins and the others 50.
    changes.Add(UserStatistic::SILVER_COINS, mission.tag == 1 ? 100 : 50);
    return changes.TellPrize(RewardType::SILVER);
}

void CollectMission(const WorldRequest& r) {
    auto& missions = r.player.Of<Missions>();
    const TaskCatalogItem* mission = FindMission(r);
    // Removes the mission and tests for it in one go: if nothing was erased, it was never reported
    // or its prize has been taken already.
    if (!mission || std::erase(missions.toCollect, mission->idItem) == 0) return r.Refuse();
    missions.complete.push_back(mission->idItem);
    // Uses the same condition as SendMissions, so the total equals the number of missions that the
    // player is shown.
    const auto all =
        std::ranges::count_if(r.world.catalogs.tasks.rows(), [](const TaskCatalogItem* row) {
            return row->isTutorialMission && row->activeInCatalog;
        });
    // Counts the mission that was added just above. Each can enter the list only once, as
    // MissionDone accepts only open ones, so equal numbers mean that all are done.
    const bool isLast = std::ssize(missions.complete) == all;
    // Set before the answer is built, which reports the new status. From then on MissionDone
    // refuses further reports.
    if (isLast) r.player.onboarding.tutorialStatus = Status::TUTORIAL_MISSIONS_COMPLETE;
    r.Answer(DataObject{}
                 .PutText("idInstance", r.in.GetText("idInstance"))
                 .PutInt("tutorialStatus", int(r.player.onboarding.tutorialStatus))
                 .PutArray("prizeBundleData",
                           DataArray{}.AddObject(GiveForMission(r, *mission, isLast))));
}

// --- The onboarding chain ---

enum class Gives { Nothing, Pack, Silver, Wood, Nails };

// One link of the chain: the name that client and server exchange, and what completing it gives.
struct OnboardingStep {
    std::string_view id;
    Gives gives = Gives::Nothing;
};
// The order is the order of play, as the next entry becomes the player's step. The entry
// "complete" must stay last: it ends the chain and can't be completed itself.
constexpr OnboardingStep Chain[] = {
    {"publicRoomWelcome"},
    {"homePackReward", Gives::Pack},
    {"placeFirstItems"},
    {"placeFirstItemsCollectReward", Gives::Silver},
    {"buyItem"},
    {"placeItemBought"},
    {"placeItemBoughtCollectReward", Gives::Silver},
    {"collectWood", Gives::Wood},
    {"collectBubble", Gives::Nails},
    {"collectBird", Gives::Nails},
    {"craftItem"},
    {"placeItemCrafted"},
    {"placeItemCraftedCollectReward", Gives::Silver},
    {"finalPackReward", Gives::Pack},
    {"complete"},
};

void CompleteOnboardingStep(const WorldRequest& r) {
    // A reference, so that the assignment at the end moves the player on.
    std::string& stored = r.player.onboarding.onboardingID;
    const std::string& id = r.in.GetText("onboardingId");
    const auto* step = std::ranges::find(Chain, id, &OnboardingStep::id);
    // The stored id names the step that is to be done next. A new player has "none" and may report
    // only "publicRoomWelcome", after which "homePackReward" is stored.
    const bool isNext = stored == id || (stored == "none" && step == std::begin(Chain));
    const int pack = r.in.GetInt("packIndex");
    // A player with "none" who sends "none" passes the first test, but the chain has no such step.
    // Refusing "complete" keeps step[1] inside the array.
    if (!isNext || step == std::end(Chain) || id == "complete" || pack < 0 ||
        pack >= int(ItemPacks::All.size())) {
        return r.Refuse();
    }
    WorldChanges changes(r.world, r.player);
    // Stays NO_PRIZE for steps that give nothing and for those that give components.
    RewardType reward = RewardType::NO_PRIZE;
    if (step->gives == Gives::Pack) {
        reward = RewardType::ITEM_PACK;
        GivePack(r, changes, pack);
    } else if (step->gives == Gives::Silver) {
        reward = RewardType::SILVER;
        changes.Add(UserStatistic::SILVER_COINS, 50);
    } else if (step->gives != Gives::Nothing) {
        // Passes kind 0 for four pieces of wood, or 1 for three nails.
        GiveCollected(changes, step->gives == Gives::Wood ? 0 : 1);
    }
    // The answer carries this new id, so the client learns which step follows.
    stored = step[1].id;
    r.Answer(changes.TellPrize(reward, pack).PutText("onboardingId", stored));
}

} // namespace

// True while a heart would advance the player: at the step LOVE_A_ROOM, or during the missions
// until GiveHeart has been reported.
bool Tutorial::WantsHeart(WorldPlayer& player) {
    const OnboardingStatus& status = player.onboarding;
    return status.contextTutorialID == LOVE_A_ROOM ||
           (status.tutorialStatus == Status::TUTORIAL_MISSIONS &&
            player.Of<Missions>().IsOpen(TaskType::GiveHeart));
}

// Initialising this constant enters the commands, so nothing else in the file has to be called
// from outside except WantsHeart.
static const bool registered = WorldCommands::Add({
    {"ContextTutorialStepComplete", CompleteStep},
    {"ComponentCollectionTutorial", Collect},
    {"GetBagTutorialMissions", SendMissions, WorldCommand::Light | WorldCommand::AtStart},
    {"TutorialMissionToCollect", MissionDone},
    {"TutorialMissionComplete", CollectMission},
    {"OnboardingStepComplete", CompleteOnboardingStep},
});
