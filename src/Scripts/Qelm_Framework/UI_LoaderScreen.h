#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

#include <string_view>

namespace engine {
class Label;
}

// Covers the screen while something loads. Close it with Close or CloseFade.
class UI_LoaderScreen : public Qelm_UI_AbstractElement {
public:
    static UI_LoaderScreen* Instance(); // the scene's loader; null: it has none

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::LOADER_SCREEN; }

    // Black is translucent; green is for changes from one scene to another.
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
