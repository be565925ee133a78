/*
 * Holds the signed-in player's data behind static getters. The getters for player data go through
 * ThePlayer, which creates the Player at the first request and keeps it in the Registry of the
 * current World. The Registry also holds the former player, the status and two rooms. ReInitialize
 * retires the current player and creates a new one, so references taken before it lead to the
 * former player's data and must be fetched again.
 */
#include "data/GameData.h"

#include "data/ConfigWithClient.h"
#include "data/SeasonalManager.h"
#include "data/bags/BodyPartsBagManager.h"
#include "data/bags/ComponentBagItem.h"
#include "data/bags/FriendlistFriendsBag.h"
#include "data/bags/ObjectsBag.h"
#include "data/bags/TaskBag.h"
#include "data/bags/ZarvelTrackBag.h"
#include "data/catalogs/AnimationCatalogItem.h"
#include "data/catalogs/BankBundleCatalogItem.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/CraftFormulaCatalogItem.h"
#include "data/catalogs/DropSystemEventCatalogItem.h"
#include "data/catalogs/EmojiCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/SurfaceTypeManager.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "data/players/UserInformation.h"
#include "data/rooms/RoomData.h"
#include "engine/core/World.h"

#include <memory>

namespace {

using FRIEND_STATUS = FriendlistUserInformation::FRIEND_STATUS;

// The data of one sign-in. Bags receive pushes in the order in which they are declared.
struct Player {
    ObjectCatalog objectCatalog;
    ComponentCatalog componentCatalog;
    ColorCatalog colorCatalog;
    TextureCatalog textureCatalog;
    StickerCatalog stickerCatalog;
    ObjectsBag objectBag;
    ColorBag colorBag{ItemType::COLOR, "ColorBag"};
    ComponentBag componentBag{ItemType::COMPONENT, "ComponentBag"};
    StickerBag stickerBag{ItemType::STICKER, "StickerBag"};
    TextureBag textureBag{ItemType::TEXTURE, "TextureBag"};
    BankBundleBag bankBundleBag{ItemType::BANK_BUNDLE, "BankBundleBag"};
    SurfaceTypeManager surfaceManager;
    UserInformation userInformation;
    RoomDataCatalog roomDataCatalog;
    CraftFormulaCatalog craftFormulaCatalog;
    TaskCatalog taskCatalog;
    TaskBag taskBag;
    ConfigWithClient configWithClient;
    BankBundleCatalog bankBundleCatalog;
    // The same class as taskBag but a separate store; Leave has to list both.
    TaskBag tutorialMissionsBag;
    FriendlistFriendsBag friendsBag{FRIEND_STATUS::FRIEND};
    FriendlistFriendsBag friendsRequestsReceivedBag{FRIEND_STATUS::RECEIVE};
    FriendlistFriendsBag friendsRequestsSentBag{FRIEND_STATUS::SEND};
    BodyPartsBagManager bodyPartsBagManager;
    BodyPartsCatalogManager bodyPartsCatalogManager;
    ZarvelTrackBag zarvelTrackBag;
    ZarvelTrackCatalog zarvelTrackCatalog;
    EmojiCatalog emojiCatalog;
    AnimationCatalog animationCatalog;
    EmojiBag emojiBag{ItemType::EMOJI, "EmojiBag"};
    AnimationBag animationBag{ItemType::ANIMATIONS, "AnimationBag"};
    SeasonalManager seasonalManager;
    DropSystemCatalog dropSystemCatalog;

    // Calls Destroy on the bags and on two of the managers, while the Player and its catalogs stay
    // allocated. The list is kept by hand, so a bag added to the fields above must be added here
    // as well.
    void Leave() {
        for (ItemBag* bag : std::initializer_list<ItemBag*>{
                 &objectBag, &colorBag, &componentBag, &stickerBag, &textureBag, &taskBag,
                 &bankBundleBag, &tutorialMissionsBag, &zarvelTrackBag, &emojiBag, &animationBag,
                 &friendsBag, &friendsRequestsReceivedBag, &friendsRequestsSentBag}) {
            bag->Destroy();
        }
        bodyPartsBagManager.Destroy();
        seasonalManager.Destroy();
    }
};

// One per World. The rooms sit beside the player rather than in it, so replacing the player
// doesn't drop them.
struct Registry {
    explicit Registry(engine::World&) {}

    std::unique_ptr<Player> player;
    std::unique_ptr<Player> formerPlayer;
    std::optional<std::string> userStatus;
    std::optional<RoomInformation> roomInformation;
    std::optional<RoomInformation> myRoomToEnterMyHome;
};

Registry& TheRegistry() {
    return engine::World::Current().System<Registry>();
}

Player& ThePlayer() {
    Registry& registry = TheRegistry();
    // registry.player is set only once the whole Player is built. The constructor of a member must
    // therefore not call a getter for player data, which would find null here and start building
    // another Player.
    if (!registry.player) {
        registry.player = std::make_unique<Player>();
        // Set together with the new player, so an "active" from the former one doesn't carry over.
        registry.userStatus = "none";
    }
    return *registry.player;
}

} // namespace

// Defines a getter for the field of the same name in Player. Even a plain read creates the player
// if there is none.
#define MEMBER(Type, name)                                                                         \
    Type& GameData::name() {                                                                       \
        return ThePlayer().name;                                                                   \
    }
MEMBER(ObjectCatalog, objectCatalog)
MEMBER(ComponentCatalog, componentCatalog)
MEMBER(ColorCatalog, colorCatalog)
MEMBER(TextureCatalog, textureCatalog)
MEMBER(StickerCatalog, stickerCatalog)
MEMBER(EmojiCatalog, emojiCatalog)
MEMBER(AnimationCatalog, animationCatalog)
MEMBER(TaskCatalog, taskCatalog)
MEMBER(ZarvelTrackCatalog, zarvelTrackCatalog)
MEMBER(BankBundleCatalog, bankBundleCatalog)
MEMBER(DropSystemCatalog, dropSystemCatalog)
MEMBER(CraftFormulaCatalog, craftFormulaCatalog)
MEMBER(BodyPartsCatalogManager, bodyPartsCatalogManager)
MEMBER(RoomDataCatalog, roomDataCatalog)
MEMBER(SurfaceTypeManager, surfaceManager)
MEMBER(ObjectsBag, objectBag)
MEMBER(ComponentBag, componentBag)
MEMBER(ColorBag, colorBag)
MEMBER(TextureBag, textureBag)
MEMBER(StickerBag, stickerBag)
MEMBER(EmojiBag, emojiBag)
MEMBER(AnimationBag, animationBag)
MEMBER(BankBundleBag, bankBundleBag)
MEMBER(TaskBag, taskBag)
MEMBER(TaskBag, tutorialMissionsBag)
MEMBER(ZarvelTrackBag, zarvelTrackBag)
MEMBER(BodyPartsBagManager, bodyPartsBagManager)
MEMBER(FriendlistFriendsBag, friendsBag)
MEMBER(FriendlistFriendsBag, friendsRequestsReceivedBag)
MEMBER(FriendlistFriendsBag, friendsRequestsSentBag)
MEMBER(UserInformation, userInformation)
MEMBER(ConfigWithClient, configWithClient)
MEMBER(SeasonalManager, seasonalManager)
#undef MEMBER

void GameData::SetUserInformation(UserInformation userInformation) {
    // Assigns over the existing object, so a reference from userInformation() shows the new
    // values.
    ThePlayer().userInformation = std::move(userInformation);
}

void GameData::SetConfig(ConfigWithClient configWithClient) {
    Player& player = ThePlayer();
    player.configWithClient = std::move(configWithClient);
    // Takes the ids from the stored config, because the parameter has been moved from by now.
    player.seasonalManager.SetSeasonal(player.configWithClient.activeSeasonalEvents);
}

// Asks the Registry directly, so checking the status doesn't create a player. Callers can change
// the status through the reference.
std::optional<std::string>& GameData::userStatus() {
    return TheRegistry().userStatus;
}

// The pointer leads to the stored room itself, not to a copy, so changes made through it are kept.
static RoomInformation* Address(std::optional<RoomInformation>& room) {
    return room ? &*room : nullptr;
}

RoomInformation* GameData::roomInformation() {
    return Address(TheRegistry().roomInformation);
}

RoomInformation* GameData::myRoomToEnterMyHome() {
    return Address(TheRegistry().myRoomToEnterMyHome);
}

// Stores a copy. If a room is already set, it is assigned over, and pointers from
// roomInformation() then show the new room. A null fetched before the first call has to be fetched
// again.
void GameData::SetRoomInformation(const RoomInformation& roomInformation) {
    TheRegistry().roomInformation = roomInformation;
}

void GameData::SetMyRoomToEnterHome(const RoomInformation& roomInformation) {
    TheRegistry().myRoomToEnterMyHome = roomInformation;
}

void GameData::ReInitialize() {
    Registry& registry = TheRegistry();
    // Runs while this player is still the current one, so a getter called during Destroy reaches
    // the old data instead of creating a new player.
    if (registry.player) registry.player->Leave();
    // Frees the player before this one and leaves registry.player null, which makes the next line
    // build a new one.
    registry.formerPlayer = std::move(registry.player);
    ThePlayer();
}

// Until the user information is filled in, this compares with the userId of a fresh
// UserInformation. The call itself can create the player.
bool IsPlayer(std::string_view userId) {
    return userId == GameData::userInformation().userId;
}
