#pragma once

#include "data/bags/BagItems.h"
#include "data/bags/ItemBag.h"
#include "data/catalogs/AbstractCatalog.h"

#include <optional>
#include <string>
#include <string_view>

// Only declared, so that a change to one of these classes rebuilds only the files that use it.
// Include the headers that you need.
class AnimationCatalogItem;
class BankBundleCatalog;
class BankBundleCatalogItem;
class BodyPartsBagManager;
class BodyPartsCatalogManager;
class ColorCatalogItem;
class ComponentBagItem;
class ComponentCatalogItem;
class CraftFormulaCatalog;
class DropSystemEventCatalogItem;
class EmojiCatalogItem;
class FriendlistFriendsBag;
class ObjectCatalogItem;
class ObjectsBag;
class RoomDataCatalog;
class SeasonalManager;
class StickerCatalogItem;
class SurfaceTypeManager;
class TaskBag;
class TaskCatalogItem;
class TextureCatalogItem;
class ZarvelTrackBag;
class ZarvelTrackCatalogItem;
struct ConfigWithClient;
struct RoomInformation;
struct UserInformation;

using ObjectCatalog = AbstractCatalog<ObjectCatalogItem>;
using ComponentCatalog = AbstractCatalog<ComponentCatalogItem>;
using ColorCatalog = AbstractCatalog<ColorCatalogItem>;
using TextureCatalog = AbstractCatalog<TextureCatalogItem>;
using StickerCatalog = AbstractCatalog<StickerCatalogItem>;
using EmojiCatalog = AbstractCatalog<EmojiCatalogItem>;
using AnimationCatalog = AbstractCatalog<AnimationCatalogItem>;
using TaskCatalog = AbstractCatalog<TaskCatalogItem>;
using ZarvelTrackCatalog = AbstractCatalog<ZarvelTrackCatalogItem>;
using DropSystemCatalog = AbstractCatalog<DropSystemEventCatalogItem>;

using ComponentBag = TypedBag<ComponentBagItem>;
using ColorBag = TypedBag<ColorBagItem>;
using TextureBag = TypedBag<TextureBagItem>;
using StickerBag = TypedBag<StickerBagItem>;
using EmojiBag = TypedBag<EmojiBagItem>;
using AnimationBag = TypedBag<AnimationBagItem>;
using BankBundleBag = TypedBag<BankBundleBagItem>;

// Everything that is known about the signed-in player and the game's items. It is created empty at
// its first use; the downloads after the login fill it.
class GameData {
public:
    static ObjectCatalog& objectCatalog();
    static ComponentCatalog& componentCatalog();
    static ColorCatalog& colorCatalog();
    static TextureCatalog& textureCatalog();
    static StickerCatalog& stickerCatalog();
    static EmojiCatalog& emojiCatalog();
    static AnimationCatalog& animationCatalog();
    static TaskCatalog& taskCatalog();
    static ZarvelTrackCatalog& zarvelTrackCatalog();
    static BankBundleCatalog& bankBundleCatalog();
    static DropSystemCatalog& dropSystemCatalog();
    static CraftFormulaCatalog& craftFormulaCatalog();
    static BodyPartsCatalogManager& bodyPartsCatalogManager();
    static RoomDataCatalog& roomDataCatalog();
    static SurfaceTypeManager& surfaceManager();

    static ObjectsBag& objectBag();
    static ComponentBag& componentBag();
    static ColorBag& colorBag();
    static TextureBag& textureBag();
    static StickerBag& stickerBag();
    static EmojiBag& emojiBag();
    static AnimationBag& animationBag();
    static BankBundleBag& bankBundleBag();
    static TaskBag& taskBag();
    static TaskBag& tutorialMissionsBag();
    static ZarvelTrackBag& zarvelTrackBag();
    static BodyPartsBagManager& bodyPartsBagManager();
    static FriendlistFriendsBag& friendsBag();
    static FriendlistFriendsBag& friendsRequestsReceivedBag();
    static FriendlistFriendsBag& friendsRequestsSentBag();

    static UserInformation& userInformation();
    static ConfigWithClient& configWithClient();
    static SeasonalManager& seasonalManager();

    static void SetUserInformation(UserInformation userInformation);
    static void SetConfig(ConfigWithClient configWithClient); // also starts the seasonal events

    // "active" once the server has said that the account is in order, until then "none". Unset
    // before the first use of the player's data.
    static std::optional<std::string>& userStatus();

    // The room being entered or shown, and the player's home; null until set. They outlive
    // ReInitialize.
    static RoomInformation* roomInformation();
    static RoomInformation* myRoomToEnterMyHome();
    static void SetRoomInformation(const RoomInformation& roomInformation);
    static void SetMyRoomToEnterHome(const RoomInformation& roomInformation);

    // Forgets the player, at logout and after a lost connection. Rows and entries of the former
    // player stay valid until the next call, for screens that still show them.
    static void ReInitialize();
};

bool IsPlayer(std::string_view userId); // the signed-in player
