/*
 * Loads a reward's icon by name and scales it in width and height; the reward type is left to
 * deriving cards.
 */
#include "Scripts/Qelm_Framework/UI_AnimationRewardItemCard.h"

#include "Scripts/Qelm_Framework/Load2DObject.h"

ENGINE_COMPONENT(UI_AnimationRewardItemCard);
ENGINE_COMPONENT(UI_AnimationRewardItemCardPool);

void UI_AnimationRewardItemCard::Fields(engine::FieldList& f) {
    f("_load2dObject", _load2dObject);
}

void UI_AnimationRewardItemCard::SetUpCard(const std::string& name, int, engine::Vec2 scale) {
    _load2dObject->Load(name);
    _load2dObject->object().SetLocalScale({scale, 1});
}
