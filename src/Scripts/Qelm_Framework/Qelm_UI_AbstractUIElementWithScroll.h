#pragma once

#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "Scripts/Qelm_Framework/Qelm_UI_ScrollList.h"

#include <ranges>

// Base of every long list: bags, catalogs, friends, rankings ... It is made of cards that show one
// item each, and come from a pool.
//
//     class UI_FriendlistManager
//         : public Qelm_UI_AbstractUIElementWithScroll<UI_FriendlistCardController> {
//         std::vector<Item> GetListElements() override;
//         Pool& cardPool() override { return *_friendlistPool; }
//         void MouseUpElement(const Item& item, Card& card) override;
//
// The window with its contents and its drag driver comes from templates/ScrollRow.xml,
// ScrollColumn.xml or ScrollGrid.xml. Nothing shows before the first ShowObjects.
template<class CardController>
class Qelm_UI_AbstractUIElementWithScroll : public Qelm_UI_ScrollList {
public:
    using Card = CardController;
    using Item = typename Card::Item;
    using Pool = Qelm_GenericObjectPool<Card>;

    Card* GetCardByIndex(int index) const { // `index` among the live cards; null: none
        const bool exists = index >= 0 && index < GetAmountElements();
        return exists ? static_cast<Card*>(_listCards[index].get()) : nullptr;
    }
    auto cards() const { // the live cards, in the order of the data
        return _listCards |
               std::views::transform([](const engine::Ref<Qelm_UI_Card>& card) -> Card& {
                   return static_cast<Card&>(*card);
               });
    }

protected:
    virtual std::vector<Item> GetListElements() = 0;
    virtual Pool& cardPool() = 0;
    virtual Card& GetNewCard() { return cardPool().Get(); }
    virtual void ReturnObjectToPool(Card& card) { cardPool().ReturnToPool(card); }
    virtual void OnAddCard(Card&) {} // called when the card shows its item

    virtual void MouseDownElement(const Item&, Card&) {}
    virtual void MouseUpElement(const Item&, Card&) {} // the player has chosen the card

    virtual void OnClickCard(typename Card::EventType event, const Item& item, Card& card) {
        if (event == Card::EventType::MouseDown) {
            CardPressed(card);
            MouseDownElement(item, card);
        } else if (CardReleased()) {
            MouseUpElement(item, card);
        }
    }

    std::vector<Item> _listObjects; // loaded by the last ShowObjects

private:
    int LoadElements() final {
        _listObjects = GetListElements();
        return static_cast<int>(_listObjects.size());
    }
    Qelm_UI_Card& TakeCard() final { return GetNewCard(); }
    void GiveBack(Qelm_UI_Card& card) final { ReturnObjectToPool(static_cast<Card&>(card)); }
    void FillCard(Qelm_UI_Card& empty, int index) final {
        auto& card = static_cast<Card&>(empty);
        card.SetUpCard(_listObjects[index],
                       {this, &Qelm_UI_AbstractUIElementWithScroll::OnCardTouched});
        OnAddCard(card);
    }
    void OnCardTouched(typename Card::EventType event, const Item& item,
                       Qelm_UI_AbstractCardController<Item>& card) {
        OnClickCard(event, item, static_cast<Card&>(card));
    }
};
