#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

class FriendlistUserInformation;
class UI_AvatarSnapshot;

namespace engine {
class Label;
class RectTransform;
} // namespace engine

// A card that slides in for a few seconds when somebody wants to be a friend, or has become one.
class UI_FriendlistNotificationManager : public Qelm_UI_AbstractElement, public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::FRIEND_NOTIFICATION; }

    void ShowNotification(const FriendlistUserInformation& user, std::string_view textKey);
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnStarted() override;

private:
    engine::Routine ShowAndClose();
    void SlideTo(float x, float seconds);

    engine::Ref<engine::Label> _txtName, _txtMsg;
    engine::Ref<UI_AvatarSnapshot> _avatarSnapshot;
    engine::Ref<engine::RectTransform> _cardTransform; // starts out of sight
    float distance = 205;                              // how far it slides into view
    engine::RoutineHandle _waitAndCloseCoroutine;
};
