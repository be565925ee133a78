#pragma once

#include "Scripts/Qelm_Framework/AUDIO_CLIPS.h"
#include "data/players/UserStatisticInformation.h"
#include "engine/core/Routine.h"
#include "rooms/hud/UI_AbstractHolder.h"

namespace engine {
class Label;
class ParticleSystem;
} // namespace engine

// A counter that follows one of the player's numbers. When there is more of it, the number runs up:
// when somebody shows what he has got, or a while later by itself, when nobody does.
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
    void ShowCurrent() override { ShowValue(_told = CurrentValue()); }
    void OnUpdate() override;
    virtual int CurrentValue() const = 0; // the player's
    virtual void ShowValue(int value) = 0;

private:
    void OnStatisticUpdate(const UserStatisticInformation& change);
    void Follow(int value, std::int64_t more);
    engine::Routine CountUp(int value, std::int64_t more);

    Counting _counting;
    engine::Ref<engine::ParticleSystem> _confettyExplosion1;
    engine::RoutineHandle _running;
    int _told = 0;        // where it ends
    double _timeTrue = 0; // when that was last the player's number, or about to be shown
};
