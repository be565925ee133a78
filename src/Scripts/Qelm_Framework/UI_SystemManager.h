#pragma once

#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

#include <map>

// All panels of the scene, by their id. The last that was opened here is the current one. The
// message pop-up never becomes current: it lies over whatever is open, and Open just shows it.
class UI_SystemManager : public Qelm_Singleton<UI_SystemManager> {
public:
    UI_SystemManager() { _dontDestroyOnLoad = false; }

    // Opening hides the message pop-up, and closes the current panel if its ForceClose says so.
    // Does nothing and returns null if the scene has no such panel.
    Qelm_UI_AbstractElement* Open(UI_ElementType type) { return OpenInternal(type, {}); }
    Qelm_UI_AbstractElement* OpenWithParameters(UI_ElementType type, std::any parameters) {
        return OpenInternal(type, std::move(parameters));
    }
    void Close(UI_ElementType type); // does nothing unless that panel is the current one
    void Switch(UI_ElementType type);
    // Closes all open panels except `but`, also the message and those that opened by themselves.
    void CloseAll(const Qelm_UI_AbstractElement& but);

    bool IsElementOpen(UI_ElementType type) const;
    Qelm_UI_AbstractElement* GetElementByElementType(UI_ElementType type) const;
    Qelm_UI_AbstractElement* GetCurrentElement() const { return _currentElement; }

    // These leave the current panel as it is.
    void ShowMessage(); // the message that UI_MsgPanelManager's Set... calls prepared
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
