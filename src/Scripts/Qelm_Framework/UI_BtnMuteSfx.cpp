/*
 * Turns a button's click into a mute switch of AudioManager and shows the result with one of two
 * images. ClickMute leaves the images alone: they follow OnMuteChanged, so a change made elsewhere
 * shows here, too.
 */
#include "Scripts/Qelm_Framework/UI_BtnMuteSfx.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "engine/ui/Button.h"

ENGINE_COMPONENT(UI_BtnMuteSfx);

void UI_BtnMuteSfx::Fields(engine::FieldList& f) {
    f("_sourceType", _sourceType)("_imgOn", _imgOn)("_imgOff", _imgOff);
}

void UI_BtnMuteSfx::OnCreated() {
    if (auto* button = GetComponent<engine::Button>()) {
        button->Clicked += {this, &UI_BtnMuteSfx::ClickMute};
    }
    AudioManager::Instance().OnMuteChanged += {this, &UI_BtnMuteSfx::ShowState};
    // The event reports later changes, so the first state is read here.
    ShowState();
}

void UI_BtnMuteSfx::ClickMute() {
    AudioManager& audio = AudioManager::Instance();
    isMusic() ? audio.SwitchMuteMusic() : audio.SwitchMuteSfx();
}

void UI_BtnMuteSfx::ShowState() {
    const AudioManager& audio = AudioManager::Instance();
    const bool muted = isMusic() ? audio.IsMusicMuted() : audio.IsSfxMuted();
    _imgOn->SetActive(muted);
    _imgOff->SetActive(!muted);
}
