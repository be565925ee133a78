#pragma once

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "data/ItemType.h"
#include "engine/core/Routine.h"

class AbstractCatalogItem;
class UI_CatalogPreviewCraftPanel;
class UI_CatalogPreviewObjectBuyPanel;
class UI_CatalogPreviewObjectItem;

// What is chosen in the store, as a model, and below it what it takes to have it. A press on the
// button is told to the tabs; what comes of it is celebrated here.
class UI_CatalogPreviewObjectManager : public Qelm_UI_AbstractElement, public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::CATALOG_PREVIEW_OBJECT; }

    engine::Event<ItemType> OnBuyItemClick;

    // The kind is the tab's: COMPONENT crafts the object. Null closes the preview.
    void OnSelectObject(AbstractCatalogItem* item, ItemType itemType);
    void UpdatePreviewObject(); // bags, coins or energy have changed
    void SetColor(int idColor); // for what is shown on a wall or a floor
    void SetLoading(bool loading);
    void Close() override;

    UI_CatalogPreviewObjectBuyPanel& GetBuyPanel() const { return *_buyPanel; }
    UI_CatalogPreviewCraftPanel& GetCraftPanel() const { return *_craftPanel; }

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnCreated() override;

private:
    void BuyObject();
    void ReportPurchase() const;
    void Celebrate(AUDIO_CLIPS sound);
    engine::Routine CelebrateCraft();

    engine::Ref<UI_CatalogPreviewObjectItem> _previewObject;
    engine::Ref<UI_CatalogPreviewObjectBuyPanel> _buyPanel;
    engine::Ref<UI_CatalogPreviewCraftPanel> _craftPanel;
    AbstractCatalogItem* _catalogItemSelected = nullptr;
    AbstractCatalogItem* _catalogItemOrdered = nullptr; // the server is asked for it
    ItemType _itemType = ItemType::NONE;
};
