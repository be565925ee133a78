#include "engine/audio/Audio.h"

#include <cmath>
#include <cstdlib>
#include <string_view>

namespace engine {

// OpenAL's own null driver plays in real time; a world's clock may run faster.
static bool IsSilenceWanted() {
    const char* drivers = std::getenv("ALSOFT_DRIVERS");
    return drivers && std::string_view(drivers) == "null";
}

Audio::Audio(World& world) {
    if (!IsSilenceWanted()) _output = OpenSoundCard();
    if (!_output) _output = OpenSilence(world);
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
