/*
 * Keeps one audio source for each of four channels and plays sounds on them from rows read out of
 * an XML file. A request by name finds its row, which decides the channel, and loads the clip and
 * its settings into that channel's source. A channel's isPlaying flag records what was asked for,
 * not what the source does, and the frame update compares the two. Fades are routines that move a
 * source's volume; playing, stopping or fading a channel first ends its old fade, so two never
 * drive one source. Initialize must run before sounds play, since it creates the sources.
 */
#include "Scripts/Qelm_Framework/AudioManager.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "engine/assets/Assets.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/ContentPath.h"
#include "engine/core/World.h"
#include "engine/ui/Interface.h"

#include <pugixml.hpp>

#include <algorithm>

ENGINE_COMPONENT(AudioManager);

using engine::AudioClip;
using engine::AudioSource;
using engine::MixerVolume;

namespace {

constexpr const char* MusicMuted = "Qelm_MuteMusix";
constexpr const char* SfxMuted = "Qelm_MuteSfx";

// How far a fade goes in this frame; without a fade time, all the way at once.
float Step(float whole, float frame, float fadeTime) {
    // With a whole of 0.8, a frame of 0.016 s and a fade of 2 s the step is 0.0064, so 125 such
    // frames cover it.
    return fadeTime > 0 ? whole * frame / fadeTime : whole;
}

} // namespace

std::vector<AudioManager::Sound> AudioManager::ReadSounds(const std::filesystem::path& file) {
    std::vector<Sound> sounds;
    pugi::xml_document document;
    const auto result = document.load_file(file.c_str());
    if (!result) Qelm_DebugConsole::ErrorLog("AudioManager:ReadSounds", {}, result.description());
    for (const pugi::xml_node row : document.document_element().children("sound")) {
        const std::string_view name = row.attribute("name").value();
        const auto clip = engine::EnumValue<AUDIO_CLIPS>(name);
        // The default applies only when the attribute is absent. A misspelled channel gives no
        // value, and the row is skipped below.
        const auto channel =
            engine::EnumValue<AUDIO_SOURCE_TYPE>(row.attribute("channel").as_string("UI1"));
        if (!clip || !channel) {
            Qelm_DebugConsole::ErrorLog("AudioManager:ReadSounds", name, "no such name or channel");
            continue;
        }
        // A row with nothing but a name uses that name as its asset key and plays once on UI1 at
        // volume 1 and pitch 1.
        sounds.push_back({.name = *clip,
                          .audioSourceType = *channel,
                          .clip = row.attribute("clip").as_string(row.attribute("name").value()),
                          .volume = row.attribute("volume").as_float(1),
                          .pitch = row.attribute("pitch").as_float(1),
                          .loop = row.attribute("loop").as_bool()});
    }
    return sounds;
}

void AudioManager::Initialize() {
    // The index doubles as the AUDIO_SOURCE_TYPE value, so the music channels must come first in
    // that enum; those after MUSIC2 go to the effects mixer.
    for (std::size_t i = 0; i < _channels.size(); ++i) {
        auto& source = object().AddComponent<AudioSource>();
        const bool isMusic = AUDIO_SOURCE_TYPE(i) <= AUDIO_SOURCE_TYPE::MUSIC2;
        source.SetMixer(isMusic ? MixerVolume::volumeMusic : MixerVolume::volumeSFX);
        _channels[i].audioSource = &source;
    }
    // Brings the mixer in line with the stored switches. This also saves the same value again and
    // raises OnMuteChanged.
    if (IsMusicMuted()) MuteMusic();
    if (IsSfxMuted()) MuteSfx();

    _sounds = ReadSounds(engine::ContentPath("sounds.xml"));
    world().System<engine::Interface>().SoundWanted += {this, &AudioManager::OnSoundWanted};
}

void AudioManager::OnSoundWanted(const std::string& name) {
    const auto clip = engine::EnumValue<AUDIO_CLIPS>(name);
    if (!clip) return;
    // Cleared first, or Play would drop the button's own sound on a quick second click. It is set
    // again only after Play, to hold back a repeat from whatever the click opens.
    _pressed = {};
    Play(*clip);
    _pressed = {*clip, world().time()};
}

// If two rows share a name, the first one wins. The pointer leads into _sounds, so it must not be
// kept across SetSounds. An unknown name is logged and gives null.
const AudioManager::Sound* AudioManager::Find(AUDIO_CLIPS name, std::string_view operation) const {
    const auto found = std::ranges::find(_sounds, name, &Sound::name);
    if (found != _sounds.end()) return &*found;
    Qelm_DebugConsole::ErrorLog("AudioManager:" + std::string(operation),
                                "Invaled sound name:" + engine::EnumName(name));
    return nullptr;
}

// --- Playing ---

void AudioManager::Play(AUDIO_CLIPS name) {
    constexpr double SecondsOfATap = 0.3;
    // After a click at 10.0 s, the same sound is dropped at 10.2 s and plays at 10.4 s. Other
    // sounds are not held back.
    if (_pressed.clip == name && world().time() < _pressed.at + SecondsOfATap) return;
    if (const Sound* sound = Find(name, "Play")) Play(*sound);
}

void AudioManager::Play(const Sound& sound) {
    Channel& channel = ChannelOf(sound.audioSourceType);
    // A fade-out left running would go on lowering the new sound's volume and then stop it.
    StopFade(channel);
    AudioSource& source = *channel.audioSource;
    source.SetClip(world().System<engine::Assets>().Get<AudioClip>(sound.clip));
    // Without a clip the key is emptied, so that Stop and FadeOut by name don't take this sound
    // for the channel's last one.
    channel.clip = source.clip() ? sound.clip : "";
    source.SetVolume(sound.volume);
    source.SetPitch(sound.pitch);
    source.SetLoop(sound.loop);
    source.Play();
    channel.isPlaying = source.isPlaying(); // false if the sound's file is missing
}

// Starts the music loop when a room's intro has ended.
void AudioManager::OnUpdate() {
    const Channel& channel = ChannelOf(AUDIO_SOURCE_TYPE::MUSIC2);
    // The flag is still set while the source is silent, so the sound ended by itself; Stop and
    // FadeOut clear the flag and so never start the loop.
    if (channel.isPlaying && !channel.audioSource->isPlaying()) Play(AUDIO_CLIPS::MUSIC_ROOM_LOOP);
}

bool AudioManager::IsAudioSourcePlaying(AUDIO_SOURCE_TYPE channel) const {
    return _channels[std::size_t(channel)].isPlaying;
}

bool AudioManager::IsOnItsChannel(const Sound& sound) const {
    // Compares asset keys, so two sounds with the same clip and channel count as one.
    return _channels[std::size_t(sound.audioSourceType)].clip == sound.clip;
}

void AudioManager::Stop(AUDIO_CLIPS name, bool forceChannel) {
    const Sound* sound = Find(name, "Stop");
    if (sound && (forceChannel || IsOnItsChannel(*sound))) Stop(sound->audioSourceType);
}

void AudioManager::Stop(AUDIO_SOURCE_TYPE type) {
    Channel& channel = ChannelOf(type);
    StopFade(channel);
    channel.isPlaying = false;
    channel.audioSource->Stop();
}

// --- Fades ---

void AudioManager::StopFade(Channel& channel) {
    // A fade cut short leaves the volume where it was; Play sets it afresh for the next sound.
    StopRoutine(std::exchange(channel.fadeRoutine, {}));
}

void AudioManager::FadeOut(AUDIO_CLIPS name, float fadeTime, bool forceChannel) {
    const Sound* sound = Find(name, "FadeOut");
    if (!sound || !(forceChannel || IsOnItsChannel(*sound))) return;
    FadeOut(sound->audioSourceType, fadeTime);
}

void AudioManager::FadeOut(AUDIO_SOURCE_TYPE type, float fadeTime) {
    Channel& channel = ChannelOf(type);
    StopFade(channel);
    // Cleared when the fade begins, so the channel already counts as not playing while it can
    // still be heard.
    channel.isPlaying = false;
    if (!channel.audioSource->isPlaying()) return;
    channel.fadeRoutine = StartRoutine(FadeOutRoutine(*channel.audioSource, fadeTime));
}

engine::Routine AudioManager::FadeOutRoutine(AudioSource& source, float fadeTime) {
    // Steps are a share of the starting volume, which makes the fade linear. Shares of the current
    // volume would shrink from frame to frame.
    const float start = source.volume();
    while (source.volume() > 0) {
        source.SetVolume(source.volume() - Step(start, world().deltaTime(), fadeTime));
        co_await engine::NextFrame();
    }
    source.Stop();
    // Restored only once the source has stopped, so the jump back is not heard.
    source.SetVolume(start);
}

void AudioManager::FadeIn(AUDIO_CLIPS name, float fadeTime, float finalVolume) {
    const Sound* sound = Find(name, "FadeIn");
    if (!sound) return;
    // Play comes first because it ends the old fade and sets the row's volume, which the routine
    // then replaces.
    Play(*sound);
    Channel& channel = ChannelOf(sound->audioSourceType);
    channel.fadeRoutine = StartRoutine(FadeInRoutine(*channel.audioSource, fadeTime, finalVolume));
}

engine::Routine AudioManager::FadeInRoutine(AudioSource& source, float fadeTime,
                                            float finalVolume) {
    source.SetVolume(0);
    while (source.volume() < finalVolume) {
        source.SetVolume(source.volume() + Step(finalVolume, world().deltaTime(), fadeTime));
        co_await engine::NextFrame();
    }
    // The last step can pass the target: with steps of 0.3 towards 1, the volume goes from 0.9 to
    // 1.2 before this line corrects it.
    source.SetVolume(finalVolume);
}

// --- Switches ---

void AudioManager::SetMuted(const char* key, MixerVolume volume, bool muted) {
    // Saved before the event, so listeners that ask IsMusicMuted or IsSfxMuted get the new state.
    // The sources are not stopped, only their mixer volume changes.
    Qelm_PersistentDataManager::SaveBoolean(key, muted);
    world().System<engine::Audio>().SetVolume(volume, muted ? -80.0f : 0.0f);
    OnMuteChanged.Invoke();
}

void AudioManager::MuteMusic() {
    SetMuted(MusicMuted, MixerVolume::volumeMusic, true);
}
void AudioManager::UnmuteMusic() {
    SetMuted(MusicMuted, MixerVolume::volumeMusic, false);
}
bool AudioManager::IsMusicMuted() const {
    return Qelm_PersistentDataManager::GetBoolean(MusicMuted);
}
void AudioManager::SwitchMuteMusic() {
    IsMusicMuted() ? UnmuteMusic() : MuteMusic();
}

void AudioManager::MuteSfx() {
    SetMuted(SfxMuted, MixerVolume::volumeSFX, true);
}
void AudioManager::UnmuteSfx() {
    _pressed = {}; // forget the last click: it was silent, so its sound may play now
    SetMuted(SfxMuted, MixerVolume::volumeSFX, false);
}
bool AudioManager::IsSfxMuted() const {
    return Qelm_PersistentDataManager::GetBoolean(SfxMuted);
}
void AudioManager::SwitchMuteSfx() {
    IsSfxMuted() ? UnmuteSfx() : MuteSfx();
}
