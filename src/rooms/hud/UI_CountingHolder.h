#pragma once

#include "Scripts/Qelm_Framework/AUDIO_CLIPS.h"
#include "data/players/UserStatisticInformation.h"
#include "engine/core/Routine.h"
#include "rooms/hud/UI_AbstractHolder.h"

namespace engine {
class Label;
class ParticleSystem;
} // namespace engine

// A counter that shows one of the player's numbers. It counts a gain up when a screen presents the
// gain, or after a while if no screen does.
class UI_CountingHolder : public UI_AbstractHolder {
public:
    void Fields(engine::FieldList& f) override;

protected:
    struct Counting {
        UserStatistic statistic;
        AUDIO_CLIPS sound;
        int steps;
        float seconds;     // how long all steps take together
        float secondsFull; // how long the counter then stays enlarged
    };
    explicit UI_CountingHolder(const Counting& counting) : _counting(counting) {}

    void OnCreated() override;
    void ShowCurrent() override { ShowValue(_told = CurrentValue()); }
    void OnUpdate() override;
    virtual int CurrentValue() const = 0; // from the player's record
    virtual void ShowValue(int value) = 0;

private:
    void OnStatisticUpdate(const UserStatisticInformation& change);
    void Follow(int value, std::int64_t more);
    engine::Routine CountUp(int value, std::int64_t more);

    Counting _counting;
    engine::Ref<engine::ParticleSystem> _confettyExplosion1;
    engine::RoutineHandle _running;
    int _told = 0;        // the number shown, or counted up to
    double _timeTrue = 0; // the last time that `_told` was up to date or a prize screen was open
};
