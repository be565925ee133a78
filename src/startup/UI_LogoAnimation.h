#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

namespace engine {
class Label;
}

// The game's logo, played once in a process while the first connection is made. The sign-in screen
// stays until OnLogoAnimationComplete, which is raised at once when there is nothing to play.
class UI_LogoAnimation : public Qelm_UI_AbstractElement {
public:
    inline static engine::Event<> OnLogoAnimationComplete;

    bool isComplete = false;

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::LOGO_ANIMATION; }

protected:
    void OnOpen() override;

private:
    engine::Routine Play();
    void Complete();

    static bool hasShown;

    engine::Ref<engine::SceneObject> _logoGame;
    engine::Ref<engine::Label> _txtVersion;
};
