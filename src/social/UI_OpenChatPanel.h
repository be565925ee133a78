#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

class Qelm_TabManager;

namespace engine {
class Button;
class RectTransform;
} // namespace engine

// The drawer at the left of the room, with a list for each of its tabs: the chat, the player's
// friends, and the search for players.
class UI_OpenChatPanel : public Qelm_UI_AbstractElement, public IAndroidBackButton {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::FRIENDLIST_AND_OPEN_CHAT; }

    void Close() override;
    bool OnAndroidBackButtonPressed() override;

protected:
    void OnStarted() override;
    void OnOpen() override;

private:
    void OnTabSelected(int index);
    void Resize();
    engine::Tween& SlideTo(float x);
    void CloseComplete();
    void UpdateSelectedTab();

    engine::Ref<Qelm_TabManager> _tabManager;
    std::vector<engine::Ref<Qelm_UI_AbstractElement>> _lists; // in the order of the tabs
    engine::Ref<Qelm_UI_AbstractElement> _findUserManager;    // stays open, to keep its result
    engine::Ref<engine::RectTransform> _popUpRectTransform, _imgButtonPressed;
    engine::Ref<engine::Button> _btnClose;
    engine::Tween _animTween;
};
