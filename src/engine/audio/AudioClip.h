#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <span>
#include <vector>

namespace engine {

// A sound or a piece of music. Short clips are decoded when they load. Long clips stay encoded in
// memory, and are decoded while they play.
struct AudioClip {
    int channels = 1; // 1 or 2
    int rate = 44100; // samples a second
    float length = 0; // seconds
    std::vector<std::int16_t> samples;
    std::vector<std::uint8_t> file; // still encoded; empty if there are samples
};

using AudioClipRef = std::shared_ptr<const AudioClip>;

// Throws std::runtime_error when the file is no sound that can be played.
AudioClip DecodeAudio(std::vector<std::uint8_t> file);

// Reads a clip piece by piece.
class AudioDecoder {
public:
    explicit AudioDecoder(std::span<const std::uint8_t> file); // must outlive the decoder
    ~AudioDecoder();

    int channels() const;
    int rate() const;
    float length() const; // in seconds, according to the file's header

    // Fills `samples` as far as the file goes; returns how many it has read.
    std::size_t Read(std::span<std::int16_t> samples);
    bool Rewind();

private:
    struct State;
    std::unique_ptr<State> _state;
};

} // namespace engine
