/*
 * Converts cells, turns and walking steps between text and structs, and turns footprints about
 * their anchor. Catalog text goes through GetTilesFromObjCatString, which reads single cells
 * itself and hands blocks to TileGenerator; ApplyFlipToTiles can then turn the result in place.
 * Numbers rejects an entry if a field it needs is no number. The footprint and step lists drop
 * such an entry and go on, while reading a Tile from a record throws.
 */
#include "data/rooms/Tile.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "data/rooms/TileGenerator.h"
#include "data/rooms/TileManager.h"
#include "engine/core/Text.h"
#include "services/gameserver/DataObject.h"

#include <algorithm>
#include <array>
#include <stdexcept>

namespace {

// The first N fields as numbers; nothing if one is missing or isn't a number.
template<std::size_t N>
std::optional<std::array<int, N>> Numbers(const std::vector<std::string_view>& fields) {
    std::array<int, N> numbers;
    if (fields.size() < N) return std::nullopt;
    for (std::size_t i = 0; i < N; ++i) {
        const auto number = engine::ParseInt(fields[i]);
        if (!number) return std::nullopt;
        numbers[i] = *number;
    }
    return numbers;
}

} // namespace

// Wraps by way of FromInt: G270 is 3, and 4 is out of range, which gives G0.
FlipTypes FlipUtils::GetNextFlip(FlipTypes flip) {
    return FromInt(static_cast<int>(flip) + 1);
}

// G0 needs its own case, because FromInt would turn -1 into G0 again.
FlipTypes FlipUtils::GetPrevFlip(FlipTypes flip) {
    return flip == FlipTypes::G0 ? FlipTypes::G270 : FromInt(static_cast<int>(flip) - 1);
}

FlipTypes FlipUtils::FromInt(int flip) {
    return flip >= 0 && flip < 4 ? static_cast<FlipTypes>(flip) : FlipTypes::G0;
}

bool Tile::EqualTo(const Tile& tile) const {
    return gridx == tile.gridx && gridy == tile.gridy && gridz == tile.gridz;
}

std::string Tile::getTrama() const {
    return std::to_string(gridx) + "," + std::to_string(gridy) + "," + std::to_string(gridz);
}

std::string Tile::ToString() const {
    return "(" + getTrama() + ")";
}

std::string Tile::getTramaWithTile() const {
    return getTrama() + "," + std::to_string(static_cast<int>(type));
}

void Tile::ApplyFlip(FlipTypes flip) {
    // The old values are kept, since the first assignment overwrites one that the second may need.
    // The cell (2,1) becomes (-1,2) at G90, (-2,-1) at G180 and (1,-2) at G270; height and type
    // stay.
    const int x = gridx;
    const int y = gridy;
    switch (flip) {
    case FlipTypes::G0:
        break;
    case FlipTypes::G90:
        gridx = -y, gridy = x;
        break;
    case FlipTypes::G180:
        gridx = -x, gridy = -y;
        break;
    case FlipTypes::G270:
        gridx = y, gridy = -x;
        break;
    }
}

void Tile::ApplyFlipToTiles(std::vector<Tile>& tiles, FlipTypes flip) {
    for (Tile& tile : tiles) {
        tile.ApplyFlip(flip);
    }
}

std::optional<Tile> Tile::GetUnicTileFromString(std::string_view text) {
    const auto numbers = Numbers<4>(engine::Split(text, ','));
    if (!numbers) return std::nullopt;
    const auto [x, y, z, type] = *numbers;
    return Tile{x, y, z, static_cast<TileTypes>(type)};
}

std::vector<Tile> Tile::GetTilesFromObjCatString(std::string_view text) {
    std::vector<Tile> tiles;
    for (std::string_view entry : engine::Split(text, ';')) {
        const auto fields = engine::Split(entry, ',');
        // An entry with another number of fields is passed over without a log; the log below is
        // for entries of the right length that fail.
        if (fields.size() != 4 && fields.size() != 7) continue;
        bool read = false;
        if (fields.size() == 7) {
            const auto n = Numbers<7>(fields);
            // The cells gathered so far count towards the size limit, so a block must fit together
            // with what came before it.
            read = n && TileGenerator::AddBlock(
                            tiles, {(*n)[0], (*n)[1], (*n)[2], (*n)[3], (*n)[4], (*n)[5]},
                            static_cast<TileTypes>((*n)[6]));
        } else if (const auto tile = GetUnicTileFromString(entry)) {
            tiles.push_back(*tile);
            read = true;
        }
        if (!read) Qelm_DebugConsole::ErrorLog("Tile:GetTilesFromObjCatString", entry);
    }
    return tiles;
}

bool Tile::HasTileTypeObjectWall(const std::vector<Tile>& tiles) {
    return std::ranges::any_of(tiles, TileManager::IsTileTypeObjectWall, &Tile::type);
}

// Takes the exact type OBJECT_WALL, while HasTileTypeObjectWall also accepts OBJECT_WALL_EMPTY and
// OBJECT_WALL_FLY, so this list can be empty although that returns true.
std::vector<Tile> Tile::GetTilesTypeObjectWall(const std::vector<Tile>& tiles) {
    std::vector<Tile> found;
    std::ranges::copy_if(tiles, std::back_inserter(found),
                         [](const Tile& tile) { return tile.type == TileTypes::OBJECT_WALL; });
    return found;
}

std::vector<TileWalk> TileWalk::ListFromString(std::string_view text) {
    std::vector<TileWalk> steps;
    for (std::string_view entry : engine::Split(text, ';')) {
        auto fields = engine::Split(entry, ',');
        if (fields.size() != 5) continue;
        const std::string_view user = fields.front();
        // Numbers reads from the front, so the user has to go first. The copy in user isn't
        // affected by the erase.
        fields.erase(fields.begin());
        const auto numbers = Numbers<4>(fields);
        if (!numbers) continue;
        const auto [x, y, z, orientation] = *numbers;
        steps.push_back({std::string(user), {x, y, z}, orientation});
    }
    return steps;
}

void ReadValue(const services::DataObject& in, std::string_view key, Tile& tile) {
    const auto read = Tile::GetUnicTileFromString(in.GetText(key));
    // Throws before the assignment, so a failed read leaves tile as it was.
    if (!read) throw std::invalid_argument(std::string(key) + " is no cell");
    tile = *read;
}

void WriteValue(services::DataObject& out, std::string_view key, const Tile& tile) {
    out.PutText(key, tile.getTramaWithTile());
}

void ReadValue(const services::DataObject& in, std::string_view key, FlipTypes& flip) {
    flip = FlipUtils::FromInt(in.GetInt(key));
}
