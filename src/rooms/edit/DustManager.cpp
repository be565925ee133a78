/*
 * Answers each successful add, move or rotate message with puffs of dust along the outer edges of
 * the object. ReceiveTrama takes the place from the message and the footprint from the catalog.
 * OnAddObject turns the footprint, looks for sides without a neighbour and hands them to AddDust.
 * The puffs come from two pools that all objects share, so the dust of one object disappears when
 * the next is put down.
 */
#include "rooms/edit/DustManager.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/rooms/Matrix.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/SceneFile.h"
#include "protocol/room/ObjectEdits.h"
#include "rooms/objects/ApplyTransforms.h"
#include "rooms/objects/ObjectsRoomManager.h"
#include "rooms/scene/CurrentRoom.h"

#include <algorithm>

ENGINE_COMPONENT(DustManager);

using engine::SceneObject;
using engine::Vec3;

// A side of a cell. It gets a puff when no other cell of the object lies there.
struct DustManager::Side {
    Tile next;       // the cell on that side
    bool isSmall;    // the edges that run up a wall have small puffs
    FlipTypes flip;  // puffs are long: `flip` and `zRotation` lay them along the edge
    float zRotation; // degrees
    // The grid's x runs along the world's z, and the grid's y along the world's x: the side {1, 0,
    // 0} therefore has its puff at z = 0.6, just past the cell's edge at 0.5.
    Vec3 place;      // in cells, along the world's axes, from the middle of the cell's floor
};

const std::vector<DustManager::Side>& DustManager::SidesOf(bool hangs, FlipTypes flip) {
    using enum FlipTypes;
    static const std::vector<Side> none,
        floor{
            {{1, 0, 0}, false, G0, 0, {0, 0.4f, 0.6f}},
            {{-1, 0, 0}, false, G0, 0, {0, 0.4f, -0.6f}},
            {{0, 1, 0}, false, G90, 0, {0.6f, 0.4f, 0}},
            {{0, -1, 0}, false, G90, 0, {-0.6f, 0.4f, 0}},
        },
        wallG0{
            {{1, 0, 0}, true, G0, 90, {-0.4f, 0.5f, 0.6f}},
            {{-1, 0, 0}, true, G0, 90, {-0.4f, 0.5f, -0.6f}},
            {{0, 0, 1}, false, G90, 0, {-0.4f, 1, 0}},
            {{0, 0, -1}, false, G90, 0, {-0.4f, 0, 0}},
        },
        wallG90{
            {{0, 1, 0}, true, G0, 90, {0.6f, 0.5f, 0.4f}},
            {{0, -1, 0}, true, G0, 90, {-0.6f, 0.5f, 0.4f}},
            {{0, 0, 1}, false, G0, 0, {0, 1, 0.4f}},
            {{0, 0, -1}, false, G0, 0, {0, 0, 0.4f}},
        };
    // One table does for every turn of a standing object, because its tiles have been turned
    // before the sides are looked up.
    if (!hangs) return floor;
    return flip == G0 ? wallG0 : flip == G90 ? wallG90 : none; // nobody sees the other walls
}

void DustManager::Fields(engine::FieldList& f) {
    f("_particlePrefab", _big.prefab)("_particlePrefabSmall", _small.prefab);
}

void DustManager::OnStarted() {
    Qelm_Multiuser::Instance().Suscribe(
        this, {IncomingAddObject::Id, IncomingMoveObject::Id, IncomingRotateObject::Id});
}

void DustManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    if (trama.state() != Qelm_TramaResult::OPERATION_SUCCEED) return;
    if (const auto* added = trama.As<IncomingAddObject>()) {
        // An added object can come without data, and then there is no dust.
        if (const auto& data = added->roomObjectData)
            OnAddObject(data->objCat->tiles(), data->position, data->flip);
        return;
    }
    const ObjectPlace* place = trama.As<IncomingMoveObject>();
    if (!place) place = trama.As<IncomingRotateObject>();
    const CurrentRoom* room = CurrentRoom::Instance();
    if (!place || !room || !room->objectsRoomManager()) return;
    // Move and rotate messages give only an id and a place, so the footprint is looked up through
    // the object in the room.
    if (const auto* object = room->objectsRoomManager()->GetObject(place->idInstance)) {
        OnAddObject(object->roomObjectData().objCat->tiles(), place->position, place->flip);
    }
}

void DustManager::OnAddObject(const std::vector<Tile>& footprint, const Tile& position,
                              FlipTypes flip) {
    const bool hangs = Tile::HasTileTypeObjectWall(footprint);
    std::vector<Tile> tiles = Matrix::GetZLowTiles(footprint);
    if (hangs) {
        std::erase_if(tiles, [](const Tile& tile) { return tile.type != TileTypes::OBJECT; });
        // Wall tiles are taken from the whole footprint, not just from the low tiles chosen above.
        std::ranges::copy(Tile::GetTilesTypeObjectWall(footprint), std::back_inserter(tiles));
    }
    // Must come before the search for neighbours, since the sides are given in the directions of
    // the turned object.
    Tile::ApplyFlipToTiles(tiles, flip);
    for (Pool* pool : {&_big, &_small}) {
        // Puffs are hidden but kept, and `used` ends at 0, so AddDust starts again with the first.
        for (; pool->used > 0; --pool->used) {
            pool->puffs[pool->used - 1]->SetActive(false);
        }
    }
    const auto plus = [](const Tile& a, const Tile& b) {
        return Tile{a.gridx + b.gridx, a.gridy + b.gridy, a.gridz + b.gridz};
    };
    for (const Tile& tile : tiles) {
        for (const Side& side : SidesOf(hangs, flip)) {
            // Both cells are relative to the object here; its position is added only for the puff.
            // Two floor tiles side by side, {0, 0, 0} and {1, 0, 0}, have eight sides, but the two
            // that face each other are inside, which leaves six puffs.
            const Tile next = plus(tile, side.next);
            const bool isInside =
                std::ranges::any_of(tiles, [&](const Tile& each) { return each.EqualTo(next); });
            if (!isInside) AddDust(plus(position, tile), side);
        }
    }
}

void DustManager::AddDust(const Tile& cell, const Side& side) {
    Pool& pool = side.isSmall ? _small : _big;
    // The pool grows only when all its puffs are in use.
    if (pool.used == pool.puffs.size()) {
        pool.puffs.push_back(&engine::Clone(*pool.prefab, &object(), false));
    }
    SceneObject& puff = *pool.puffs[pool.used++];
    const Vec3 size{Matrix::UNIT_MATRIX_Y, Matrix::UNIT_MATRIX_Z, Matrix::UNIT_MATRIX_X};
    puff.SetPosition(Matrix::GetVector3FromTile(cell) + side.place * size);
    // Set each time, because a used puff may have lain along another edge before.
    ApplyTransforms::ApplyRotation(puff, side.flip, side.zRotation);
    puff.SetActive(true);
    puff.GetComponent<engine::ParticleSystem>()->Play();
}
