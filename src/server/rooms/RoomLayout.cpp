/*
 * Holds a room's objects twice: in a map by id, and as occupied cells in a grid. Whatever changes
 * an object's position, turn or footprint has to update both, and the grid goes first because it
 * decides whether the change is possible. Add, Move and SetState return false when refused, and
 * the map then keeps the former object. Restore skips that check, for objects that already had
 * their place.
 */
#include "server/rooms/RoomLayout.h"

#include "data/catalogs/ObjectCatalogItem.h"

#include <algorithm>
#include <cstdlib>
#include <tuple>

// RoomData counts cells the other way round: its `maxx` goes along gridy, its `maxy` along gridx.
RoomLayout::RoomLayout(const RoomData& geometry)
    : grid(geometry.maxy, geometry.maxx, geometry.maxz) {}

// The pointer holds until the object is removed.
const RoomObjectData* RoomLayout::Find(const std::string& idInstance) const {
    const auto found = _objects.find(idInstance);
    return found == _objects.end() ? nullptr : &found->second;
}

int RoomLayout::CountRemovable() const {
    return static_cast<int>(std::ranges::count_if(
        _objects, [](const auto& each) { return each.second.objCat->isRemovable; }));
}

std::vector<const RoomObjectData*> RoomLayout::FromTheFloorUp() const {
    std::vector<const RoomObjectData*> objects;
    for (const auto& [id, object] : _objects) {
        objects.push_back(&object);
    }
    // Floors come before walls, which may have the same anchor cell.
    std::ranges::stable_sort(objects, {}, [](const RoomObjectData* object) {
        const ObjectCatalogItem& row = *object->objCat;
        // False sorts before true, so the order is: floors, the rest of the building, then
        // removable objects. Within each group lower ones come first, then those that aren't wall
        // objects, then older ones. A floor starts with (false, false), a wall with (false, true)
        // and a chair with (true, false).
        return std::tuple(row.isRemovable, !row.isRemovable && !row.IsFloor(),
                          object->position.gridz, row.IsWallObject(), object->timeStamp);
    });
    return objects;
}

// PutTiles has no result to check here: the object is entered in the map in any case.
void RoomLayout::Restore(RoomObjectData object) {
    grid.PutTiles(object.position, object.flip, object.idInstance, object.GetCurrentTiles());
    _objects.insert_or_assign(object.idInstance, std::move(object));
}

bool RoomLayout::Add(RoomObjectData object) {
    // An object without any cells is refused, since it would be in the map but nowhere on the
    // grid.
    const auto footprint = object.GetCurrentTiles();
    if (footprint.empty() ||
        !grid.SetTiles(object.position, object.flip, object.idInstance, footprint)) {
        return false;
    }
    _objects.insert_or_assign(object.idInstance, std::move(object));
    return true;
}

// The object's own cells count as free.
bool RoomLayout::Replace(RoomObjectData& object, const RoomObjectData& changed) {
    // Taken before anything changes, as both clearing the cells and putting them back need it.
    const auto former = object.GetCurrentTiles();
    // Without this, a piece two cells long couldn't move by one cell, because it would collide
    // with itself.
    grid.CleanObjectsCells(object, former);
    if (grid.SetTiles(changed.position, changed.flip, changed.idInstance,
                      changed.GetCurrentTiles())) {
        object = changed;
        return true;
    }
    // PutTiles rather than SetTiles: going back to the former place must not depend on a check.
    grid.PutTiles(object.position, object.flip, object.idInstance, former);
    return false;
}

bool RoomLayout::Move(const std::string& idInstance, const Tile& position, FlipTypes flip) {
    const auto found = _objects.find(idInstance);
    if (found == _objects.end()) return false;
    // Changes a copy, because Replace still needs the stored object with its former position and
    // turn.
    RoomObjectData moved = found->second;
    moved.position = position;
    moved.flip = flip;
    return Replace(found->second, moved);
}

bool RoomLayout::SetState(const std::string& idInstance, const std::string& property, int state) {
    const auto found = _objects.find(idInstance);
    if (found == _objects.end()) return false;
    RoomObjectData& object = found->second;
    const auto* description = object.objCat->GetExtraPropObjCatByType(property);
    RoomObjectData changed = object;
    // Points into the copy, so the stored object stays untouched until the new state is accepted.
    const auto current =
        std::ranges::find(changed.extraProps, property, &ObjectExtraPropsInstance::type);
    // States count from 0: with three of them, 0 to 2 are accepted. An unknown property is
    // refused, whether the catalog row or the object lacks it.
    if (!description || current == changed.extraProps.end() || state < 0 ||
        std::size_t(state) >= description->states.size()) {
        return false;
    }
    current->currentState = state;
    // Most objects keep their cells: they can be switched even while somebody sits on them.
    if (changed.GetCurrentTiles() != object.GetCurrentTiles()) return Replace(object, changed);
    // The footprint is the same, so the grid needs no update.
    object = std::move(changed);
    return true;
}

void RoomLayout::Remove(const std::string& idInstance) {
    const auto found = _objects.find(idInstance);
    if (found == _objects.end()) return;
    // The cells are worked out from the object, so they must be cleared before it is erased. An
    // unknown id is ignored.
    grid.CleanObjectsCells(found->second, found->second.GetCurrentTiles());
    _objects.erase(found);
}

void RoomLayout::ForgetExperience(const std::string& idInstance) {
    const auto found = _objects.find(idInstance);
    if (found != _objects.end()) found->second.addExperience = false;
}

// Searches around the cell, further and further out.
std::optional<Tile> RoomLayout::FindFreeCell(const Tile& near, int elbows) const {
    // The cell itself must be walkable; those around it need only be without avatars, on the same
    // level. With elbows 0 just the cell is checked, with 1 the nine cells of a 3 by 3 square.
    const auto isFree = [&](int x, int y, int z) {
        const Node* cell = grid.GetNode(x, y, z);
        if (!cell || !cell->Walkable(grid)) return false;
        for (int besideX = x - elbows; besideX <= x + elbows; ++besideX) {
            for (int besideY = y - elbows; besideY <= y + elbows; ++besideY) {
                if (!grid.GetAvatar(besideX, besideY, z).empty()) return false;
            }
        }
        return true;
    };
    // Each round is the edge of a larger square, searched on all levels before the next, so a near
    // cell on another level wins over a farther one on this level. From a cell inside the grid,
    // the longer side is far enough to reach every other cell.
    for (int away = 0; away < std::max(grid.maxx(), grid.maxy()); ++away) {
        for (int up = 0; up < grid.maxz(); ++up) {
            for (int x = -away; x <= away; ++x) {
                // For away 2, the columns x = -2 and 2 are searched whole, those between only at y
                // = -2 and 2. Round 0 takes the first branch, otherwise the step would be 0 and
                // the loop endless.
                const int step = std::abs(x) == away ? 1 : 2 * away; // only the edge of the square
                for (int y = -away; y <= away; y += step) {
                    for (const int z : {near.gridz + up, near.gridz - up}) {
                        if (isFree(near.gridx + x, near.gridy + y, z))
                            return Tile{near.gridx + x, near.gridy + y, z};
                    }
                }
            }
        }
    }
    return std::nullopt;
}

bool RoomLayout::IsLoose(const RoomObjectData& object) const {
    // Lets the grid ask about an object it knows only by id. One that isn't in the map counts as
    // removable.
    const auto isRemovable = [this](const std::string& idInstance) {
        const RoomObjectData* other = Find(idInstance);
        return !other || other->objCat->isRemovable;
    };
    return object.objCat->isRemovable &&
           !grid.HasObjectAnotherObjectAbove(object.position, *object.objCat, object.flip,
                                             object.idInstance, isRemovable);
}

// Returns what was painted, so the caller knows which objects changed; for an unknown id that is
// nothing, and `paint` isn't called. Looks take up no cells, so the grid stays as it is.
std::vector<const RoomObjectData*> RoomLayout::Paint(const std::string& idInstance,
                                                     const std::function<void(Look&)>& paint) {
    std::vector<const RoomObjectData*> painted;
    const RoomObjectData* object = Find(idInstance);
    if (!object) return painted;
    for (auto& [id, each] : _objects) {
        // If the row of the chosen object has affectSameType, all objects with its objectType are
        // painted along with it. The flag of the others doesn't matter.
        const bool together =
            object->objCat->affectSameType && each.objCat->objectType == object->objCat->objectType;
        if (id != idInstance && !together) continue;
        paint(each.materialInstance);
        painted.push_back(&each);
    }
    return painted;
}
