#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

class ColorCatalogItem;
class Load2DObject;
class StickerCatalogItem;
class TextureCatalogItem;
class ZarvelTrackBagItem;

namespace engine {
class Shape;
}

// The colour, pattern or sticker that a step of the track gives.
class UI_ZarvelTrackColStkTexController : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    // Returns false, and shows nothing, while it isn't known which one the player gets.
    bool SetData(const ZarvelTrackBagItem& step);

    void SetColor(const ColorCatalogItem& color);
    void SetSticker(const StickerCatalogItem& sticker);
    void SetTexture(const TextureCatalogItem& texture);

    void Cancel(); // stops loading, for cards that go back to their pool

private:
    engine::Ref<engine::Shape> _imgBackground;
    engine::Ref<Load2DObject> _loader2DObject;
};
