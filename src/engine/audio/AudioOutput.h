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

// One clip that is being played; it falls silent with its end of life.
class AudioVoice {
public:
    virtual ~AudioVoice() = default;
    virtual void Set(const AudioSettings& settings) = 0;
    virtual bool isPlaying() const = 0;
};

// Where sound goes.
class AudioOutput {
public:
    virtual ~AudioOutput() = default;
    virtual std::unique_ptr<AudioVoice> Play(AudioClipRef clip, const AudioSettings& settings) = 0;

    // For good: its device has gone, as headphones do that are pulled out.
    virtual bool isLost() const { return false; }

    // Everything stands still until it is switched off again.
    virtual void SetPaused(bool /*paused*/) {}

    // For outputs to memory: the next stereo samples, -1..1, in turns left and right.
    virtual std::vector<float> Render(float /*seconds*/) { return {}; }
};

std::unique_ptr<AudioOutput> OpenSoundCard(); // null: there is none that plays
std::unique_ptr<AudioOutput> OpenSoundMemory();

// Plays nothing, for as long as each clip lasts on the world's clock.
std::unique_ptr<AudioOutput> OpenSilence(const World& world);

} // namespace engine
