#pragma once

#include <algorithm>
#include <istream>

namespace engine {

// Reads the rest of a file as a string or a vector of bytes. It does so in one go, since the game's
// files are large.
template<class Bytes>
Bytes ReadToEnd(std::istream& file) {
    const std::streamoff from = file.tellg(), end = file.seekg(0, std::ios::end).tellg();
    Bytes bytes;
    bytes.resize(std::size_t(std::max<std::streamoff>(end - from, 0)));
    file.seekg(from);
    file.read(reinterpret_cast<char*>(bytes.data()), std::streamsize(bytes.size()));
    bytes.resize(std::size_t(file.gcount()));
    return bytes;
}

} // namespace engine
