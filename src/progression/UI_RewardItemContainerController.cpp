/*
 * Lays out the pictures of a prize, as one large card or a row of up to five, and tells the flying
 * animation where they are. Show stores the type and the number of names, and the other methods
 * derive size, cards and scale from these two. FillGameObjects and GetScaleForAnimatedImage
 * therefore describe the last Show and have to be called after it.
 */
#include "progression/UI_RewardItemContainerController.h"

#include "Scripts/Qelm_Framework/UI_RewardItemController.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

#include <algorithm>

ENGINE_COMPONENT(UI_RewardItemContainerController);

void UI_RewardItemContainerController::Fields(engine::FieldList& f) {
    f("_itemController", _itemController)("_itemControllerCombo", _itemControllerCombo)("_row",
                                                                                        _row);
}

float UI_RewardItemContainerController::GetSizeForRewardImage() const {
    using enum RewardType;
    // No names at all count as one here and in ShownCards, so both choose the layout for a single
    // card.
    const bool isAlone = _amountItems <= 1;
    switch (_rewardType) {
    case OBJECTS:
    case BODY_PARTS:
    case TRADED_OBJECTS:
        return isAlone ? 250 : 350;
    case COLORS:
    case COMPONENTS:
    case STICKERS:
    case TEXTURES:
    case EMOJI:
    case ANIMATIONS:
    case ROOM:
    case OBJECT_LEVEL:
    case COLOR_LEVEL:
    case STICKER_LEVEL:
    case TEXTURE_LEVEL:
        return isAlone ? 200 : 350;
    default:
        return 500;
    }
}

// The cards that look best for this number of items.
std::vector<UI_RewardItemController*> UI_RewardItemContainerController::ShownCards() const {
    // Indexed by the number of items less 2, each list naming places in the combo. Three items
    // take 0, 1 and 4, not the first three. The combo needs at least five cards.
    static const std::vector<std::size_t> Slots[] = {
        {0, 1}, {0, 1, 4}, {0, 1, 2, 3}, {0, 1, 2, 3, 4}};
    if (_amountItems <= 1) return {_itemController};
    // More than five items are shown by one card of the combo, which gets the first name.
    if (_amountItems > 5) return {_itemControllerCombo[0]};
    std::vector<UI_RewardItemController*> cards;
    for (const std::size_t slot : Slots[_amountItems - 2]) {
        cards.push_back(_itemControllerCombo[slot]);
    }
    return cards;
}

void UI_RewardItemContainerController::HideAllItems() {
    _itemController->object().SetActive(false);
    for (const auto& card : _itemControllerCombo) {
        card->object().SetActive(false);
    }
}

void UI_RewardItemContainerController::Show(RewardType rewardType,
                                            const std::vector<std::string>& names,
                                            const Items& icons) {
    // Both fields must be set before the size and the cards are worked out below.
    _rewardType = rewardType;
    _amountItems = names.size();
    // An earlier prize may have used more cards or the other layout, so everything is hidden
    // before the new cards are switched on.
    HideAllItems();
    GetComponent<engine::RectTransform>()->SetSize(engine::Vec2(GetSizeForRewardImage()));
    // ShownCards would still return one card, and there is no name to put on it.
    if (names.empty()) return;

    const auto cards = ShownCards();
    // Four get as much width as five, fewer are half as large again.
    _row->SetLocalScale(engine::Vec3(std::min(1.5f, 5.0f / static_cast<float>(cards.size()))));
    // There are never more cards than names, so names[i] exists. Icons may be fewer; a card
    // without one gets scale 1 and no amount here.
    for (std::size_t i = 0; i < cards.size(); ++i) {
        const bool hasIcon = i < icons.size();
        cards[i]->object().SetActive(true);
        cards[i]->SetUpCard(names[i], static_cast<int>(rewardType),
                            hasIcon ? icons[i].scale : engine::Vec2(1));
        if (hasIcon) cards[i]->SetAmount(icons[i].amount);
    }
}

bool UI_RewardItemContainerController::FillGameObjects(Items& icons) const {
    const auto cards = ShownCards();
    // Each icon needs a card to start from. Six names with six icons show a single card, so the
    // result is false and the icons stay unchanged; three cards with two icons are fine.
    if (cards.size() < icons.size()) return false;
    for (std::size_t i = 0; i < icons.size(); ++i) {
        icons[i].itemToDeactivate = &cards[i]->object();
        // Measured on the screen as the cards stand now, so it has to be read again if the layout
        // moves.
        icons[i].sourcePosition =
            cards[i]->GetComponent<engine::RectTransform>()->ScreenRect().Center();
    }
    return true;
}

float UI_RewardItemContainerController::GetScaleForAnimatedImage() const {
    if (_rewardType == RewardType::ITEM_PACK) return 2;
    constexpr float IconSize = 100;
    const float unit = object().GetComponentInParents<engine::Canvas>()->scaleFactor();
    const auto* card = ShownCards().front()->GetComponent<engine::RectTransform>();
    // Makes the flying picture start as high as the first card. The card is measured in screen
    // pixels, so the canvas scale is applied to the icon's 100 as well: a card 300 pixels high at
    // scale 1.5 gives 300 / 150 = 2.
    return card->ScreenRect().Size().y / (IconSize * unit);
}
