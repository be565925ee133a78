#pragma once

#include "engine/audio/AudioClip.h"

#include <memory>
#include <vector>

namespace engine {

class World;

struct AudioSettings {
    float gain = 1; // factor of the amplitude, 0..1
    float pitch = 1;
    bool loop = false;

    bool operator==(const AudioSettings&) const = default;
};

// One clip that is being played. It falls silent when the voice is destroyed.
class AudioVoice {
public:
    virtual ~AudioVoice() = default;
    virtual void Set(const AudioSettings& settings) = 0;
    virtual bool isPlaying() const = 0;
};

// Plays clips on a sound card, into memory or in silence.
class AudioOutput {
public:
    virtual ~AudioOutput() = default;
    virtual std::unique_ptr<AudioVoice> Play(AudioClipRef clip, const AudioSettings& settings) = 0;

    // Whether its device is gone, as when headphones are unplugged. A lost output stays silent.
    virtual bool isLost() const { return false; }

    // While paused, all voices stand still.
    virtual void SetPaused(bool /*paused*/) {}

    // For outputs to memory: the next stereo samples, -1..1, alternately left and right.
    virtual std::vector<float> Render(float /*seconds*/) { return {}; }
};

std::unique_ptr<AudioOutput> OpenSoundCard(); // null: there is no working one
std::unique_ptr<AudioOutput> OpenSoundMemory();

// An output without sound: each clip still takes its time, on the world's clock.
std::unique_ptr<AudioOutput> OpenSilence(const World& world);

} // namespace engine
