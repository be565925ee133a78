/*
 * Answers the requests made in rooms: joining and leaving, walking, talking and editing objects.
 * Requests that need only a confirmation are echoed; the others have functions of their own. These
 * share placedObjects in LocalMultiuser: AddObject notes what leaves the bag, RemoveObject strikes
 * it out, and the next JoinRoom gives back what is left.
 */
#include "data/GameData.h"
#include "data/bags/BagTramas.h"
#include "data/bags/ObjectsBag.h"
#include "offline/Answers.h"
#include "offline/LocalMultiuser.h"
#include "offline/OfflineUser.h"
#include "offline/tables/LocalCatalog.h"
#include "protocol/avatar/Actions.h"
#include "protocol/avatar/Walking.h"
#include "protocol/room/JoinRoom.h"
#include "protocol/room/ObjectEdits.h"
#include "protocol/room/RoomUsers.h"

#include <utility>

// The object returns to the bag in its original look: its paints are lost.
static void PutIntoBag(const std::string& idInstance, int idItem) {
    // The object keeps its instance id on the way back. If the catalog has no such row, nothing is
    // delivered.
    if (ObjectCatalogItem* row = GameData::objectCatalog().GetItem(idItem)) {
        Deliver(IncomingAddItemToBag(std::make_shared<ObjectBagItem>(
            *row, idInstance, row->materialInstance, row->extraPropsDefault, false, 1000)));
    }
}

// --- Coming and going ---

// Every room is the player's own, and new each time. The objects that he placed in the last one
// return to his bag.
static void JoinRoom(const OutputJoinRoomRequest&) {
    // Empties the shared map before the first delivery and loops over the old contents, so no
    // object is given back twice and changes to the map can't disturb the loop.
    for (const auto& [idInstance, idItem] :
         std::exchange(LocalMultiuser::Instance().placedObjects, {})) {
        PutIntoBag(idInstance, idItem);
    }
    // Has to come before the lookup below, so that `room` points into the newly filled catalog.
    GameData::roomDataCatalog().Initialize(LocalCatalog::GetCatalogRoomData());
    const RoomInformation* information = GameData::roomInformation();
    const RoomData* room =
        information ? GameData::roomDataCatalog().GetItem(information->roomType) : nullptr;
    // Null if the player has no room information or if the catalog lacks his type of room.
    if (!room) return Deliver(IncomingJoinRoom::Failed());

    AvatarData avatar{.userInformation = OfflineUser::Make(),
                      .gridx = room->initialPosition.gridx,
                      .gridy = room->initialPosition.gridy,
                      .gridz = room->initialPosition.gridz,
                      .positionOutside = room->initialPositionOutside};
    // Make gives the record of a new player, so the id, the name and, further down, the skin are
    // replaced by those of the signed-in one. Without a skin of his own he keeps the default.
    avatar.userInformation.userId = OfflineUser::Id();
    avatar.userInformation.userName = OfflineUser::Name();
    avatar.userInformation.coins = avatar.userInformation.silverCoins = 0; // these are private
    if (const auto& skin = GameData::userInformation().skin) avatar.userInformation.skin = skin;
    Deliver(IncomingJoinRoom({.roomData = *room,
                              .listObjects = room->objects,
                              .listAvatars = {std::move(avatar)},
                              .userId = OfflineUser::Id()}));
}

static void LeaveRoom(const OutputUserLeaveRoom&) {
    // The placed objects stay noted until the next JoinRoom returns them.
    Deliver(IncomingUserLeaveRoom({OfflineUser::Id()}));
}

// --- Avatars ---

// Stores the steps. The server's ticks then send them, one at a time.
static void Walk(const OutputWalkAvatars& request) {
    LocalMultiuser& server = LocalMultiuser::Instance();
    // A new walk replaces the old one: if two of six steps have been sent, the other four are
    // dropped and the avatar follows the new path from there.
    server.CleanArrayTileWalk();
    for (const Node* node : request.nodes) {
        server.AddTileWalk({OfflineUser::Id(), node->tile, node->orientation});
    }
}

static void Talk(const OutputUserOpenChat& request) {
    Deliver(IncomingUserOpenChat({request.idUser, request.chatMessage}));
}

// --- Objects ---

static void AddObject(const OutputAddObject& request) {
    const std::string& idInstance = request.roomObjectData.idInstance;
    Deliver(IncomingAddObject({idInstance, request.roomObjectData}));
    // An object that isn't in the bag is still confirmed to the room, but it is neither noted nor
    // taken out.
    if (const auto item = GameData::objectBag().GetItemById(idInstance)) {
        // JoinRoom needs the idItem to find the catalog row again once the entry has left the bag.
        LocalMultiuser::Instance().placedObjects[idInstance] = item->getObjCat()->idItem;
        Deliver(IncomingRemoveItemFromBag(item));
    }
}

static void RemoveObject(const OutputRemoveObject& request) {
    // Without this the next JoinRoom would give the object back a second time. For objects that
    // came with the room there is nothing to erase; they go into the bag too, as the idItem comes
    // from the request.
    LocalMultiuser::Instance().placedObjects.erase(request.idInstance);
    PutIntoBag(request.idInstance, request.idItem);
    Deliver(IncomingRemoveObject(request));
}

// An Echo needs a reply class that can be built from the request alone; an answer that also
// touches the bag or the walk queue needs a function.
static const bool registeredRooms = Answers::Add({
    On<JoinRoom>,
    On<LeaveRoom>,
    On<Walk>,
    On<Talk>,
    Echo<OutputWalkOutside, IncomingWalkOutside>,
    Echo<OutputUserSeat, IncomingUserSeat>,
    Echo<OutputUserChatMsg, IncomingUserChatMsg>,
    Echo<OutputUserSetEmoji, IncomingUserSetEmoji>,
    Echo<OutputUserPlayAnimation, IncomingUserPlayAnimation>,

    On<AddObject>,
    On<RemoveObject>,
    Echo<OutputMoveObject, IncomingMoveObject>,
    Echo<OutputRotateObject, IncomingRotateObject>,
    Echo<OutputChangeColorObject, IncomingChangeColorObject>,
    Echo<OutputChangeTextureObject, IncomingChangeTextureObject>,
    Echo<OutputChangeStickerObject, IncomingChangeStickerObject>,
    Echo<OutputChangeMaterialObject, IncomingChangeMaterialObject>,
    Echo<OutputChangeExtraPropObject, IncomingChangeExtraPropObject>,
});
