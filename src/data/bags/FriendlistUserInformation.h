/*
 * Lets another player be stored in an ItemBag like any owned item, keyed by user id instead of a
 * catalog row. The same object carries the profile data read from the server and the state that
 * the friend screens show.
 */
#pragma once

#include "data/avatars/BodySkinData.h"
#include "data/bags/AbstractBagItem.h"
#include "data/rooms/RoomInformation.h"

#include <optional>

struct UserInformation;

// Another player, with what the friend lists show about him.
class FriendlistUserInformation final : public AbstractBagItem {
public:
    enum class FRIEND_STATUS { FRIEND, SEND, RECEIVE, NOT_FRIEND };

    FriendlistUserInformation(std::string userId, std::string userName, std::int64_t timeLastLogin);
    explicit FriendlistUserInformation(const UserInformation& user);

    ItemType geItemType() const override { return ItemType::FRIENDS; }
    // There is no catalog row behind a player, so code that handles mixed entries must allow for
    // null, as ItemBag::Refuse does.
    AbstractCatalogItem* getObjCat() const override { return nullptr; }
    const std::string& getIdForHashTable() const override { return userId; }

    std::int64_t timeLastLogin() const { return timeStamp(); }

    // Constant because it is the key: a bag's index would no longer find an entry whose id had
    // changed.
    const std::string userId;
    std::string userName;
    int userRaceType = 0;
    int userRaceIndex = 0;
    std::optional<Skin> skin;
    int level = 0;
    int experience = 0;
    bool moderator = false;

    FRIEND_STATUS friendStatus = FRIEND_STATUS::FRIEND; // set by the screens
    std::optional<RoomInformation> roomInformation;     // where the player is now, if known
    bool userOnline = false;

    static std::shared_ptr<FriendlistUserInformation> FromTrama(const services::DataObject* object);
    static BagItems ListFromTrama(const services::DataArray& array);
    services::DataObject GetTrama() const;
};
