/*
 * Draws the contents of an offer: the pack's picture, its amount, and a grid with one cloned cell
 * for each thing that has a picture. Show removes the cells of the previous offer, gathers the
 * picture names, sizes the grid for that number and then clones the cells.
 */
#include "store/offers/OfferContents.h"

#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "data/GameData.h"
#include "data/avatars/BodySectionRules.h"
#include "data/catalogs/BankBundleCatalogItem.h"
#include "data/catalogs/BodyPartsCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Picture.h"
#include "engine/ui/RectTransform.h"
#include "rooms/bag/ItemPicture.h"

ENGINE_COMPONENT(OfferContents);

void OfferContents::Fields(engine::FieldList& f) {
    f("_imgPack", _imgPack)("_txtAmount", _txtAmount)("_things", _things)("_thing", _thing);
}

static std::string PictureOf(const StructItemData& thing) {
    // The catalog row's own type decides. Furniture has one snapshot, garments are shown in the
    // male version, and any other row or a missing one gives an empty name, which Show leaves out.
    const auto* row = AbstractCatalogItem::GetItemFactory(thing.itemType, thing.idItem);
    if (const auto* piece = dynamic_cast<const ObjectCatalogItem*>(row))
        return piece->GetSnapshotName();
    const auto* garment = dynamic_cast<const BodyPartsCatalogItem*>(row);
    return garment ? garment->GetSnapshotName(SexMale) : std::string();
}

// Sizes `count` cells to fill the grid, with the number of columns that makes them largest.
static void Fill(engine::GridLayout& grid, std::size_t count) {
    // With one extra spacing added, every column and row can be counted as a cell plus its
    // spacing.
    const engine::Vec2 room = grid.GetComponent<engine::RectTransform>()->Size() + grid.spacing();
    float largest = 0;
    for (std::size_t columns = 1; columns <= count; ++columns) {
        // Rows are rounded up. With room 320 x 110 and 4 things, 2 columns give a side of 55, 3
        // columns also 55 and are skipped, and 4 columns give 80 and win.
        const engine::Vec2 cell = room / engine::Vec2(columns, (count + columns - 1) / columns);
        const float side = std::min(cell.x, cell.y);
        if (side < largest * 1.05f) continue; // hardly larger: not worth a gap in the last row
        largest = side;
        grid.SetColumns(static_cast<int>(columns));
        grid.SetCellSize(cell - grid.spacing());
    }
}

void OfferContents::Show(const BankBundleCatalogItem& offer) {
    _imgPack->SetSprite(offer.namePrefab);
    _txtAmount->SetText(Qelm_Utils::GetNumberWithGroups(offer.amount));

    for (const auto& shown : _things->object().GetComponentsBelow<ItemPicture>()) {
        // Spares the cell that is the template, since the new cells are cloned from it.
        if (shown->object().parent() != _thing.get()) shown->object().parent()->Destroy();
    }
    std::vector<std::string> pictures;
    for (const StructItemData& thing : offer.listStructItemData) {
        std::string key = PictureOf(thing);
        if (!key.empty()) pictures.push_back(std::move(key));
    }
    // Counts pictures, not things, so that a thing without a picture leaves no empty cell.
    Fill(*_things, pictures.size());
    for (const std::string& key : pictures) {
        engine::Clone(*_thing, &_things->object()).GetComponentBelow<ItemPicture>()->Load(key);
    }
}
