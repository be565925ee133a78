#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

#include <string>
#include <vector>

namespace engine {
class Button;
}

// The languages to choose from, each under its own name.
class UI_LanguagePopUp : public Qelm_UI_AbstractElement, public IAndroidBackButton {
public:
    engine::Event<const std::string&> OnChangeLanguage; // with the language's code

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::POP_UP_LANGUAGE; }
    bool OnAndroidBackButtonPressed() override;

    void Close() override; // does nothing unless it is open

protected:
    void OnStarted() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void SetNewLanguage(const char* code);
    void MarkCurrentLanguage();

    engine::Ref<engine::Button> _btnClose;
    std::vector<engine::Ref<engine::SceneObject>> _btnLanguage; // in the order of `Codes`
};
