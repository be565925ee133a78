#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "rooms/bag/UI_AbstractBagManager.h"

class ObjectBagItem;

// The tab of the objects that stand in no room. When a card is dragged up out of the bag, its
// object appears in the room, and the InputBuildManager takes over. A sideways drag scrolls the
// list. The card disappears once the object has been put down, and returns if the server refuses.
class UI_BagObjectManager : public UI_AbstractBagManager,
                            public ISendTramaCallback,
                            public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::BAG_OBJECTS; }
    ItemType itemType() const override { return ItemType::OBJECT; }

    // For guides: only the cards of these catalog rows or instances can be used; nullopt: all can.
    void ControlEnableCard(std::optional<std::vector<int>> idItems);
    void ControlEnableCardByIdInstance(std::optional<std::vector<std::string>> idInstances);

    void SendTramaCallback(const Qelm_AbstractTrama&) override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama&) override { ListAnew(); }

protected:
    void OnCreated() override;
    void OnClose() override;
    void OnUpdate() override;

    BagItems GetListElements() override;
    void OnClickCard(Card::EventType event, const BagItem& item, Card& card) override;

private:
    bool IsUsable(const ObjectBagItem& item) const;
    void PullOut();

    // After a sideways drag of this many card widths, the card can't be pulled out any more.
    float _toleranceToDeselectOutsideObjectByDragging = 1.5f;

    std::shared_ptr<ObjectBagItem> _held; // the pressed card's object; null: nothing to pull out
    int _finger = 0;                      // the finger that holds it
    std::optional<std::vector<int>> _listEnableCardsIdItems;
    std::optional<std::vector<std::string>> _listEnableCardsIdInstance;
};
