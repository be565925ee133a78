/*
 * Lets clips take their time without a sound, by reckoning from the world's clock how much of each
 * has been played.
 */
#include "engine/audio/AudioOutput.h"
#include "engine/core/World.h"

namespace engine {

namespace {

class SilentVoice final : public AudioVoice {
public:
    SilentVoice(const World& world, AudioClipRef clip, const AudioSettings& settings)
        : _world(world), _clip(std::move(clip)), _settings(settings), _since(world.time()) {}

    void Set(const AudioSettings& settings) override {
        // Counts the time so far at the old pitch before the new one applies. If a clip of 5
        // seconds goes from pitch 1 to 2 after 3 seconds, `_played` is 3 and it ends 1 second
        // later, as 3 + 1 * 2 = 5.
        _played = Played();
        _since = _world.time();
        _settings = settings;
    }
    bool isPlaying() const override { return _settings.loop || Played() < _clip->length; }

private:
    double Played() const { return _played + (_world.time() - _since) * _settings.pitch; }

    const World& _world;
    AudioClipRef _clip;
    AudioSettings _settings;
    double _played = 0; // seconds of the clip that had been played at `_since`
    double _since;
};

class SilentOutput final : public AudioOutput {
public:
    explicit SilentOutput(const World& world) : _world(world) {}

    std::unique_ptr<AudioVoice> Play(AudioClipRef clip, const AudioSettings& settings) override {
        return std::make_unique<SilentVoice>(_world, std::move(clip), settings);
    }

private:
    const World& _world;
};

} // namespace

std::unique_ptr<AudioOutput> OpenSilence(const World& world) {
    return std::make_unique<SilentOutput>(world);
}

} // namespace engine
