#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

#include <string_view>

namespace engine {
class Label;
}

// What covers the screen while something loads; closed with Close or CloseFade.
class UI_LoaderScreen : public Qelm_UI_AbstractElement {
public:
    static UI_LoaderScreen* Instance(); // the scene's; null: it has none

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::LOADER_SCREEN; }

    // Black lets the screen behind shine through; green is for the way from scene to scene.
    void OpenBlack(bool showLogo) { OpenBlack({}, showLogo); }
    void OpenBlack(std::string_view text, bool showLogo) { Show(text, showLogo, true); }
    void OpenGreen(bool showLogo) { OpenGreen({}, showLogo); }
    void OpenGreen(std::string_view text, bool showLogo) { Show(text, showLogo, false); }

    void SetText(std::string_view text); // an empty one changes nothing

protected:
    void OnCreated() override;

private:
    void Show(std::string_view text, bool showLogo, bool black);

    engine::Ref<engine::SceneObject> _imgBlackBackground, _imgGreenBackground, _imgLogo;
    engine::Ref<engine::Label> _labelDescription;
};
