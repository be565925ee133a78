#include "engine/audio/Audio.h"

#include "engine/core/World.h"

#include <cmath>
#include <cstdlib>
#include <string_view>

namespace engine {

// If silence is wanted, our own output replaces OpenAL's null driver: that one plays in real time,
// but a world's clock may run faster.
static bool IsSilenceWanted() {
    const char* drivers = std::getenv("ALSOFT_DRIVERS");
    return drivers && std::string_view(drivers) == "null";
}

Audio::Audio(World& world) : _world(world) {
    if (!IsSilenceWanted()) _output = OpenSoundCard();
    if (!_output) _output = OpenSilence(world);
    world.FrameBegan += {this, &Audio::KeepSounding};
}

// Switches to silence first: this takes every voice off the lost card before another is opened.
void Audio::KeepSounding() {
    constexpr double SecondsToTryAgain = 2;
    const double now = _world.time();
    if (_output->isLost()) {
        SetOutput(OpenSilence(_world));
        _nextTry = now + SecondsToTryAgain;
    }
    if (!_nextTry || now < *_nextTry) return;
    _nextTry = now + SecondsToTryAgain;
    if (auto card = OpenSoundCard()) {
        _nextTry.reset();
        SetOutput(std::move(card));
    }
}

void Audio::SetOutput(std::unique_ptr<AudioOutput> output) {
    _output = std::move(output);
    _output->SetPaused(_paused);
    OutputChanged.Invoke();
}

void Audio::SetPaused(bool paused) {
    _paused = paused;
    _output->SetPaused(paused);
}

void Audio::SetVolume(MixerVolume volume, float decibels) {
    _decibels[std::size_t(volume)] = decibels;
    VolumeChanged.Invoke();
}

float Audio::Gain(MixerVolume volume) const {
    const float decibels = Volume(volume);
    return decibels <= -80 ? 0 : std::pow(10.0f, decibels / 20);
}

} // namespace engine
