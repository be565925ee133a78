#pragma once

#include "engine/core/Component.h"
#include "engine/core/Tween.h"

// Draws attention to a button: it stretches again and again.
class UI_EffectButton : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void Activate(); // the component calls this itself at the start
    void Deactivate();

protected:
    void OnCreated() override { Activate(); }

private:
    float _scaleX = 1.03f, _scaleY = 1.1f;
    float _totalTime = 4; // seconds
    engine::Tween _mySequence;
};
