#pragma once

#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"

#include <string>

class Load2DObject;

// The icon of a reward while it flies. Cards that know more about rewards derive from it.
class UI_AnimationRewardItemCard : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    virtual void SetUpCard(const std::string& name, int rewardType, engine::Vec2 scale);

private:
    engine::Ref<Load2DObject> _load2dObject;
};

struct UI_AnimationRewardItemCardPool : Qelm_GenericObjectPool<UI_AnimationRewardItemCard> {
    UI_AnimationRewardItemCardPool() : Qelm_GenericObjectPool(10) {}
};
