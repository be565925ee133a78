#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "rooms/bag/UI_AbstractBagManager.h"

class ObjectBagItem;

// The objects that stand in no room. Pulled up out of the bag a card's object comes into the room,
// and from then on it belongs to the InputBuildManager; sideways the finger scrolls the list. A
// card is gone as soon as its object has been put down, and returns if the server refuses it.
class UI_BagObjectManager : public UI_AbstractBagManager,
                            public ISendTramaCallback,
                            public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::BAG_OBJECTS; }
    ItemType itemType() const override { return ItemType::OBJECT; }

    // Guided steps leave only some cards usable, by catalog row or by instance. Nothing: all.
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

    float _toleranceToDeselectOutsideObjectByDragging = 1.5f; // cards that the finger may stray

    std::shared_ptr<ObjectBagItem> _held; // under the finger; null: the press only scrolls
    int _finger = 0;                      // that holds it
    std::optional<std::vector<int>> _listEnableCardsIdItems;
    std::optional<std::vector<std::string>> _listEnableCardsIdInstance;
};
