#pragma once

#include <cstddef>
#include <cstdint>
#include <filesystem>

namespace engine {

// A file of raw pixels, mapped into memory. It takes up memory only between a read and `Rest`.
class PixelFile {
public:
    // Throws std::runtime_error unless the file has that many bytes.
    PixelFile(const std::filesystem::path& file, std::size_t size);
    ~PixelFile();
    PixelFile(const PixelFile&) = delete;
    PixelFile& operator=(const PixelFile&) = delete;

    const std::uint8_t* data() const { return static_cast<const std::uint8_t*>(_bytes); }
    std::size_t size() const { return _size; }

    // Frees the memory. The next access reads the file again.
    void Rest() const;

private:
    void* _bytes = nullptr;
    std::size_t _size = 0;
};

} // namespace engine
