#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "protocol/user/Prizes.h"
#include "rooms/hud/UI_AbstractHolder.h"

namespace engine {
class Label;
class ParticleSystem;
class RectTransform;
} // namespace engine

// The player's level, and the experience on the way to the next one. The scene's main holder counts
// new experience up, also past the end of a level, and then shows what the new level brings. Other
// holders only show the numbers.
class UI_HolderLevelExperience : public UI_AbstractHolder, public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnStarted() override;
    void OnDisabled() override;
    void ShowCurrent() override;
    void OnTap() override;

private:
    struct Progress {
        int level = 0, experience = 0;
    };
    engine::Routine CountUp(Progress before, Progress now, IncomingAddExperience added);
    void StopCounting();
    void ShowProgress(const Progress& progress);

    engine::Ref<engine::Label> _txtLevel, _txtExperience;
    engine::Ref<engine::RectTransform> _bar;
    engine::Ref<engine::ParticleSystem> _confettyExplosion1;
    bool _isMainExperienceHolder = false;
    Progress _told; // where the counting ends
    engine::RoutineHandle _counting;
};
