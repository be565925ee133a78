#pragma once

#include "Scripts/Qelm_Framework/AUDIO_CLIPS.h"
#include "engine/core/Component.h"

// Makes a button switch the music (MUSIC1, MUSIC2) or all other sounds (UI1, UI2) off and on.
class UI_BtnMuteSfx : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void ClickMute();

protected:
    void OnCreated() override;

private:
    bool isMusic() const { return _sourceType <= AUDIO_SOURCE_TYPE::MUSIC2; }
    void ShowState();

    AUDIO_SOURCE_TYPE _sourceType = AUDIO_SOURCE_TYPE::MUSIC1;
    engine::Ref<engine::SceneObject> _imgOn, _imgOff; // _imgOn is shown while muted, else _imgOff
};
