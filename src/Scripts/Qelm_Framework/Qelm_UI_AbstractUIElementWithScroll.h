#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_ScrollList.h"

// Base of every long list: bags, catalogs, friends, rankings ... Item is what its cards show.
//
//     class UI_FriendlistManager : public Qelm_UI_AbstractUIElementWithScroll<FriendData*> {
//         std::vector<FriendData*> GetListElements() override;
//         Card& GetNewCard() override { return _friendlistPool->Get(); }
//         void ReturnObjectToPool(Card& card) override { _friendlistPool->ReturnToPool(…); }
//         void MouseUpElement(FriendData* const& item, Card& card) override;
//
// The window with its contents and its drag driver comes from templates/ScrollRow.xml,
// ScrollColumn.xml or ScrollGrid.xml. Nothing shows before the first ShowObjects.
template<class Item>
class Qelm_UI_AbstractUIElementWithScroll : public Qelm_UI_ScrollList {
public:
    using Card = Qelm_UI_AbstractCardController<Item>;

    Card* GetCardByIndex(int index) const { // among the live ones; null: none
        const bool exists = index >= 0 && index < GetAmountElements();
        return exists ? static_cast<Card*>(_listCards[index].get()) : nullptr;
    }

protected:
    virtual std::vector<Item> GetListElements() = 0;
    virtual Card& GetNewCard() = 0;
    virtual void ReturnObjectToPool(Card& card) = 0;

    virtual void MouseDownElement(const Item&, Card&) {}
    virtual void MouseUpElement(const Item&, Card&) {} // released without a scroll: a choice

    virtual void OnClickCard(typename Card::EventType event, const Item& item, Card& card) {
        if (event == Card::EventType::MouseDown) {
            CardPressed(card);
            MouseDownElement(item, card);
        } else if (CardReleased()) {
            MouseUpElement(item, card);
        }
    }

    std::vector<Item> _listObjects; // of the last ShowObjects

private:
    int LoadElements() final {
        _listObjects = GetListElements();
        return static_cast<int>(_listObjects.size());
    }
    Qelm_UI_Card& TakeCard() final { return GetNewCard(); }
    void GiveBack(Qelm_UI_Card& card) final { ReturnObjectToPool(static_cast<Card&>(card)); }
    void FillCard(Qelm_UI_Card& card, int index) final {
        static_cast<Card&>(card).SetUpCard(
            _listObjects[index], {this, &Qelm_UI_AbstractUIElementWithScroll::OnClickCard});
    }
};
