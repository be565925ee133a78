/*
 * Plays random animations on the bird until EndAnimation stops the routine. StartAnimation ends a
 * running routine first, so calling it twice doesn't leave two of them setting triggers.
 */
#include "startup/BirdControllerZaredoZaded.h"

#include "engine/animation/Animator.h"
#include "engine/core/Fields.h"
#include "engine/core/Random.h"

ENGINE_COMPONENT(BirdControllerZaredoZaded);

void BirdControllerZaredoZaded::Fields(engine::FieldList& f) {
    f("_animator", _animator);
}

void BirdControllerZaredoZaded::StartAnimation() {
    EndAnimation();
    _routine = StartRoutine(Play());
}

void BirdControllerZaredoZaded::EndAnimation() {
    StopRoutine(_routine);
}

engine::Routine BirdControllerZaredoZaded::Play() {
    static constexpr const char* Animations[] = {"Idle",    "Salute", "Wave", "Exercises",
                                                 "Curious", "Kick",   "Shake"};
    // Waits 3 or 4 seconds before the first animation; the pauses in the loop last 5 to 9.
    co_await engine::Seconds(float(3 + engine::RandomIndex(2)));
    while (true) {
        _animator->SetTrigger(Animations[engine::RandomIndex(std::size(Animations))]);
        co_await engine::Seconds(float(5 + engine::RandomIndex(5)));
    }
}
