#pragma once

#include "services/gameserver/DataObject.h"

#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <stdexcept>
#include <vector>

namespace services {

using Bytes = std::vector<std::uint8_t>;

// What arrived is not the game server's protocol, or breaks its limits. The connection ends.
class ProtocolError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// The value as the body of a frame, and back. Decoding trusts nothing: counts and lengths must fit
// into what is left, texts must be UTF-8, nesting is limited.
Bytes EncodeBody(const DataObject& object);
DataObject DecodeBody(std::span<const std::uint8_t> body);

// A body above `compressAbove` bytes is compressed.
Bytes EncodeFrame(const DataObject& object, std::size_t compressAbove = SIZE_MAX);

// Cuts what arrives, in pieces of any size, into the objects that were sent.
class FrameReader {
public:
    // For a body, before and after it is decompressed, until the server names its own limit.
    static constexpr std::size_t DefaultLimit = 500'000;

    void SetBodyLimit(std::size_t bytes) { _bodyLimit = bytes; }
    void Add(std::span<const std::uint8_t> bytes);

    // The next whole object. Throws ProtocolError; nothing can be read after that.
    std::optional<DataObject> Next();
    std::size_t lastBodySize() const { return _lastBodySize; } // decompressed

private:
    Bytes _buffer;
    std::size_t _start = 0; // what lies before it has been read
    std::size_t _bodyLimit = DefaultLimit;
    std::size_t _lastBodySize = 0;
};

} // namespace services
