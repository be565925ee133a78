/*
 * Maps a file for reading after checking its size, because access to pages beyond a file's end
 * would kill the process with SIGBUS.
 */
#include "engine/render/PixelFile.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <stdexcept>

namespace engine {

PixelFile::PixelFile(const std::filesystem::path& file, std::size_t size) : _size(size) {
    const int descriptor = open(file.c_str(), O_RDONLY | O_CLOEXEC);
    struct stat status {};
    if (descriptor >= 0 && fstat(descriptor, &status) == 0 && std::size_t(status.st_size) == size) {
        _bytes = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, descriptor, 0);
    }
    if (descriptor >= 0) close(descriptor);
    // Null means that opening or the size check failed, MAP_FAILED that the mapping did.
    if (!_bytes || _bytes == MAP_FAILED) {
        throw std::runtime_error(file.filename().string() + " is missing or cut off");
    }
}

PixelFile::~PixelFile() {
    munmap(_bytes, _size);
}

void PixelFile::Rest() const {
    madvise(_bytes, _size, MADV_DONTNEED);
}

} // namespace engine
