#pragma once

#include "rooms/bag/UI_AbstractBagPaintManager.h"

class UI_BagPanelTagManager;

// The colours. There are many: tags narrow them down to one family.
class UI_BagColorManager : public UI_AbstractBagPaintManager {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::BAG_COLORS; }
    ItemType itemType() const override { return ItemType::COLOR; }

    void Open() override;

protected:
    void OnCreated() override;
    void OnClose() override;

    BagItems GetListElements() override;
    bool Fits(int idItem, const Layers& layers) const override; // all of the parts
    const BagItems& Owned() const override;
    const std::vector<int>& TakenBy(const SurfaceItem& surface) const override;

private:
    void OnTagSelected(const std::vector<int>& tags);

    engine::Ref<UI_BagPanelTagManager> _bagTagManager;
    std::vector<int> _tagsSelected;
};
