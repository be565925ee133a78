/*
 * Shows a game's countdowns as numbers or words, and a short hint. When a room is ready it asks
 * for the game and listens to its ticks; if there is none, it doesn't open. The number, the word
 * and the hint take turns, so HideAll clears the others before one of them is shown.
 */
#include "outside/games/UI_GameRoomManager.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "engine/ui/Groups.h"
#include "engine/ui/Label.h"
#include "outside/games/GameRoom.h"
#include "outside/games/TilesFloorGameRoomController.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/RoomSceneManager.h"

ENGINE_COMPONENT(UI_GameRoomManager);

using Game = TilesFloorGameRoomController;

void UI_GameRoomManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_txtCountDown", _txtCountDown)("_containerCountDown", _containerCountDown);
    f("_txtReadySetGo", _txtReadySetGo)("_containerReadySetGo", _containerReadySetGo);
    f("_txtFTUEText", _txtFTUEText)("_hint", _hint);
}

void UI_GameRoomManager::OnStarted() {
    RoomSceneManager::OnCurrenRoomReady += {this, &UI_GameRoomManager::OnRoomReady};
}

void UI_GameRoomManager::OnRoomReady() {
    AbstractGameRoomController* game = GameRoom::Controller();
    if (!game) return;
    game->OnCountDown += {this, &UI_GameRoomManager::OnCountDown};
    HideAll();
    Open();
}

void UI_GameRoomManager::OnCountDown(int id, int secondsLeft) {
    if (id == Game::TICK_ID_WAITING_PLAYER) {
        HideAll();
        if (secondsLeft > 0)
            Show(*_containerCountDown, *_txtCountDown, std::to_string(secondsLeft));
    } else if (id == Game::TICK_ID_COUNT_DOWN_GO || id == Game::TICK_ID_NEXT_ROUND) {
        HideAll();
        static constexpr const char* words[] = {"", "go", "set", "ready"};
        // The old word is hidden before this test, so 0 clears "go". The test also keeps the index
        // in range: 3 gives "ready", 2 "set" and 1 "go".
        if (secondsLeft < 1 || secondsLeft > 3) return;
        Show(*_containerReadySetGo, *_txtReadySetGo,
             Qelm_Language::GetTextByKey("gameRoomLabel." + std::string(words[secondsLeft])));
    }
}

// Each number or word appears with a little bounce.
void UI_GameRoomManager::Show(engine::SceneObject& what, engine::Label& label,
                              const std::string& text) {
    label.SetText(text);
    what.SetActive(true);
    // A tween left from the last tick would pull at the same scale.
    engine::KillTweens(label.object());
    label.object().SetLocalScale(engine::Vec3(0.5f));
    engine::ScaleTo(label.object(), engine::Vec3(1), 0.35f).SetEase(engine::Ease::OutBack);
}

void UI_GameRoomManager::HideAll() {
    _containerCountDown->SetActive(false);
    _containerReadySetGo->SetActive(false);
    // Otherwise an old fade would go on and, at its end, hide what has been shown since.
    _fade.Kill();
    _hint->object().SetActive(false);
}

void UI_GameRoomManager::ShowFTUEText(const std::string& text) {
    HideAll();
    _txtFTUEText->SetText(text);
    _hint->SetOpacity(1);
    _hint->object().SetActive(true);
    // The hint is full for 1.5 seconds and fades within 1, so it is gone after 2.5 unless a
    // countdown hides it earlier.
    _fade = engine::StartTween(
                *this, 1, [] {}, [this](float t) { _hint->SetOpacity(1 - t); })
                .SetDelay(1.5f)
                .OnComplete({this, &UI_GameRoomManager::HideAll});
}
