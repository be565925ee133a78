/*
 * Builds the starting state of the rooms and the list of which paints each surface accepts.
 * Constant tables name the floors, walls and stairs of a room; Furnish resolves those names
 * against an object catalog and yields the room's objects. One GetCatalogRoomData works on a given
 * catalog and leaves the objects without owner or instance id; the other calls it with the game's
 * catalog and then fills in both. GetListSurfaceItems is independent of the rooms and works from
 * the colour and texture catalogs.
 */
#include "data/GameData.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/SurfaceTypeManager.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "data/players/UserInformation.h"
#include "data/rooms/RoomData.h"
#include "data/rooms/RoomInformation.h"
#include "offline/InstanceIdGenerator.h"
#include "offline/tables/LocalCatalog.h"

#include <algorithm>
#include <numeric>
#include <span>

namespace {

// A floor, wall or stair of a new room. Its paints are those of the model `look`, which is mostly
// the piece's own model.
struct Piece {
    // Both names are looked up as prefab names in the object catalog. Floor_e, for example, is
    // placed as its own model but takes the materials of Floor_a.
    const char* model;
    const char* look;
    Tile position;
    FlipTypes flip = FlipTypes::G0;
};

// Several pieces of one floor or wall share their anchor's cell.
constexpr Piece Small[] = {{"Floor_e", "Floor_a", {3, 2, 1}},
                           {"Wall_floor_e_A1", "Wall_floor_g_1", {3, 1, 2}},
                           {"Wall_floor_e_A2", "Wall_floor_g_1", {3, 1, 2}},
                           {"Wall_floor_e_A3", "Wall_floor_g_1", {3, 1, 2}}};
// The two stairs are the same model, turned alike and set on neighbouring cells, 18 and 17 in the
// second coordinate.
constexpr Piece Loft[] = {{"Floor_g_a1", "Floor_g_a1", {11, 3, 1}},
                          {"Floor_g_a3", "Floor_g_a1", {15, 3, 2}},
                          {"Floor_g_top", "Floor_g_a1", {15, 3, 11}},
                          {"Wall_floor_g_1", "Wall_floor_g_1", {11, 2, 2}},
                          {"Wall_floor_g_2", "Wall_floor_g_1", {15, 2, 12}},
                          {"Wall_floor_g_3", "Wall_floor_g_1", {15, 2, 3}},
                          {"Stair", "Stair", {14, 18, 2}, FlipTypes::G90},
                          {"Stair", "Stair", {14, 17, 2}, FlipTypes::G90}};
constexpr Piece Hall[] = {{"Floor_a", "Floor_a", {11, 3, 1}},
                          {"Wall_floor_a_3", "Wall_floor_g_1", {11, 2, 2}}};

// For pieces that wear their own materials. As model and look are then one name, a model missing
// from the catalog counts as a missing look and ends Furnish.
constexpr Piece Own(const char* model, const Tile& position) {
    return {model, model, position};
}
constexpr Tile AtF{4, 4, 2};
constexpr Piece Terrace[] = {Own("Floor_f_a1", AtF),      Own("Floor_f_a2", AtF),
                             Own("Floor_f_a3", AtF),      Own("Wall_floor_f_A1", AtF),
                             Own("Wall_floor_f_A2", AtF), Own("Wall_floor_f_A3", AtF)};
constexpr Tile AtH{9, 24, 2};
constexpr Piece House[] = {
    Own("Floor_H_2nd_a", AtH),       Own("Floor_H_2nd_b", AtH),      Own("Floor_H_2nd_c", AtH),
    Own("Floor_H_3rd_a", AtH),       Own("Floor_H_3rd_b", AtH),      Own("Floor_H_3rd_c", AtH),
    Own("Floor_H_3rd_d", AtH),       Own("Floor_H_pb", AtH),         Own("Wall_Floor_H_2nd_a", AtH),
    Own("Wall_Floor_H_2nd_b", AtH),  Own("Wall_Floor_H_2nd_c", AtH), Own("Wall_Floor_H_3rd_a", AtH),
    Own("Wall_Floor_H_3rd_a2", AtH), Own("Wall_Floor_H_3rd_b", AtH), Own("Wall_Floor_H_3rd_c", AtH),
    Own("Wall_Floor_H_3rd_d", AtH),  Own("Wall_Floor_H_pb", AtH)};

// Stops at a piece whose look isn't in the catalog: the room's other walls need the same look.
std::vector<RoomObjectData> Furnish(std::span<const Piece> pieces, const ObjectCatalog& catalog) {
    // Holds the pieces placed so far. When the loop stops early, this shorter list is still
    // returned, without a log entry.
    std::vector<RoomObjectData> objects;
    for (const Piece& piece : pieces) {
        ObjectCatalogItem* row = catalog.GetItemByPrefabName(piece.model);
        const ObjectCatalogItem* look = catalog.GetItemByPrefabName(piece.look);
        // Tested before the row, so a piece that lacks both ends the loop instead of being
        // skipped. If only Wall_floor_g_1 is missing, the small room gets its floor and no walls.
        if (!look) break;
        // Reached only when the look exists under another name than the model, as with Floor_g_a3,
        // which wears Floor_g_a1. Just this piece is left out.
        if (!row) continue;
        // The object refers to the catalog's row through a pointer, so the catalog must outlive
        // the rooms. Materials come from the look, but the extra properties come from the piece's
        // own row.
        objects.push_back({.objCat = row,
                           .position = piece.position,
                           .flip = piece.flip,
                           .materialInstance = look->materialInstance,
                           .extraProps = row->extraPropsDefault});
    }
    return objects;
}

} // namespace

std::vector<RoomData> LocalCatalog::GetCatalogRoomData(const ObjectCatalog& catalog) {
    // The template for the other rooms with a grid: they copy it and then change single fields. A
    // new value here therefore also reaches each copy that doesn't set that field itself. The
    // copies are taken before any objects are added.
    const RoomData small{.idRoom = 0,
                         .maxUsers = 20,
                         .maxx = 35,
                         .maxy = 33,
                         .maxz = 20,
                         .unitMatrixz = 0.3f,
                         .initialPosition = {6, 2, 2},
                         .initialOrientation = 5,
                         .cameraPosition = {2.75f, 0.6f, 5.6f},
                         .cameraSize = 37,
                         .startZoom = 8,
                         .minZoom = 15,
                         .maxZoom = 50,
                         .limitDragPositionMin = {-7, 0, 0},
                         .limitDragPositionMax = {20, 0, 18}};

    // Keeps the small room's start zoom, minimum zoom and orientation.
    RoomData loft = small;
    loft.idRoom = RoomInformation::Loft;
    loft.maxUsers = 30;
    loft.maxx = loft.maxy = loft.maxz = 40;
    loft.initialPosition = {12, 10, 2};
    loft.cameraPosition = {5.15f, 0.62f, 8.5f};
    loft.cameraSize = 34;
    loft.maxZoom = 55;
    loft.limitDragPositionMin = {-12, 0, -10};
    loft.limitDragPositionMax = {23, 0, 23};

    RoomData hall = small;
    hall.idRoom = 2;
    hall.maxUsers = 10;
    // The height maxz isn't set here and stays at the 20 of the small room.
    hall.maxx = hall.maxy = 40;
    hall.initialPosition = {12, 10, 2};
    hall.cameraPosition = {3.85f, 0.62f, 8.8f};
    hall.cameraSize = 65;
    hall.startZoom = 5;
    hall.minZoom = 30;
    hall.maxZoom = 80;
    hall.limitDragPositionMin = {-2, 0, 0};
    hall.limitDragPositionMax = {17, 0, 16};

    // Differs from the small room in its id alone, and is given the same pieces below.
    RoomData room = small;
    room.idRoom = RoomInformation::Room;

    // Camera position, camera size and zoom limits stay those of the small room.
    RoomData terrace = small;
    terrace.idRoom = 4;
    terrace.maxUsers = 30;
    terrace.maxx = terrace.maxy = 38;
    terrace.maxz = 25;
    terrace.initialPosition = {5, 5, 2};
    terrace.limitDragPositionMin = {-7, 0, -5};
    terrace.limitDragPositionMax = {20, 0, 25};

    RoomData house = small;
    house.idRoom = RoomInformation::NewBigRoom;
    house.maxUsers = 40;
    house.maxx = house.maxy = 48;
    house.maxz = 30;
    house.initialPosition = {4, 14, 11};
    house.cameraPosition = {7, 3.32f, 4.1f};
    house.cameraSize = 32;
    house.maxZoom = 60;
    house.limitDragPositionMin = {-10, 0, -10};
    house.limitDragPositionMax = {30, 0, 30};

    // The outside areas have no grid.
    RoomData park{.idRoom = RoomInformation::Park,
                  .maxUsers = 40,
                  .initialPosition = {26, 23, 10},
                  .initialOrientation = 5,
                  .initialPositionOutside = {-14.5f, 2.5f, 0},
                  .cameraPosition = {-15.15f, 2.4f, 3.12f},
                  .cameraSize = 44,
                  .startZoom = 8,
                  .minZoom = 15,
                  .maxZoom = 55,
                  .limitDragPositionMin = {-25, 0, -9},
                  .limitDragPositionMax = {16, 0, 25}};

    RoomData forest{.idRoom = RoomInformation::Forest,
                    .maxUsers = 45,
                    .initialPosition = {144, 97, 32},
                    .initialOrientation = 6,
                    .initialPositionOutside = {33.9f, 4.53f, 51.5f},
                    .cameraPosition = {29.9f, 4.5f, 51.46f},
                    .cameraSize = 55,
                    .startZoom = 8,
                    .minZoom = 15,
                    .maxZoom = 80,
                    .limitDragPositionMin = {-30, 0, -12},
                    .limitDragPositionMax = {45, 0, 80}};

    // Has the small room's grid but receives no pieces, since it stands behind the rooms that
    // contents covers.
    RoomData tileGame = small;
    tileGame.idRoom = RoomInformation::TileGameRoom;
    tileGame.maxUsers = 8;
    tileGame.cameraPosition = {7.75f, 0.6f, 6.9f};
    tileGame.startZoom = 9;

    // The first six entries must stay in the order of contents, because the loop pairs them by
    // index and not by idRoom. A room inserted among them needs its span at the same place; rooms
    // without pieces belong at the end.
    std::vector<RoomData> rooms{small, loft, hall, room, terrace, house, park, forest, tileGame};
    const std::span<const Piece> contents[] = {Small, Loft, Hall, Small, Terrace, House};
    for (std::size_t i = 0; i < std::size(contents); ++i) {
        rooms[i].objects = Furnish(contents[i], catalog);
    }
    return rooms;
}

// Needs the object catalog and the user information in GameData to be filled beforehand, and the
// objects keep pointing into that catalog. The instance ids are requested again on each call, so
// they aren't a stable key for a piece.
std::vector<RoomData> LocalCatalog::GetCatalogRoomData() {
    std::vector<RoomData> rooms = GetCatalogRoomData(GameData::objectCatalog());
    for (RoomData& room : rooms) {
        for (RoomObjectData& object : room.objects) {
            object.userId = GameData::userInformation().userId;
            object.idInstance = InstanceIdGenerator::GetInstanceIdText();
        }
    }
    return rooms;
}

std::vector<SurfaceItem> LocalCatalog::GetListSurfaceItems() {
    // Filled with the ids 0 to 127; the sticker catalog isn't consulted, so a sticker with a
    // higher id isn't offered on any surface.
    std::vector<int> stickers(128);
    std::iota(stickers.begin(), stickers.end(), 0);
    std::vector<int> colors;
    for (const ColorCatalogItem& color : GetCatalogColorsLocal()) {
        colors.push_back(color.idItem);
    }

    std::vector<int> textures;
    for (const TextureCatalogItem& texture : GetCatalogTextures()) {
        textures.push_back(texture.idItem);
    }
    // The binary searches in addTextured need ascending ids, which the catalog's file order
    // doesn't promise.
    std::ranges::sort(textures);

    std::vector<SurfaceItem> surfaces;
    // Copies the colours as they are now, so the list must be complete before the first call. The
    // reference it returns is valid only until the next surface is added, which may move the
    // vector's storage.
    const auto add = [&](int id) -> SurfaceItem& {
        return surfaces.emplace_back(SurfaceItem{.id = id, .allowColor = true, .colors = colors});
    };
    // Takes the ids from firstTexture up to but not including end, so neighbouring ranges don't
    // overlap: texture 499 goes to surface 20, and 500 goes to surface 40. A range without
    // textures gives an empty list, with allowTexture still set.
    const auto addTextured = [&](int id, int firstTexture, int end) -> SurfaceItem& {
        SurfaceItem& surface = add(id);
        surface.allowTexture = true;
        surface.textures.assign(std::ranges::lower_bound(textures, firstTexture),
                                std::ranges::lower_bound(textures, end));
        return surface;
    };
    const auto addForStickers = [&](int id) {
        SurfaceItem& surface = add(id);
        surface.allowSticker = true;
        surface.stickers = stickers;
    };
    // The surfaces 0 to 6 take colours only.
    for (int plain = 0; plain <= 6; ++plain) {
        add(plain);
    }
    addTextured(20, 0, 500);                        // floors
    addTextured(40, 500, 1000);                     // walls
    addForStickers(41);                             // on walls
    addForStickers(60);                             // on objects
    // The colour list stays filled here; only the flag turns colours off, so readers must test
    // allowColor first. Textures from 2000 up fall into none of the three ranges.
    addTextured(61, 1000, 2000).allowColor = false; // framed pictures
    return surfaces;
}
