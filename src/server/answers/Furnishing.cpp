// Objects in rooms, and how they look. The client waits for every answer, so a request that can't
// be carried out is refused, not ignored. The others in the room hear only of changes.
#include "data/catalogs/ObjectCatalogItem.h"
#include "protocol/room/ObjectEdits.h"
#include "server/Experience.h"
#include "server/Neighbours.h"
#include "server/Noise.h"
#include "server/WorldServer.h"
#include "server/rooms/RoomContents.h"
#include "server/rooms/WorldAvatar.h"

#include <algorithm>

using services::DataObject;

namespace {

// AddObject compares the count before it adds: with 999 objects there is room for one more, with
// 1000 the request is refused.
constexpr int MostObjects = 1000;

// Reads r.room without a null test, which relies on every command below being registered with
// InRoom.
bool IsAtHome(const WorldRequest& r) {
    return r.room->IsPrivateRoom() && r.room->userId == r.player.userId;
}

// Moderators may move, paint and take away objects in other players' rooms, but not place any:
// AddObject asks for IsAtHome instead.
bool MayEdit(const WorldRequest& r) {
    return IsAtHome(r) || r.player.moderator;
}

RoomLayout& LayoutOf(const WorldRequest& r) {
    return RoomContents::Of(r.world, *r.room);
}

// --- Placing ---

// Takes only the position and direction from the request, and all else from the player's bag.
void AddObject(const WorldRequest& r) {
    const DataObject* wish = r.in.GetObject("object");
    const WorldItem* item = r.player.FindObject(r.in.GetText("idInstance"));
    // Asks for the player's own room, even of a moderator, because the new object is recorded as
    // his and comes out of his bag.
    if (!IsAtHome(r) || !wish || !item) return r.Refuse();
    RoomLayout& layout = LayoutOf(r);
    // The catalogue may have no row for the item. That leaves objCat null, which is tested below
    // before the object gets into the layout.
    RoomObjectData object{.objCat = r.world.catalogs.objects.GetItem(item->idItem),
                          .userId = r.player.userId,
                          .idInstance = item->idInstance,
                          .timeStamp = r.world.now(),
                          .flip = FlipUtils::FromInt(wish->GetInt("flip")),
                          .materialInstance = item->materialInstance,
                          .extraProps = item->extraProps,
                          .addExperience = item->addExperience};
    ReadValue(*wish, "position", object.position);
    // Add stands last, so the layout changes only if the other tests pass. The bag is touched only
    // after Add has succeeded; otherwise a refused request would cost the player his item.
    if (!object.objCat || int(layout.objects().size()) >= MostObjects || !layout.Add(object)) {
        return r.Refuse();
    }
    // A copy, because Remove takes away the item that the pointer refers to, and its data is still
    // needed for the messages below.
    const WorldItem placed = *item;
    r.player.Remove(*item);
    // The first placing earns experience. The layout's own object then loses the flag, and since
    // RemoveObject copies that flag back into the bag, picking the object up and placing it again
    // earns nothing.
    if (object.addExperience) {
        Experience::Earned(r.player, ItemType::OBJECT, placed.idItem);
        layout.ForgetExperience(object.idInstance);
    }
    r.All(DataObject{}
              .PutText("idInstance", object.idInstance)
              .PutObject("object", RoomContents::Tell(object)));
    r.world.Send(r.player, "RemoveItemFromBag", DataObject{}.PutObject("object", ToTrama(placed)));
    Neighbours::Admire(r.world, *r.room);
}

// The common end of MoveObject and RotateObject. Find must succeed before IsLoose may look at the
// object, and Move stands last because it makes the change: if it fails, the request is refused
// and nobody hears of it.
void Place(const WorldRequest& r, ObjectPlace place) {
    RoomLayout& layout = LayoutOf(r);
    const RoomObjectData* object = layout.Find(place.idInstance);
    if (!MayEdit(r) || !object || !layout.IsLoose(*object) ||
        !layout.Move(place.idInstance, place.position, place.flip)) {
        return r.Refuse();
    }
    r.All(ToTrama(place));
    WorldAvatar::FindFloor(r.world, *r.room);
}

void MoveObject(const WorldRequest& r) {
    Place(r, ReadRecord<ObjectPlace>(r.in));
}

// The request's position may be out of date, so the object turns where it is now.
void RotateObject(const WorldRequest& r) {
    auto place = ReadRecord<ObjectPlace>(r.in);
    // If there is no such object, the position stays as it was sent, and Place refuses the request
    // when its own search fails.
    if (const RoomObjectData* object = LayoutOf(r).Find(place.idInstance)) {
        place.position = object->position;
    }
    Place(r, place);
}

// The object goes into its owner's bag, wherever he is.
void RemoveObject(const WorldRequest& r) {
    RoomLayout& layout = LayoutOf(r);
    const RoomObjectData* object = layout.Find(r.in.GetText("idInstance"));
    // Goes by the object's userId, not by who asks: if a moderator clears something away, it
    // returns to the one who placed it. Without a known owner the request is refused, so the
    // object stays in the room instead of vanishing.
    WorldPlayer* owner = object ? r.world.FindPlayer(object->userId) : nullptr;
    // A missing object also leaves owner null, so the test of owner covers both before the object
    // is dereferenced.
    if (!MayEdit(r) || !owner || !layout.IsLoose(*object)) return r.Refuse();
    // Everything needed later is copied before the object leaves the layout, as the pointer
    // mustn't be used after that. The flag addExperience goes along, so an object that hasn't
    // earned anything yet still can.
    const WorldItem item{.itemType = ItemType::OBJECT,
                         .idItem = object->objCat->idItem,
                         .idInstance = object->idInstance,
                         .materialInstance = object->materialInstance,
                         .extraProps = object->extraProps,
                         .addExperience = object->addExperience,
                         .timeStamp = r.world.now()};
    layout.Remove(item.idInstance);
    owner->items.push_back(item);
    // Saved by name because the owner may be someone other than the player who sent the request.
    r.world.Save(*owner);
    r.world.Send(*owner, "AddItemToBag", DataObject{}.PutObject("object", ToTrama(item)));
    r.All(ToTrama(RemovedObject{item.idInstance, item.idItem}));
    WorldAvatar::FindFloor(r.world, *r.room);
}

// --- Painting ---

struct Paint {
    ItemType type;
    // Points to the field of a part that this paint fills. Thus MayUse, PaintPart and ChangeLook
    // serve colours, textures and stickers with the same code.
    int MaterialStructInstance::*field;
    std::initializer_list<int> none; // ids that remove the paint; everybody may use them
};
// No colour id is free for everybody, as a part can't go without colour here: the list is empty,
// so a colour must be owned or be the part's original one.
const Paint Color{ItemType::COLOR, &MaterialStructInstance::colorId1, {}};
const Paint Texture{ItemType::TEXTURE, &MaterialStructInstance::txtId, {0, 500}};
const Paint Sticker{ItemType::STICKER, &MaterialStructInstance::stckId, {0}};

// A paint is allowed if the player owns it, if it removes the paint, or if the catalogue gives it
// to this very part. If part 2 has colour 7 in the catalogue, any editor may put 7 back on part 2,
// but not on part 1. The size is tested because the row may have fewer parts than asked for.
bool MayUse(const WorldRequest& r, const Paint& paint, int id, const ObjectCatalogItem& row,
            std::size_t part) {
    return r.player.Owns(paint.type, id) || std::ranges::count(paint.none, id) ||
           (part < row.materialInstance.size() && row.materialInstance[part].*paint.field == id);
}

// A paint's first use at home earns experience.
void Use(const WorldRequest& r, const Paint& paint, int id) {
    WorldItem* item = r.player.Find(paint.type, id);
    // Free and original paints that the player doesn't own have no item, so they earn nothing.
    // Neither does a moderator who paints in another's room; his item keeps its flag for use at
    // home.
    if (!item || !item->addExperience || !IsAtHome(r)) return;
    item->addExperience = false;
    Experience::Earned(r.player, paint.type, id);
    r.world.Save(r.player);
}

// Does the work for the three commands below. They pass the message ready made in `told`, and it
// goes out only if the paint was allowed.
void PaintPart(const WorldRequest& r, const Paint& paint, const std::string& idInstance, int layer,
               int id, DataObject told) {
    RoomLayout& layout = LayoutOf(r);
    const RoomObjectData* object = layout.Find(idInstance);
    // A negative layer becomes a huge number here, so the one comparison with the size refuses it
    // together with layers that are too high.
    const auto part = std::size_t(layer);
    if (!MayEdit(r) || !object || part >= object->materialInstance.size() ||
        !MayUse(r, paint, id, *object->objCat, part)) {
        return r.Refuse();
    }
    layout.Paint(idInstance, [&](RoomLayout::Look& look) {
        if (part < look.size()) look[part].*paint.field = id;
    });
    r.All(std::move(told));
    // Comes after the refusals, so that a refused request doesn't use up the paint's first use.
    Use(r, paint, id);
}

void ChangeColor(const WorldRequest& r) {
    const auto edit = ReadRecord<PartColor>(r.in);
    PaintPart(r, Color, edit.idInstance, edit.layerId, edit.colorId, ToTrama(edit));
}

void ChangeTexture(const WorldRequest& r) {
    const auto edit = ReadRecord<PartTexture>(r.in);
    PaintPart(r, Texture, edit.idInstance, edit.layerId, edit.textureId, ToTrama(edit));
}

void ChangeSticker(const WorldRequest& r) {
    const auto edit = ReadRecord<PartSticker>(r.in);
    PaintPart(r, Sticker, edit.idInstance, edit.layerId, edit.stickerId, ToTrama(edit));
}

// Doesn't check whether the player owns the paint: undoing may bring back one that he doesn't own.
void ChangeLook(const WorldRequest& r) {
    const auto edit = ReadRecord<ObjectMaterial>(r.in);
    const RoomLayout::Look& wanted = edit.materialInstance;
    RoomLayout& layout = LayoutOf(r);
    const RoomObjectData* object = layout.Find(edit.idInstance);
    // The sizes must be equal, since the code below uses the same index for the wanted look and
    // the present one.
    if (!MayEdit(r) || !object || wanted.size() != object->materialInstance.size()) {
        return r.Refuse();
    }
    // An id passes if the catalogue has it or if the part already wears it, so a paint without a
    // row can stay where it is but can't be spread to other parts.
    const auto isKnown = [&](const Paint& paint, std::size_t part) {
        const int id = wanted[part].*paint.field;
        return r.world.catalogs.Find(paint.type, id) ||
               object->materialInstance[part].*paint.field == id;
    };
    // Tests every part before painting any: the look is taken over whole or not at all.
    for (std::size_t part = 0; part < wanted.size(); ++part) {
        if (!isKnown(Color, part) || !isKnown(Texture, part) || !isKnown(Sticker, part)) {
            return r.Refuse();
        }
    }
    layout.Paint(edit.idInstance, [&](RoomLayout::Look& look) {
        if (look.size() != wanted.size()) return;
        for (std::size_t part = 0; part < look.size(); ++part) {
            look[part].UpdateMaterialValues(wanted[part]);
        }
    });
    r.All(ToTrama(edit));
}

// --- Switching: anybody may use lamps and doors ---

void ChangeState(const WorldRequest& r) {
    const auto change = ReadRecord<ObjectState>(r.in);
    // There is no MayEdit here. The noise test comes first, so the state isn't touched when it
    // fails.
    if (!Noise::IsBearable(r) ||
        !LayoutOf(r).SetState(change.idInstance, change.typeExtraProp, change.newState)) {
        return r.Refuse();
    }
    r.All(ToTrama(change));
    WorldAvatar::FindFloor(r.world, *r.room);
}

} // namespace

// AddObject and RemoveObject go without RoomOnly: they change a player's bag as well as the room.
// Painting can change a player too, but Use saves him itself.
static constexpr int OnlyRoom = WorldCommand::InRoom | WorldCommand::RoomOnly;
static const bool registered = WorldCommands::Add({
    {"AddObject", AddObject, WorldCommand::InRoom},
    {"MoveObject", MoveObject, OnlyRoom},
    {"RotateObject", RotateObject, OnlyRoom},
    {"RemoveObject", RemoveObject, WorldCommand::InRoom},
    {"ChangeColorObject", ChangeColor, OnlyRoom},
    {"ChangeTextureObject", ChangeTexture, OnlyRoom},
    {"ChangeStickerObject", ChangeSticker, OnlyRoom},
    {"ChangeMaterialObject", ChangeLook, OnlyRoom},
    {"ChangeExtraPropObject", ChangeState, OnlyRoom},
});
