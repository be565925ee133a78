/*
 * Dresses one reward icon according to the kind of reward. SetUpCard sets each part for both
 * cases, on or off, so an icon can be used again for another kind. It also resets the badge, so
 * SetAmount has to come after it.
 */
#include "Scripts/Qelm_Framework/UI_RewardItemController.h"

#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "engine/ui/Groups.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/RectTransform.h"

#include <algorithm>

ENGINE_COMPONENT(UI_RewardItemController);

using engine::Color;
using engine::Vec2;

void UI_RewardItemController::Fields(engine::FieldList& f) {
    UI_AnimationRewardItemCard::Fields(f);
    f("_imgBg", _imgBg)("_imgCard", _imgCard)("_imgItem", _imgItem)("_imgColor", _imgColor);
    f("_imgMask", _imgMask);
    f.Optional("_txtBadge", _txtBadge);
}

void UI_RewardItemController::SetUpCard(const std::string& name, int rewardType, Vec2 scale) {
    constexpr int Colors = 4, Stickers = 6, Textures = 7; // their numbers in the game data
    const Color white{1, 1, 1, 1}, black{0, 0, 0, 1};
    const bool isColor = rewardType == Colors;
    const bool liesOnCard = isColor || rewardType == Stickers || rewardType == Textures;
    _imgBg->SetActive(liesOnCard);
    _imgCard->SetActive(liesOnCard);
    _imgMask->SetEnabled(liesOnCard);
    _imgColor->SetActive(isColor);
    _imgItem->object().SetActive(!isColor);
    _imgItem->SetColor(rewardType == Stickers ? black : white);
    SetAmount(1);
    if (isColor || rewardType == Textures) scale = Vec2(0.83f); // so the card shows around them

    // A colour stops short of the base class, since its name is no picture key; a name that can't
    // be read as a colour gives white.
    if (!isColor) return UI_AnimationRewardItemCard::SetUpCard(name, rewardType, scale);
    _imgColor->SetLocalScale({scale, 1});
    _imgColor->GetComponent<engine::Visual>()->SetColor(
        Qelm_Utils::HexToColor(name).value_or(white));
}

void UI_RewardItemController::SetAmount(int amount) {
    if (!_txtBadge) return;
    _txtBadge->object().SetActive(amount > 1);
    _txtBadge->SetText("x" + std::to_string(amount));
    // One step for each full ten, three at most: 25 gives size 2, so the anchor's top is 0.5 and
    // the offsets are -20; from 30 on it stays at 0.6 and -30.
    const int size = std::clamp(amount / 10, 0, 3);
    auto& badge = *_txtBadge->GetComponent<engine::RectTransform>();
    badge.SetAnchorMax({1, 0.3f + 0.1f * static_cast<float>(size)});
    badge.SetOffsets(Vec2(0, -10 * size), Vec2(0, -10 * size));
}
