#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "engine/core/Callback.h"
#include "engine/core/Tween.h"
#include "protocol/room/RoomHearts.h"
#include "rooms/hud/UI_RoomButton.h"

class Qelm_UI_AbstractElement;

namespace engine {
class Label;
class ParticleSystem;
} // namespace engine

// The hearts that the room has been given. Visitors give theirs by a tap; the owner learns how many
// neighbours love the room. Nothing changes before the server has told everyone.
class UI_ButtonHeart : public UI_RoomButton, public IReceiveTrama {
public:
    enum class HEART_STATUS { LOADING, NO_HEART_SENT, HAS_MY_HEART };

    void Fields(engine::FieldList& f) override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

    engine::Event<> OnSendHeart;

    // Whether the player has given this room a heart.
    HEART_STATUS GetHeartStatus() const { return _heartStatus; }
    bool IsPopUpOpen() const { return _isPopUpOpen; } // the message after a tap

    // For guided scenes that give the heart themselves: shows 0 hearts first, and ignores taps.
    void ShowTutorialStatus(bool scaleFlag);
    void HideTutorialStatus();

protected:
    void OnStarted() override;
    void OnClick() override { OpenHeartPanel(); }

private:
    void OnCurrenRoomReady();
    void OpenHeartPanel();
    void ShowMessage(std::string_view buttonKey, std::string text);
    void OnMessageClosed(Qelm_UI_AbstractElement&) { _isPopUpOpen = false; }
    void ReceiveHearts(const RoomHearts& hearts);
    engine::Routine Rise(int from, int to);
    void UpdateTextHeartsInRoom(int roomHearts);
    void ScaleTo(float factor);

    engine::Ref<engine::Label> _txtAmountHearts;
    engine::Ref<engine::ParticleSystem> _heartExplosion;
    HEART_STATUS _heartStatus = HEART_STATUS::LOADING;
    bool _ready = false;
    bool _isPopUpOpen = false;
    bool _isOnTutorialStatus = false;
    engine::Vec3 _originalScale{1};
    engine::RoutineHandle _rising;
    engine::Tween _scaling;
};
