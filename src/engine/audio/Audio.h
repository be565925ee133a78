#pragma once

#include "engine/audio/AudioOutput.h"
#include "engine/core/Callback.h"
#include "engine/core/Enum.h"

#include <array>
#include <optional>

namespace engine {

// The volumes of music and effects, on top of each sound's own.
NAMED_ENUM(MixerVolume, volumeMusic, volumeSFX);

// The sound of a world: `world.System<Audio>()`. Without a sound card nothing is heard, but each
// sound still takes its time. If the card is lost, a new one is looked for every few seconds.
class Audio : public Trackable {
public:
    explicit Audio(World& world);

    // In decibels: 0 is normal; -80 and less are mute.
    float Volume(MixerVolume volume) const { return _decibels[std::size_t(volume)]; }
    void SetVolume(MixerVolume volume, float decibels);
    float Gain(MixerVolume volume) const; // the volume as a factor of the amplitude
    Event<> VolumeChanged;

    void SetPaused(bool paused);

    AudioOutput& output() { return *_output; }
    void SetOutput(std::unique_ptr<AudioOutput> output);
    Event<> OutputChanged;

private:
    void KeepSounding();

    World& _world;
    std::unique_ptr<AudioOutput> _output;
    bool _paused = false;
    std::optional<double> _nextTry; // when to look for a lost card again; none: no card is lost
    std::array<float, 2> _decibels{};
};

} // namespace engine
