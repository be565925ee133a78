/*
 * Turns the bytes of a sound file into an AudioClip, which holds either decoded samples or the
 * file as it was. DecodeAudio decodes until the file ends or proves to be long, and this decides
 * what the clip keeps. AudioDecoder reads through sndfile, whose callbacks walk a span in memory;
 * it owns no bytes, so its user must keep them.
 */
#include "engine/audio/AudioClip.h"

#include "engine/assets/Assets.h"
#include "engine/core/ReadToEnd.h"

#include <sndfile.h>

#include <algorithm>
#include <cstring>
#include <fstream>
#include <stdexcept>

namespace engine {

constexpr int LongestDecoded = 4; // seconds

// Lets sndfile read a file that is in memory.
struct AudioDecoder::State {
    std::span<const std::uint8_t> file;
    sf_count_t at = 0;
    SF_INFO info{};
    SNDFILE* sound = nullptr;

    static State& Of(void* user) { return *static_cast<State*>(user); }

    static sf_count_t Length(void* user) { return sf_count_t(Of(user).file.size()); }
    static sf_count_t Tell(void* user) { return Of(user).at; }
    static sf_count_t Seek(sf_count_t offset, int whence, void* user) {
        State& self = Of(user);
        const sf_count_t from = whence == SEEK_SET   ? 0
                                : whence == SEEK_CUR ? self.at
                                                     : Length(user);
        // A position outside the file moves to the nearest end, so that Read never finds a
        // negative rest: in 100 bytes, seeking to 120 gives 100.
        return self.at = std::clamp<sf_count_t>(from + offset, 0, Length(user));
    }
    static sf_count_t Read(void* to, sf_count_t count, void* user) {
        State& self = Of(user);
        count = std::clamp<sf_count_t>(count, 0, Length(user) - self.at);
        std::memcpy(to, self.file.data() + self.at, std::size_t(count));
        self.at += count;
        return count;
    }
};

AudioDecoder::AudioDecoder(std::span<const std::uint8_t> file) : _state(std::make_unique<State>()) {
    _state->file = file;
    SF_VIRTUAL_IO io{State::Length, State::Seek, State::Read, nullptr, State::Tell};
    // sndfile hands this State to each callback, so its address must not change: it lives on the
    // heap.
    _state->sound = sf_open_virtual(&io, SFM_READ, &_state->info, _state.get());
    if (!_state->sound)
        throw std::runtime_error("is no sound: " + std::string(sf_strerror(nullptr)));
}

AudioDecoder::~AudioDecoder() {
    if (_state->sound) sf_close(_state->sound);
}

int AudioDecoder::channels() const {
    return _state->info.channels;
}

int AudioDecoder::rate() const {
    return _state->info.samplerate;
}

float AudioDecoder::length() const {
    return float(double(_state->info.frames) / rate());
}

std::size_t AudioDecoder::Read(std::span<std::int16_t> samples) {
    const auto read = sf_read_short(_state->sound, samples.data(), sf_count_t(samples.size()));
    // An error counts as the end of the file. The unit is single samples: a second of stereo at
    // 44100 Hz has 88200.
    return std::size_t(std::max<sf_count_t>(read, 0));
}

bool AudioDecoder::Rewind() {
    return sf_seek(_state->sound, 0, SEEK_SET) == 0;
}

AudioClip DecodeAudio(std::vector<std::uint8_t> file) {
    AudioDecoder decoder(file);
    AudioClip clip{.channels = decoder.channels(), .rate = decoder.rate()};
    if (clip.channels < 1 || clip.channels > 2) {
        throw std::runtime_error("is neither mono nor stereo");
    }
    if (clip.rate < 4000 || clip.rate > 192000) {
        throw std::runtime_error("has no usable sample rate");
    }
    // The header's length may be wrong: decodes the file to see how long it is. If the header says
    // that it is long, only the beginning is tried.
    const std::size_t second = std::size_t(clip.rate * clip.channels);
    // Divides before it multiplies, so that a piece holds whole frames: 11025 Hz in stereo gives
    // 1102 * 2 = 2204 samples.
    const std::size_t piece = std::size_t(clip.rate / 10 * clip.channels);
    const float enough = decoder.length() > LongestDecoded ? 1 : LongestDecoded;
    std::size_t read = 0;
    // The limit must be passed, not just reached: a clip of exactly 4 seconds ends with an empty
    // read and stays decoded.
    do {
        clip.samples.resize(read + piece);
        const std::size_t more = decoder.Read(std::span(clip.samples).subspan(read));
        clip.samples.resize(read += more);
        if (more == 0) break;
    } while (float(read) <= enough * float(second));

    if (read == 0) throw std::runtime_error("has no samples");
    clip.length = float(read) / float(second);
    if (clip.length > enough) {
        // If the header says 180 seconds, `enough` is 1. In mono at 44100 Hz, eleven pieces of
        // 4410 make 1.1 seconds, and the length becomes 180. Had the file ended after 0.5 seconds,
        // it would stay decoded, with that length.
        clip.length = std::clamp(decoder.length(), clip.length, 3600.0f);
        clip.samples = {};
        // Moving the vector leaves its bytes in place, so the decoder's span holds until the
        // decoder is destroyed.
        clip.file = std::move(file);
    }
    return clip;
}

static std::shared_ptr<void> ReadAudioClip(const std::filesystem::path& path, const std::string&) {
    std::ifstream stream(path, std::ios::binary);
    auto file = ReadToEnd<std::vector<std::uint8_t>>(stream);
    if (file.empty()) throw std::runtime_error("is empty");
    return std::make_shared<AudioClip>(DecodeAudio(std::move(file)));
}
ENGINE_ASSET(AudioClip, "sound", ReadAudioClip);

} // namespace engine
