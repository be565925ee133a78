/*
 * Answers the client's start-up requests from local data: sign-in, configuration, rooms, catalogs
 * and the player's bag. Handlers build a reply and pass it to Deliver, except Login, which reports
 * through the connection state instead. They share state in GameData: Login stores the user whom
 * FindUser and Track read, and ListRooms stores the room that FindUser attaches. The table at the
 * end ties request ids to handlers and is registered during static initialisation.
 */
#include "data/GameData.h"
#include "engine/core/World.h"
#include "offline/Answers.h"
#include "offline/LocalBag.h"
#include "offline/LocalMultiuser.h"
#include "offline/OfflineUser.h"
#include "offline/tables/LocalCatalog.h"
#include "offline/tables/LocalCatalogBodyParts.h"
#include "offline/tables/LocalCatalogDropSystem.h"
#include "offline/tables/LocalCatalogZarvelTrack.h"
#include "protocol/avatar/Skin.h"
#include "protocol/bags/BagDownloads.h"
#include "protocol/catalogs/CatalogDownloads.h"
#include "protocol/chooseArea/Rooms.h"
#include "protocol/connection/Account.h"
#include "protocol/connection/GenerateUserHash.h"
#include "protocol/connection/Login.h"
#include "protocol/friendList/FriendList.h"
#include "protocol/gameRoom/GameRoom.h"
#include "protocol/tutorials/Steps.h"
#include "protocol/user/GetConfig.h"
#include "protocol/user/GetUserInformation.h"
#include "protocol/user/Prizes.h"

#include <algorithm>

// --- Sign-in and account ---

static void Login(const OutputLoginSmartfox&) {
    // The user goes in before the state changes, so code that reacts to CONNECTED already finds
    // him in GameData.
    GameData::SetUserInformation(OfflineUser::Make());
    LocalMultiuser::Instance().SetConnectionState(Qelm_ConnectionState::CONNECTED);
}

static void TellStatus(const OutputGetUserStatus&) {
    Deliver(IncomingGetUserStatus({.userStatus = "active"}));
}

static void TellConfiguration(const OutputGetConfig&) {
    ConfigWithClient config = LocalCatalog::GetConfiguration();
    config.activeSeasonalEvents = {SeasonalEventId::NONE};
    config.energyToCraft = {20};
    Deliver(IncomingGetConfig({std::move(config)}));
}

// Some screens block themselves right after sending: the answer must come after that.
template<class Reply>
static void DeliverNextFrame(Reply reply) {
    // The reply moves into the posted function because the handler's locals are gone by the time
    // it runs.
    engine::World::Current().Post([reply = std::move(reply)] { Deliver(reply); });
}

static void DeleteAccount(const OutputDeleteAccount& request) {
    DeliverNextFrame(IncomingGeneralTrama(request.Id, Qelm_TramaResult::OPERATION_SUCCEED));
}

// Refuses every code, since there is nobody who could check it.
static void RefuseCode(const OutputSecretCode&) {
    RedeemedCode refused;
    refused.secretCodeStatus = 1;
    DeliverNextFrame(
        IncomingSecretCode::Failed(Qelm_TramaResult::OPERATION_ERROR, std::move(refused)));
}

static void CompleteOnboardingStep(const OutputOnboardingStepComplete& request) {
    // Each step is followed by its successor, so the answer is the entry after the match:
    // publicRoomWelcome gives homePackReward. The second complete is there for step[1] to land on:
    // find stops at the first one, at index 3, and index 4 is still inside the array. An unknown
    // id starts again at none.
    static constexpr std::string_view Steps[] = {"none", "publicRoomWelcome", "homePackReward",
                                                 "complete", "complete"};
    const auto* step = std::ranges::find(Steps, request.onboardingId);
    OnboardingReward reward;
    reward.onboardingId = step == std::end(Steps) ? Steps[0] : step[1];
    reward.taskRewardType = RewardType::NO_PRIZE;
    Deliver(IncomingOnboardingStepComplete(std::move(reward)));
}

// The player's own rooms. One of them becomes the room to enter next.
static void ListRooms(const OutputChooseAreaGetMyRooms&) {
    FoundRooms found;
    for (int type : {RoomInformation::Loft, 2, RoomInformation::Room}) {
        found.listRoomInformation.push_back({.roomType = type,
                                             .userId = OfflineUser::Id(),
                                             .userName = OfflineUser::Name(),
                                             .roomIdInstance = "10",
                                             .roomName = "Room ",
                                             .isRoomEnterHome = true,
                                             .typeScene = TypeScene::PrivateRoom});
    }
    // Index 1 is the room of type 2, so reordering the types above changes the room to enter next.
    // This has to happen before found is moved into the reply.
    GameData::SetRoomInformation(found.listRoomInformation[1]);
    Deliver(IncomingChooseAreaGetRooms(std::move(found)));
}

// Finds only the player himself: there is nobody else.
static void FindUser(const OutputGetUserInformation& request) {
    const UserInformation& me = GameData::userInformation();
    if (request.userName != me.userName) return Deliver(IncomingGetUserInformation::Failed());
    // The additions go to a new object built from me, so the user in GameData stays as he is.
    auto found = std::make_shared<FriendlistUserInformation>(me);
    found->userOnline = true;
    // With no current room, the reply keeps its default roomInformation.
    if (const auto* room = GameData::roomInformation()) found->roomInformation = *room;
    Deliver(IncomingGetUserInformation({std::move(found)}));
}

// --- Downloads ---

template<class Reply, auto rows>
static constexpr Answers::Entry Catalog{
    // rows is a template argument, so the lambda captures nothing and the entry can be a
    // compile-time constant. It is called again for each request. Reply::Id serves as the key
    // because a request and its reply share an id.
    Reply::Id, [](const Qelm_AbstractTrama&) { Deliver(Reply({rows()})); }};

template<class Reply, auto items>
static constexpr Answers::Entry Bag = Catalog<Reply, items>;

// Sends a default-constructed reply, so a request without local data still gets an answer.
template<class Reply>
static constexpr Answers::Entry Nothing{Reply::Id,
                                        [](const Qelm_AbstractTrama&) { Deliver(Reply()); }};

// Sorts from the highest orderInCatalog down: 1, 3, 2 becomes 3, 2, 1. Colours with equal numbers
// keep their catalog order, because the sort is stable.
static std::vector<ColorCatalogItem> ColorsInOrder() {
    auto colors = LocalCatalog::GetCatalogColors();
    std::ranges::stable_sort(colors, std::greater(), &ColorCatalogItem::orderInCatalog);
    return colors;
}

// Same order as ColorsInOrder, but a bag item gets the number from its catalog item, so
// getObjCat() must not return null for any colour in the bag.
static BagItems BagColorsInOrder() {
    BagItems colors = LocalBag::GetBagColors();
    std::ranges::stable_sort(colors, std::greater(),
                             [](const auto& item) { return item->getObjCat()->orderInCatalog; });
    return colors;
}

// The bag keeps the tasks in reverse order, whichever server they come from.
static BagItems TasksInOrder() {
    BagItems tasks = LocalBag::GetBagTasks();
    std::ranges::reverse(tasks);
    return tasks;
}

// A level below 1 counts as 1, so level 0 gets the same track as level 1.
static BagItems Track() {
    return LocalBag::GetBagZarvelTrack(std::max(1, GameData::userInformation().level));
}

// The variable exists for its initialiser, which calls Answers::Add. Static objects in other
// source files may not be initialised yet at that point, so the entries just name their functions
// and call none of them here.
static const bool registeredStartUp = Answers::Add({
    {"FirebaseGenerateHash",
     [](const Qelm_AbstractTrama&) { Deliver(IncomingGenerateUserHashFirebase()); }},
    On<Login>,
    On<TellStatus>,
    On<TellConfiguration>,
    On<DeleteAccount>,
    On<RefuseCode>,
    On<CompleteOnboardingStep>,
    On<ListRooms>,

    Catalog<IncomingGetCatalogObjects, LocalCatalog::GetCatalogObjects>,
    Catalog<IncomingGetCatalogColors, ColorsInOrder>,
    Catalog<IncomingGetCatalogStickers, LocalCatalog::GetCatalogStickers>,
    Catalog<IncomingGetCatalogTextures, LocalCatalog::GetCatalogTextures>,
    Catalog<IncomingGetCatalogComponents, LocalCatalog::GetCatalogComponents>,
    Catalog<IncomingGetCatalogEmoji, LocalCatalog::GetCatalogEmoji>,
    Catalog<IncomingGetCatalogAnimations, LocalCatalog::GetCatalogAnimation>,
    Catalog<IncomingGetCatalogTasks, LocalCatalog::GetCatalogTasks>,
    Catalog<IncomingGetCatalogBankBundle, LocalCatalog::GetCatalogBankBundle>,
    Catalog<IncomingGetCatalogBodyParts, LocalCatalogBodyParts::GetCatalogBodyParts>,
    Catalog<IncomingGetCatalogZarvelTrack, LocalCatalogZarvelTrack::GetCatalogZarvelTrack>,
    Catalog<IncomingGetCatalogDropSystem, LocalCatalogDropSystem::GetCatalogDropSystem>,
    Catalog<IncomingGetCatalogCraftingFormulas, LocalCatalog::GetCraftingFormulasForObjects>,

    Catalog<IncomingGetSkin, GetDefaultSkin>,
    Bag<IncomingGetBagObjects, LocalBag::GetBagObjects>,
    Bag<IncomingGetBagStickers, LocalBag::GetBagStickers>,
    Bag<IncomingGetBagTextures, LocalBag::GetBagTextures>,
    Bag<IncomingGetBagColors, BagColorsInOrder>,
    Bag<IncomingGetBagComponents, LocalBag::GetBagComponents>,
    Bag<IncomingGetBagEmoji, LocalBag::GetBagEmoji>,
    Bag<IncomingGetBagAnimations, LocalBag::GetBagAnimations>,
    Bag<IncomingGetBagZarvelTrack, Track>,
    Bag<IncomingGetBagTasks, TasksInOrder>,
    Bag<IncomingGetBagTutorialMissions, LocalBag::GetBagTutorialMissions>,
    Bag<IncomingGetBagBankBundle, LocalBag::GetBagBankBundle>,
    Bag<IncomingGetBagBodyParts, LocalBag::GetBagBodyParts>,
    Nothing<IncomingFriendListGetFriends>,
    Nothing<IncomingFriendListGetFriendsState>,
    On<FindUser>,
    Nothing<IncomingGetRankingStats>,
    Nothing<IncomingGameRoomGetRankings>,
    Nothing<IncomingGetSecretCodeStatus>,
    Nothing<IncomingHasGetPendingPrizes>,
});
