#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "store/UI_CatalogCardController.h"

#include <optional>

class UI_CatalogPreviewObjectManager;
class UI_CatalogTagManager;

namespace engine {
class Button;
class Label;
} // namespace engine

// Base of the store's tabs: cards for all items of one kind, filtered by tags. The chosen item is
// shown in the preview, whose button asks the tab to buy it.
class UI_AbstractCatalog : public Qelm_UI_AbstractUIElementWithScroll<UI_CatalogCardController>,
                           public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;

    virtual ItemType itemType() const = 0;

    void Open() override;
    void Close() override;
    void CloseFromTab(); // when another tab opens: subscribers aren't told
    bool ForceClose() const override { return true; }

    engine::Button& GetButtonClose() const { return *_btnClose; }
    UI_CatalogPreviewObjectManager& GetPreviewObjectManager() const {
        return *_previewObjectManager;
    }
    UI_CatalogTagManager& GetTagManager() const { return *_tagManager; }

    // Guided steps leave only the cards of these catalog rows usable. Nullopt: all are.
    void ControlEnableCard(std::optional<std::vector<int>> idItems, bool selectFirst);

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    using CatalogItems = std::vector<AbstractCatalogItem*>;

    void OnCreated() override;
    void OnOpen() override;

    void ShowFromTheTop(); // and selects the first item
    void Select(AbstractCatalogItem* item);
    // The item that the preview shows for `item`: for a formula, the object that it makes.
    virtual AbstractCatalogItem& Previewed(AbstractCatalogItem& item) const { return item; }
    AbstractCatalogItem* selected() const { return _selected; } // null: none

    virtual void Buy(AbstractCatalogItem& item);
    void SetLoading(bool loading);
    void SetTitle(std::string_view key, int rootTagId = -1);
    virtual void NameTag(int /*rootTagId*/) {} // shows the tag in the title; -1: none is selected

    Pool& cardPool() override { return *_catalogCardPool; }
    void OnAddCard(Card& card) override;
    // Disabled items can't be chosen.
    void MouseDownElement(AbstractCatalogItem* const& item, Card& card) override;
    void MouseUpElement(AbstractCatalogItem* const& item, Card& card) override;

    bool IsUsable(int idItem) const;
    bool HasSelectedTag(const std::optional<std::vector<int>>& itemTags) const;

    // The rows of a catalog that the store offers, in the catalog's order.
    template<class Catalog, class Condition>
    CatalogItems Offered(const Catalog& catalog, Condition isListed) const {
        CatalogItems items;
        for (auto* row : catalog.rows()) {
            if (!row->activeInCatalog || !isListed(*row)) continue;
            row->enable = IsUsable(row->idItem);
            items.push_back(row);
        }
        return items;
    }

    std::vector<int> _tagsSelected;

private:
    void OnTagSelected(const std::vector<int>& tags, int rootTagId);
    void OnBuyItemClick(ItemType type);

    engine::Ref<UI_CatalogCardPool> _catalogCardPool;
    engine::Ref<engine::SceneObject> _loadingPanel; // keeps all touches off until the answer
    engine::Ref<UI_CatalogPreviewObjectManager> _previewObjectManager;
    engine::Ref<UI_CatalogTagManager> _tagManager; // null for stickers, which have no tags
    engine::Ref<engine::Label> _txtTitleCatalog;
    engine::Ref<engine::Button> _btnClose;
    AbstractCatalogItem* _selected = nullptr;
    std::optional<std::vector<int>> _listEnableCardsIdItems;
};
