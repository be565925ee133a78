#pragma once

#include "data/rooms/TileTypes.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace services {
class DataObject;
}

// A cell of a room's grid, or of an object's footprint. In a footprint, the coordinates are
// relative to the object's anchor.
struct Tile {
    int gridx = 0; // along the world's Z
    int gridy = 0; // along the world's X
    int gridz = 0; // upwards
    TileTypes type = TileTypes::EMPTY;

    bool operator==(const Tile&) const = default;
    bool EqualTo(const Tile& tile) const; // ignores the type

    std::string ToString() const;         // (x,y,z)
    std::string getTrama() const;         // x,y,z
    std::string getTramaWithTile() const; // x,y,z,type

    // Turns the cell about the anchor.
    void ApplyFlip(FlipTypes flip);
    static void ApplyFlipToTiles(std::vector<Tile>& tiles, FlipTypes flip);

    // Reads "x,y,z,type" and ignores further fields. Returns nothing unless these four are numbers.
    static std::optional<Tile> GetUnicTileFromString(std::string_view text);

    // Reads a footprint: entries separated by ";", each one cell "x,y,z,type" or one block
    // "x0,x1,y0,y1,z0,z1,type". What cannot be read, or is larger than any room, is logged and left
    // out.
    static std::vector<Tile> GetTilesFromObjCatString(std::string_view text);

    static bool HasTileTypeObjectWall(const std::vector<Tile>& tiles);
    static std::vector<Tile> GetTilesTypeObjectWall(const std::vector<Tile>& tiles);
};

// One step of a walking user, as the server sends it with each tick.
struct TileWalk {
    std::string idUser;
    Tile tile;
    int orientation = 0; // 0 to 7

    // Reads "user,x,y,z,orientation;..."; entries of another form are skipped.
    static std::vector<TileWalk> ListFromString(std::string_view text);
};

// These let a record have a Tile, sent as "x,y,z,type", or a FlipTypes, sent as its number.
void ReadValue(const services::DataObject& in, std::string_view key, Tile& tile);
void WriteValue(services::DataObject& out, std::string_view key, const Tile& tile);
void ReadValue(const services::DataObject& in, std::string_view key, FlipTypes& flip);
