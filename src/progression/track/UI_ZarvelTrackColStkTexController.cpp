/*
 * Shows a colour, sticker or pattern as a tinted background with a loaded picture over it. SetData
 * looks up the step's items in the catalogs and passes the first one of these three kinds to its
 * setter. The setters set both the background and the loader, because the same card shows
 * different kinds in turn.
 */
#include "progression/track/UI_ZarvelTrackColStkTexController.h"

#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "data/GameData.h"
#include "data/bags/ZarvelTrackBagItem.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/SurfaceTypeManager.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Shape.h"
#include "rooms/bag/ShowSticker.h"

ENGINE_COMPONENT(UI_ZarvelTrackColStkTexController);

using engine::Color;

void UI_ZarvelTrackColStkTexController::Fields(engine::FieldList& f) {
    f("_imgBackground", _imgBackground)("_loader2DObject", _loader2DObject);
}

bool UI_ZarvelTrackColStkTexController::SetData(const ZarvelTrackBagItem& step) {
    // Stops the picture of the previous step before a new one is chosen, and also when nothing is
    // found to show.
    Cancel();
    for (const StructItemData& item : step.structItemData) {
        const auto* row = AbstractCatalogItem::GetItemFactory(item.itemType, item.idItem);
        // A null row fails all three casts and is skipped, just like an item of another kind. With
        // an object followed by two colours, the first colour is shown.
        if (const auto* color = dynamic_cast<const ColorCatalogItem*>(row)) {
            SetColor(*color);
        } else if (const auto* sticker = dynamic_cast<const StickerCatalogItem*>(row)) {
            SetSticker(*sticker);
        } else if (const auto* texture = dynamic_cast<const TextureCatalogItem*>(row)) {
            SetTexture(*texture);
        } else {
            continue;
        }
        return true;
    }
    return false;
}

void UI_ZarvelTrackColStkTexController::SetColor(const ColorCatalogItem& color) {
    // A colour needs no picture: the background alone shows it.
    _loader2DObject->object().SetActive(false);
    _imgBackground->SetColor(color.color);
}

void UI_ZarvelTrackColStkTexController::SetSticker(const StickerCatalogItem& sticker) {
    // White replaces the colour that an earlier step may have left behind the picture.
    _imgBackground->SetColor(Color{1, 1, 1, 1});
    _loader2DObject->object().SetActive(true);
    ShowSticker(*_loader2DObject, sticker);
}

// Patterns for floors are partly transparent: they need the colour of wood behind them.
void UI_ZarvelTrackColStkTexController::SetTexture(const TextureCatalogItem& texture) {
    constexpr int Wood = 20;
    const bool isWood =
        GameData::surfaceManager().GetSurfaceTypeOfIdTextureForPreview(texture.idItem) == Wood;
    _imgBackground->SetColor(isWood ? Color{1, 0.776f, 0.592f, 1} : Color{1, 1, 1, 1});
    _loader2DObject->object().SetActive(true);
    // Tint and scale are set outright, so the pattern doesn't depend on what was shown through the
    // same loader before.
    _loader2DObject->imageContainer().SetColor(Color{1, 1, 1, 1});
    // Its card is square, and hides the disc.
    _loader2DObject->imageContainer().object().SetLocalScale(engine::Vec3(1.2f));
    _loader2DObject->Load(texture.nameSnaphsot);
}

void UI_ZarvelTrackColStkTexController::Cancel() {
    _loader2DObject->Cancel();
}
