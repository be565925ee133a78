/*
 * Fills all catalogs once, when the object is constructed, and then answers lookups in them by
 * type and id. A catalog that can't be initialized stops the construction with an exception, while
 * trouble with the formulas file is only logged. Find is the common way in for code that knows an
 * item only by its type and number, and Worth builds on it.
 */
#include "server/WorldCatalogs.h"

#include "data/catalogs/AnimationCatalogItem.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/ComponentCatalogItem.h"
#include "data/catalogs/EmojiCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TaskCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "data/rooms/CompleteFrom.h"
#include "engine/core/ContentPath.h"
#include "engine/core/Log.h"
#include "offline/tables/LocalCatalog.h"
#include "offline/tables/LocalCatalogBodyParts.h"
#include "offline/tables/LocalCatalogDropSystem.h"
#include "offline/tables/LocalCatalogZarvelTrack.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <fstream>
#include <stdexcept>

static std::map<int, WorldFormula> ReadFormulas() {
    std::map<int, WorldFormula> formulas;
    const auto file = engine::ContentPath("catalogs") / LocalCatalog::FormulasFile;
    // A missing file makes the parser throw, as does a malformed one or a row that lacks a field.
    // The world then starts with the formulas read up to that point.
    try {
        std::ifstream stream(file);
        const auto catalog = nlohmann::json::parse(stream);
        for (const auto& row : catalog.at("list")) {
            // The entry is created here if the id is new, and the reference stays valid while the
            // map grows.
            WorldFormula& formula = formulas[row.at("idItem")];
            formula.isActive = row.at("activeInCatalog");
            for (const auto& unit : row.at("listCraftFormula")) {
                formula.ingredients.push_back({.itemType = ItemType(unit.at("itemType").get<int>()),
                                               .idItem = unit.at("idItem"),
                                               .amount = unit.at("amount")});
            }
        }
    } catch (const std::exception& error) {
        engine::LogError(file.string() + ": " + error.what());
    }
    return formulas;
}

WorldCatalogs::WorldCatalogs() {
    // The lambda is generic because each catalog has its own row type. The name serves only for
    // the error message.
    const auto fill = [](const char* name, auto& catalog, auto rows) {
        if (!catalog.Initialize(std::move(rows)))
            throw std::runtime_error(std::string("an id comes twice in the catalog of ") + name);
    };
    fill("objects", objects, LocalCatalog::GetCatalogObjects());
    fill("components", components, LocalCatalog::GetCatalogComponents());
    fill("colors", colors, LocalCatalog::GetCatalogColors());
    fill("textures", textures, LocalCatalog::GetCatalogTextures());
    fill("stickers", stickers, LocalCatalog::GetCatalogStickers());
    fill("emoji", emoji, LocalCatalog::GetCatalogEmoji());
    fill("animations", animations, LocalCatalog::GetCatalogAnimation());
    fill("tasks", tasks, LocalCatalog::GetCatalogTasks());
    fill("the track", track, LocalCatalogZarvelTrack::GetCatalogZarvelTrack());
    fill("drops", drops, LocalCatalogDropSystem::GetCatalogDropSystem());
    fill("the bank", bank, LocalCatalog::GetCatalogBankBundle());
    fill("body parts", bodyParts, LocalCatalogBodyParts::GetCatalogBodyParts());
    codes = LocalCatalog::GetCatalogSecretCode();
    formulas = ReadFormulas();
    // Must come after the objects are filled, since the rooms are built from that catalog.
    rooms = LocalCatalog::GetCatalogRoomData(objects);
}

// Each case converts a row to its base class, for which the compiler needs the complete row types;
// the header only declares most of them, hence the includes above. Types without a case, such as
// TAG, give null just as an unknown id does, so callers need a single check.
AbstractCatalogItem* WorldCatalogs::Find(ItemType type, int idItem) const {
    switch (type) {
    case ItemType::OBJECT:
        return objects.GetItem(idItem);
    case ItemType::COMPONENT:
        return components.GetItem(idItem);
    case ItemType::COLOR:
        return colors.GetItem(idItem);
    case ItemType::TEXTURE:
        return textures.GetItem(idItem);
    case ItemType::STICKER:
        return stickers.GetItem(idItem);
    case ItemType::BODY_PARTS:
        return bodyParts.GetItem(idItem);
    case ItemType::EMOJI:
        return emoji.GetItem(idItem);
    case ItemType::ANIMATIONS:
        return animations.GetItem(idItem);
    default:
        return nullptr;
    }
}

// Unlike Find, this never returns without a result, so callers need no check but must expect the
// exception. The reference points into `rooms` and is valid only as long as that vector isn't
// changed.
const RoomData& WorldCatalogs::Room(int type) const {
    const auto found = std::ranges::find(rooms, type, &RoomData::idRoom);
    if (found == rooms.end()) throw std::out_of_range("no such type of room");
    return *found;
}

// Changes both lists in place and leaves the row alone. It needs no catalogs, so it can be called
// without an instance.
void WorldCatalogs::Complete(const ObjectCatalogItem& row,
                             std::vector<MaterialStructInstance>& look,
                             std::vector<ObjectExtraPropsInstance>& switches) {
    CompleteFrom(row.materialInstance, look);
    CompleteFrom(row.extraPropsDefault, switches);
}

// An unknown item is worth 0. WorldChanges::Give marks a new item for experience only if this is
// above 0.
int WorldCatalogs::Worth(ItemType type, int idItem) const {
    const AbstractCatalogItem* row = Find(type, idItem);
    return row ? row->GetItemExperience() : 0;
}
