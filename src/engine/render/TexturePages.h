#pragma once

#include <cstdint>
#include <unordered_map>
#include <vector>

namespace engine {

struct Image;
class Texture;

// The pictures of the scene's materials, gathered in texture arrays so that surfaces with different
// pictures can be drawn together. Each is scaled to a square, its side the next power of two.
class TexturePages {
public:
    struct Place {
        std::int16_t page = -1;
        std::int16_t layer = 0;
    };

    ~TexturePages();

    // Uploads the picture when it is new or changed. Null: a white picture.
    Place Find(const Texture* texture);
    unsigned name(int page) const { return _pages[std::size_t(page)].name; }

    // Frees the places of pictures that nothing has drawn for a while.
    void EndFrame();

private:
    struct Page {
        unsigned name = 0;
        int size = 0;
        std::vector<bool> taken;
    };
    struct Entry {
        Place place;
        std::uint32_t version = 0;
        int size = 0;
        std::uint64_t lastUse = 0;
    };

    Place Take(int size);
    void Upload(const Place& place, int size, const Image& image);

    std::vector<Page> _pages;
    std::unordered_map<std::uint64_t, Entry> _entries;
    std::uint64_t _frame = 0;
};

} // namespace engine
