#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

class BankBundleCatalogItem;

namespace engine {
class GridLayout;
class Label;
class Picture;
} // namespace engine

// Shows what an offer contains: the pack, its coins, and a picture of every thing in it.
class OfferContents : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void Show(const BankBundleCatalogItem& offer);

private:
    engine::Ref<engine::Picture> _imgPack;
    engine::Ref<engine::Label> _txtAmount;
    engine::Ref<engine::GridLayout> _things; // always shows all things: the fewer, the larger
    engine::Ref<engine::SceneObject> _thing;
};
