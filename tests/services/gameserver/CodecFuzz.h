#pragma once

#include "services/gameserver/Codec.h"

#include <cstdlib>

// Reads bytes as a game server's stream. Whatever can be read must come out the same when it is
// written and read again.
//
// To look for new findings, let clang's fuzzer call it:
//     echo '#include "services/gameserver/CodecFuzz.h"
//     extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
//         FuzzCodec({data, size}); return 0; }' > fuzz.cpp
//     clang++ -std=c++20 -O1 -g -fsanitize=fuzzer,address,undefined -Isrc -Itests fuzz.cpp
//         src/services/gameserver/{Codec,DataObject,DataText}.cpp -lz -o fuzz && ./fuzz found/
// CodecFuzz.txt keeps one finding a line, in hexadecimal.
inline void FuzzCodec(std::span<const std::uint8_t> bytes) {
    services::FrameReader reader;
    reader.SetBodyLimit(100'000);
    reader.Add(bytes);
    try {
        while (const auto object = reader.Next()) {
            const services::Bytes body = services::EncodeBody(*object);
            if (services::EncodeBody(services::DecodeBody(body)) != body) std::abort();
            if (object->ToLogText().empty() || object->ToJson().empty()) std::abort();
        }
    } catch (const services::ProtocolError&) {
        // Refusing is the right answer to most inputs.
    }
}
