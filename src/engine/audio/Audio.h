#pragma once

#include "engine/audio/AudioOutput.h"
#include "engine/core/Callback.h"
#include "engine/core/Enum.h"

#include <array>
#include <optional>

namespace engine {

// What a sound is turned up and down with, besides its own volume.
NAMED_ENUM(MixerVolume, volumeMusic, volumeSFX);

// The sound of a world: `world.System<Audio>()`. Without a sound card it plays in silence: sounds
// last as long as they would. A card that is lost is looked for again every few seconds.
class Audio : public Trackable {
public:
    explicit Audio(World& world);

    // In decibels: 0 is normal; -80 and less are mute.
    float Volume(MixerVolume volume) const { return _decibels[std::size_t(volume)]; }
    void SetVolume(MixerVolume volume, float decibels);
    float Gain(MixerVolume volume) const; // the same as a factor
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
    std::optional<double> _nextTry; // to open a lost card; nothing: none is lost
    std::array<float, 2> _decibels{};
};

} // namespace engine
