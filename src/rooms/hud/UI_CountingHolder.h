#pragma once

#include "Scripts/Qelm_Framework/AUDIO_CLIPS.h"
#include "data/players/UserStatisticInformation.h"
#include "engine/core/Routine.h"
#include "rooms/hud/UI_AbstractHolder.h"

namespace engine {
class Label;
class ParticleSystem;
} // namespace engine

// A counter that follows one of the player's numbers. When there is more of it, the number runs up.
class UI_CountingHolder : public UI_AbstractHolder {
public:
    void Fields(engine::FieldList& f) override;

protected:
    struct Counting {
        UserStatistic statistic;
        AUDIO_CLIPS sound;
        int steps;
        float seconds;     // for all steps
        float secondsFull; // that the new number stands out
    };
    explicit UI_CountingHolder(const Counting& counting) : _counting(counting) {}

    void OnCreated() override;
    void ShowCurrent() override { ShowValue(CurrentValue()); }
    virtual int CurrentValue() const = 0; // the player's
    virtual void ShowValue(int value) = 0;

private:
    void OnStatisticUpdate(const UserStatisticInformation& change);
    engine::Routine CountUp(int value, int more);

    Counting _counting;
    engine::Ref<engine::ParticleSystem> _confettyExplosion1;
    engine::RoutineHandle _running;
};
