#pragma once

#include <array>
#include <cstdint>
#include <cstring>

namespace engine {

// A hash of many values: if it has changed, so has one of them.
class Fingerprint {
public:
    // Takes plain values that have no padding between their fields.
    template<class... Values>
    Fingerprint& Add(const Values&... values) {
        (AddOne(values), ...);
        return *this;
    }

    std::uint64_t value() const { return _value; }
    bool operator==(const Fingerprint&) const = default;

private:
    template<class T>
    void AddOne(const T& value) {
        std::array<std::uint32_t, (sizeof(T) + 3) / 4> words{};
        std::memcpy(words.data(), &value, sizeof(T));
        for (const std::uint32_t word : words)
            _value = (_value ^ word) * 0x100000001b3;
    }

    std::uint64_t _value = 0xcbf29ce484222325;
};

} // namespace engine
