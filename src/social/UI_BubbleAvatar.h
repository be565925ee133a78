#pragma once

#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "engine/core/Callback.h"
#include "engine/core/Math.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"

class AbstractAvatarController;

// A card that floats beside an avatar's head for a few seconds, wherever that goes.
class UI_BubbleAvatar : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void Show(AbstractAvatarController& avatar);
    void CloseOnTimeOut();
    engine::Event<UI_BubbleAvatar&> OnTimeOut; // its time is over, or its avatar has gone

    engine::Label& text() const { return *_txtMessage; }
    Load2DObject& picture() const { return *_load2dObject; }

    AbstractAvatarController* avatar() const { return _avatarController; } // null: closed

    // Where its plate would hang if nobody else spoke, in the picture's units; and how far it makes
    // way for who does: upwards, or downwards below 0.
    const engine::Rect& place() const { return _place; }
    void Rise(float by) { _rise = by; }
    bool hasRisen() const { return _rise > 0; }

protected:
    void OnLateUpdate() override; // the camera has moved

private:
    void UpdatePosition();
    void KeepInPicture(engine::RectTransform& rect, float figure); // how tall he is there

    engine::Vec3 offset{0, 1.8f, 0}; // where it hangs, from the avatar's feet
    float seconds = 4;

    engine::Ref<engine::RectTransform> plate; // what slides over the tail at the picture's edges
    engine::Ref<engine::Label> _txtMessage;
    engine::Ref<Load2DObject> _load2dObject;
    engine::Ref<AbstractAvatarController> _avatarController;
    float _targetTime = 0; // seconds left
    engine::Rect _place;
    float _rise = 0, _risen = 0;
};
