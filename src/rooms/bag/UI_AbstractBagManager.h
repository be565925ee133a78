#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "rooms/bag/UI_BagCardController.h"

#include <optional>

class SelectedObjectManager;
class UI_BagPanelTagManager;

// Base of the bag's tabs: a row of cards with what the player owns of one kind, and at its end a
// button that leads to the store, if the scene has one. While the tab is open, the row changes with
// the bag. A long row can be narrowed down by tags.
class UI_AbstractBagManager : public Qelm_UI_AbstractUIElementWithScroll<UI_BagCardController> {
public:
    void Fields(engine::FieldList& f) override;

    virtual ItemType itemType() const = 0;

    engine::Event<ItemType> OnOpenBag, OnCloseBag;

    void Open() override;
    void Close() override;
    void CloseFromTab(); // when another tab opens: raises no event

    // Called when another object or none is selected, or when the selected one looks different.
    virtual void UpdateSelectedObject() {}

    bool HasElements() { return !GetListElements().empty(); } // also while the tab is closed
    void SetFlagPlusButtonActive(bool active);

protected:
    void OnCreated() override;
    void OnOpen() override;
    void OnClose() override;
    void OnUpdate() override;

    void ListAnew() { _isStale = true; } // refreshes the row in the next frame, without scrolling
    void ListIfStale();                  // refreshes it now, unless a card is pressed
    void ListIfChanged();                // shows it from the start, if its cards have changed
    virtual void OnRemoved(const BagItem&) { ListAnew(); }

    Pool& cardPool() override { return *_pool; }
    void OnAddCard(Card&) override;

    static SelectedObjectManager* Selection(); // null until the room has been joined

    bool HasSelectedTag(const std::optional<std::vector<int>>& itemTags) const;

private:
    void OnAdded(const BagItem&) { ListAnew(); }
    void OnTagSelected(const std::vector<int>& tags);
    void ListAgain();
    void OpenStore();

    engine::Ref<UI_BagCardPool> _pool;
    engine::Ref<engine::Button> _bagBtnPlus;
    engine::Ref<UI_BagPanelTagManager> _bagTagManager; // null: there are no tags
    std::vector<int> _tagsSelected;
    bool _isStale = false;
};
