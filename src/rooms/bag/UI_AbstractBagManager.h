#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "rooms/bag/UI_BagCardController.h"

#include <optional>

class SelectedObjectManager;
class UI_BagPanelTagManager;

// Base of the bag's tabs: a row of cards with what the player owns of one kind, and at its end a
// way to the store, if the scene has one. The row follows the bag while it is open. Where there is
// much, tags narrow it down.
class UI_AbstractBagManager : public Qelm_UI_AbstractUIElementWithScroll<UI_BagCardController> {
public:
    void Fields(engine::FieldList& f) override;

    virtual ItemType itemType() const = 0;

    engine::Event<ItemType> OnOpenBag, OnCloseBag;

    void Open() override;
    void Close() override;
    void CloseFromTab(); // for another tab: nobody is told

    // Another object is selected, or none, or it looks different.
    virtual void UpdateSelectedObject() {}

    bool HasElements() { return !GetListElements().empty(); } // now, whatever is shown
    void SetFlagPlusButtonActive(bool active);

protected:
    void OnCreated() override;
    void OnOpen() override;
    void OnClose() override;
    void OnUpdate() override;

    void ListAnew() { _isStale = true; } // in the next frame, where the player has scrolled to
    void ListIfStale();                  // now, unless a card is under the finger
    void ListIfChanged();                // from its start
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
