/*
 * Describes catalog objects with their nested parts, and answers questions about a loaded object's
 * footprint, tags, stickers and look. The footprint and the look for a forbidden place are worked
 * out at the first request and then kept in the mutable members. UpdateData drops both, but code
 * that changes tilesString or materialStruct directly does not, and would go on getting the old
 * results.
 */
#include "data/catalogs/ObjectCatalogItem.h"

#include "data/GameData.h"
#include "data/catalogs/CatalogKeys.h"
#include "data/catalogs/SurfaceTypeManager.h"

#include <algorithm>

template<>
struct Describe<MaterialStructObjCat> {
    static constexpr RecordInfo Info{"MaterialStructObjCat"};
    static void Keys(auto& key, auto& r) {
        key("idItem", r.id);
        key("inactive", r.inactive);
        key("uneditable", r.uneditable);
        key("surfaceType", r.surfaceType);
        key("materialColor", r.materialColor);
        key("noApplyColor", r.noApplyColor);
    }
};
DEFINE_RECORD(MaterialStructObjCat);

template<>
struct Describe<ObjectExtraPropsObjCatState> {
    static constexpr RecordInfo Info{"ObjectExtraPropsObjCatState"};
    static void Keys(auto& key, auto& r) {
        key("extraPropSound", r.sound);
        key("extraPropTiles", r.tilesString);
    }
};
DEFINE_RECORD(ObjectExtraPropsObjCatState);

template<>
struct Describe<ObjectExtraPropsObjCat> {
    static constexpr RecordInfo Info{"ObjectExtraPropsObjCat"};
    static void Keys(auto& key, auto& r) {
        key("type", r.type);
        key("extraPropClassProperty", r.classProperty);
        key("extraPropState", r.states);
        key("materialLayer", r.materialLayer);
    }
};
DEFINE_RECORD(ObjectExtraPropsObjCat);

template<>
struct Describe<ObjectCatalogItem> {
    static constexpr RecordInfo Info{"ObjectCatalogItem"};
    static void Keys(auto& key, auto& r) {
        CatalogKeys::Named(key, r);
        CatalogKeys::Priced(key, r);
        key("objectType", r.objectType);
        key("tiles", r.tilesString);
        key("materialObjCat", r.materialStruct);
        key("materialInstance", r.materialInstance);
        key("rareType", r.rareType);
        key("member", r.member);
        key("isExchangeable", r.isExchangeable);
        key("isRemovable", r.isRemovable);
        key("affectSameType", r.affectSameType);
        key("extraProps", r.extraProps);
        key("extraPropsInstance", r.extraPropsDefault);
        key("tags", r.tags);
        CatalogKeys::Listed(key, r);
        key("scaleInCatalog", r.scaleInCatalog);
    }
};
DEFINE_RECORD(ObjectCatalogItem);

// The id of -1 is what isUnreadable tests for. The surface type keeps its default of 0.
MaterialStructObjCat MaterialStructObjCat::Unreadable() {
    return {
        .id = -1, .inactive = true, .uneditable = true, .materialColor = {}, .noApplyColor = true};
}

// Copies everything from `newer` except the id, the model, its preview and the flag for sorting.
void ObjectCatalogItem::UpdateData(const AbstractCatalogItem& newer) {
    const auto* object = dynamic_cast<const ObjectCatalogItem*>(&newer);
    // A row of another kind is ignored and changes nothing.
    if (!object) return;
    // Starts from a full copy and puts this object's own values back, so a field added to the
    // class is updated without a change here.
    ObjectCatalogItem updated = *object;
    updated.idItem = idItem;
    updated.namePrefab = std::move(namePrefab);
    updated.snapshot = std::move(snapshot);
    updated.isInInventoryFlagForSorting = isInInventoryFlagForSorting;
    // Both results are worked out again at the next request. References handed out earlier by
    // tiles() or GetInvalidMaterialObjCat() no longer hold after the assignment.
    updated._invalidMaterial.reset();
    updated._tiles.reset();
    *this = std::move(updated);
}

const std::vector<Tile>& ObjectCatalogItem::tiles() const {
    // An empty footprint is kept too, so a string that yields no tiles is parsed only once.
    if (!_tiles) _tiles = Tile::GetTilesFromObjCatString(tilesString);
    return *_tiles;
}

static bool AllowsStickers(const MaterialStructObjCat& part) {
    const SurfaceItem* surface = GameData::surfaceManager().GetSurfaceItem(part.surfaceType);
    // A part whose surface type is unknown takes no stickers.
    return surface && surface->allowSticker;
}

const std::vector<MaterialStructObjCat>& ObjectCatalogItem::GetInvalidMaterialObjCat() const {
    if (_invalidMaterial) return *_invalidMaterial;
    // Works on a copy, so that materialStruct keeps the real look.
    _invalidMaterial = materialStruct;
    for (MaterialStructObjCat& part : *_invalidMaterial) {
        part.materialColor = "Mat_InvalidMaterial";
        part.noApplyColor = true;
        if (AllowsStickers(part)) part.inactive = true; // hides stickers while the tint is shown
        // Must come after the sticker test, which looks up the surface by this very field.
        part.surfaceType = 0;
    }
    return *_invalidMaterial;
}

const ObjectExtraPropsObjCat*
ObjectCatalogItem::GetExtraPropObjCatByType(std::string_view type) const {
    const auto found = std::ranges::find(extraProps, type, &ObjectExtraPropsObjCat::type);
    // An empty type finds nothing, even if a property has an empty type. Otherwise the first match
    // wins, and the pointer leads into extraProps, so UpdateData can invalidate it.
    return type.empty() || found == extraProps.end() ? nullptr : &*found;
}

bool ObjectCatalogItem::HasTag(int tag) const {
    // An object whose tags are absent has no tag at all.
    return tags && std::ranges::count(*tags, tag) > 0;
}

bool ObjectCatalogItem::AllowStickers() const {
    return std::ranges::any_of(materialStruct, AllowsStickers);
}

// Judged by the tiles of the footprint, not by objectType, which is what IsWall looks at.
bool ObjectCatalogItem::IsWallObject() const {
    return Tile::HasTileTypeObjectWall(tiles());
}
