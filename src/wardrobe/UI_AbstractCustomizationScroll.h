#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "avatars/AvatarCustomizationController.h"
#include "store/CatalogOrder.h"
#include "wardrobe/AvatarCustomizationPanelState.h"
#include "wardrobe/UI_CustomizationCard.h"

class AbstractBagItem;

// Base of the wardrobe's lists. A tap on a card dresses the figure; whatever it wears is marked.
class UI_AbstractCustomizationScroll
    : public Qelm_UI_AbstractUIElementWithScroll<UI_CustomizationCard> {
public:
    using Items = CatalogOrder::Items;

    void Fields(engine::FieldList& f) override;

    virtual ItemType itemType() const = 0;

    engine::Event<> OnChangeSkinPart; // the figure has changed

    AvatarCustomizationPanelState avatarCustomizationPanelState =
        AvatarCustomizationPanelState::CHANGE_SKIN;
    void SetAvatar(AvatarCustomizationController& avatar) { _avatar = &avatar; }

    // True: lists everything that exists. False: lists only what the player owns.
    void SetWardrobeState(bool enable);

    void RefreshCardsSelectionState();

protected:
    void OnCreated() override;
    void OnOpen() override;
    void OnClose() override;

    virtual bool IsWorn(const AbstractCatalogItem& item) const = 0;
    virtual void Wear(AbstractCatalogItem& item) = 0;
    virtual WearOffer OfferOf(const AbstractCatalogItem& item) const;
    virtual void ShowPicture(UI_CustomizationCard&) {}

    static bool IsOwned(const AbstractCatalogItem& item);
    bool IsListed(AbstractCatalogItem& item) const; // also notes whether it is owned

    void MouseUpElement(AbstractCatalogItem* const& item, Card& card) override;
    Pool& cardPool() override { return *_catalogCardPool; }
    void OnAddCard(Card& card) override;

    engine::Ref<AvatarCustomizationController> _avatar;

private:
    void OnAddToBag(const std::shared_ptr<AbstractBagItem>&);

    engine::Ref<UI_CustomizationCardPool> _catalogCardPool;
    bool _wardrobeEnable = true;
};
