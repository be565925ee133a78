#pragma once

#include "engine/core/Component.h"
#include "engine/core/Tween.h"

// A blinker: while it is active, its target shows for 15 frames and hides for 22.
class Qelm_UI_Tilting : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    bool active() const { return _active; }
    void SetActive(bool active);
    void SetActiveWithDelay(float delay);

    void Show() { SetVisible(true); }
    void Hide() { SetVisible(false); }

protected:
    void OnStarted() override;
    void OnUpdate() override;

private:
    void SetVisible(bool visible);
    void Activate() { _active = true; }

    engine::Ref<engine::SceneObject> _target;
    engine::Tween _delayed; // calls Activate after the delay
    int _counter = 0;
    bool _active = false;
};
