#pragma once

#include "rooms/bag/UI_AbstractBagManager.h"
#include "rooms/edit/SelectedObjectManager.h"

class UI_BagPanelLayerManager;

struct SurfaceItem;

// Base of the tabs whose cards paint the selected object. While an object is selected, they show
// only the paints that its chosen parts accept. A tap on a card paints these parts.
class UI_AbstractBagPaintManager : public UI_AbstractBagManager {
public:
    void Fields(engine::FieldList& f) override;
    void UpdateSelectedObject() override;

protected:
    using Layers = std::vector<SelectedObjectEditableLayerState>;

    void OnCreated() override;
    void OnOpen() override;
    void OnClose() override;
    void MouseUpElement(const BagItem& item, Card& card) override;
    BagItems GetListElements() override;

    // Whether a paint fits the parts that are painted next. For textures and stickers it is enough
    // if one of several parts accepts it.
    virtual bool Fits(int idItem, const Layers& layers) const;
    virtual const BagItems& Owned() const = 0;
    virtual const std::vector<int>& TakenBy(const SurfaceItem& surface) const = 0;
    virtual bool ComesFirst(int /*idItem*/, bool /*isObjectSelected*/) const { return false; }

    bool Takes(const SelectedObjectEditableLayerState& layer, int idItem) const;

private:
    void OnUpdateLayerSelected(ItemType, int) { ListIfChanged(); }

    engine::Ref<UI_BagPanelLayerManager> _bagPanelLayerManager;
};
