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
struct UserStatisticInformation;

// The store's preview: the chosen item as a model, and below it a panel to buy or craft it. When
// its button is pressed the tabs ask the server; a success is celebrated here.
class UI_CatalogPreviewObjectManager : public Qelm_UI_AbstractElement, public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::CATALOG_PREVIEW_OBJECT; }

    engine::Event<ItemType> OnBuyItemClick;

    // `itemType` is the tab's: with COMPONENT the object is crafted, not bought. A null item closes
    // the preview.
    void OnSelectObject(AbstractCatalogItem* item, ItemType itemType);
    void UpdatePreviewObject(); // call it after bags have changed
    void SetColor(int idColor); // for items that are shown on a wall or a floor
    void SetLoading(bool loading);
    void Close() override;

    UI_CatalogPreviewObjectBuyPanel& GetBuyPanel() const { return *_buyPanel; }
    UI_CatalogPreviewCraftPanel& GetCraftPanel() const { return *_craftPanel; }

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnCreated() override;

private:
    void OnStatisticUpdate(const UserStatisticInformation& change);
    void BuyObject();
    void ReportPurchase() const;
    void Celebrate(AUDIO_CLIPS sound);
    engine::Routine CelebrateCraft();

    engine::Ref<UI_CatalogPreviewObjectItem> _previewObject;
    engine::Ref<UI_CatalogPreviewObjectBuyPanel> _buyPanel;
    engine::Ref<UI_CatalogPreviewCraftPanel> _craftPanel;
    AbstractCatalogItem* _catalogItemSelected = nullptr;
    AbstractCatalogItem* _catalogItemOrdered = nullptr; // what the server was last asked for
    ItemType _itemType = ItemType::NONE;
};
