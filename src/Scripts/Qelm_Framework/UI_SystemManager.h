#pragma once

#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

#include <map>

// All panels of the scene, by their id. It keeps one current panel: the last that was opened here.
// The message pop-up never is: it lies over whatever is open, and opening it here shows it.
class UI_SystemManager : public Qelm_Singleton<UI_SystemManager> {
public:
    UI_SystemManager() { _dontDestroyOnLoad = false; }

    // Opening hides the message pop-up, and closes the current panel if that asks for it. Null, and
    // nothing happens, when the scene has no such panel.
    Qelm_UI_AbstractElement* Open(UI_ElementType type) { return OpenInternal(type, {}); }
    Qelm_UI_AbstractElement* OpenWithParameters(UI_ElementType type, std::any parameters) {
        return OpenInternal(type, std::move(parameters));
    }
    void Close(UI_ElementType type); // only the current panel
    void Switch(UI_ElementType type);
    // Also those that have opened by themselves, and the message.
    void CloseAll(const Qelm_UI_AbstractElement& but);

    bool IsElementOpen(UI_ElementType type) const;
    Qelm_UI_AbstractElement* GetElementByElementType(UI_ElementType type) const;
    Qelm_UI_AbstractElement* GetCurrentElement() const { return _currentElement; }

    // These leave the current panel as it is.
    void ShowMessage(); // what was prepared with a setting call of UI_MsgPanelManager
    void HideMessage();
    void ShowAdminPanel(std::any parameters); // a UI_AdminPanelData

protected:
    void OnCreated() override;

private:
    Qelm_UI_AbstractElement* OpenInternal(UI_ElementType type, std::any parameters);
    bool IsCurrentAndOpen(UI_ElementType type) const;

    std::map<UI_ElementType, engine::Ref<Qelm_UI_AbstractElement>> _tableUiElements;
    engine::Ref<Qelm_UI_AbstractElement> _currentElement;
};
