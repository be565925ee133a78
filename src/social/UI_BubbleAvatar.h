#pragma once

#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "engine/core/Callback.h"
#include "engine/core/Math.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"

class AbstractAvatarController;

// A card that floats beside an avatar's head for a few seconds, and follows it.
class UI_BubbleAvatar : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void Show(AbstractAvatarController& avatar);
    void CloseOnTimeOut();
    engine::Event<UI_BubbleAvatar&> OnTimeOut; // its time is over, or its avatar has gone

    engine::Label& text() const { return *_txtMessage; }
    Load2DObject& picture() const { return *_load2dObject; }

    AbstractAvatarController* avatar() const { return _avatarController; } // null: closed

    // place() is where its plate would be without other bubbles, in the parent's rectangle. Rise()
    // moves the bubble up to make room for others, or down if `by` is negative.
    const engine::Rect& place() const { return _place; }
    void Rise(float by) { _rise = by; }
    bool hasRisen() const { return _rise > 0; }

protected:
    void OnLateUpdate() override; // late, because the camera moves first

private:
    void UpdatePosition();
    void KeepInPicture(engine::RectTransform& rect, float figure); // figure: the avatar's height

    engine::Vec3 offset{0, 1.8f, 0}; // from the avatar's feet to the bubble
    float seconds = 4;

    engine::Ref<engine::RectTransform> plate; // the box above the tail; slides to stay in view
    engine::Ref<engine::Label> _txtMessage;
    engine::Ref<Load2DObject> _load2dObject;
    engine::Ref<AbstractAvatarController> _avatarController;
    float _targetTime = 0; // seconds left
    engine::Rect _place;
    float _rise = 0, _risen = 0;
};
