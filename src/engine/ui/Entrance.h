#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"
#include "engine/core/Tween.h"

namespace engine {

// How a panel comes onto the screen, each time that its object is switched on: small ones land as
// pop-ups do, large ones slide in from where they are hidden.
//
//     <Entrance/>    <Entrance from="0 -720"/>
class Entrance : public Component {
public:
    static constexpr float SecondsToSlide = 0.4f;

    void Fields(FieldList& f) override;

protected:
    void OnEnabled() override;
    void OnDisabled() override { _tween.Complete(); }

private:
    Vec2 _from{0}; // from its place
    Tween _tween;
};

} // namespace engine
