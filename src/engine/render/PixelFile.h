#pragma once

#include <cstddef>
#include <cstdint>
#include <filesystem>

namespace engine {

// The pixels of a file as they lie there. They take memory only while somebody looks at them.
class PixelFile {
public:
    // Throws std::runtime_error unless the file has that many bytes.
    PixelFile(const std::filesystem::path& file, std::size_t size);
    ~PixelFile();
    PixelFile(const PixelFile&) = delete;
    PixelFile& operator=(const PixelFile&) = delete;

    const std::uint8_t* data() const { return static_cast<const std::uint8_t*>(_bytes); }
    std::size_t size() const { return _size; }

    // Gives the memory back. Whoever looks again reads the file again.
    void Rest() const;

private:
    void* _bytes = nullptr;
    std::size_t _size = 0;
};

} // namespace engine
