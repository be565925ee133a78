#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

namespace engine {
class Label;
}

// The button that confirms the new look, and says what it costs.
class UI_AvatarCustomizationBtnConfirm : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void ShowPrice(int goldPrice, int silverPrice, bool showTextChangeItLater);

private:
    engine::Ref<engine::Label> _txtConfirm, _txtGoldCoins, _txtSilverCoins;
    engine::Ref<engine::SceneObject> _priceContainer, _goldContainer, _silverContainer;
    engine::Ref<engine::SceneObject> _txtYouCanChangeItLater;
};
