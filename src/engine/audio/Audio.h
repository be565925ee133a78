#pragma once

#include "engine/audio/AudioOutput.h"
#include "engine/core/Callback.h"
#include "engine/core/Enum.h"

#include <array>

namespace engine {

// What a sound is turned up and down with, besides its own volume.
NAMED_ENUM(MixerVolume, volumeMusic, volumeSFX);

// The sound of a world: `world.System<Audio>()`. Without a sound card it plays in silence: sounds
// last as long as they would.
class Audio : public Trackable {
public:
    explicit Audio(World& world);

    // In decibels: 0 is normal; -80 and less are mute.
    float Volume(MixerVolume volume) const { return _decibels[std::size_t(volume)]; }
    void SetVolume(MixerVolume volume, float decibels);
    float Gain(MixerVolume volume) const; // the same as a factor
    Event<> VolumeChanged;

    AudioOutput& output() { return *_output; }
    void SetOutput(std::unique_ptr<AudioOutput> output) { _output = std::move(output); }

private:
    std::unique_ptr<AudioOutput> _output;
    std::array<float, 2> _decibels{};
};

} // namespace engine
