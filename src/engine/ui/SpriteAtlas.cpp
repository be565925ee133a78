/*
 * Supplies sprites from atlas files to the assets. AtlasOf keeps one SpriteAtlas for each file,
 * whose constructor reads the table of pages and sprites but no pixels. Read then copies a sprite
 * from the table and gives it the texture of its page, which all sprites of that page share. One
 * lock guards the set of atlases, another the textures of each atlas.
 */
#include "engine/assets/Assets.h"
#include "engine/render/PixelFile.h"
#include "engine/ui/Sprite.h"

#include <pugixml.hpp>

#include <algorithm>
#include <map>
#include <mutex>
#include <stdexcept>

namespace engine {

namespace fs = std::filesystem;

namespace {

// The sprites that the build has drawn, on large pages. A page is read when the first of its
// sprites is wanted.
class SpriteAtlas {
public:
    explicit SpriteAtlas(const fs::path& file);

    std::vector<std::string> Keys() const;
    std::shared_ptr<Sprite> Read(const std::string& key);

private:
    struct Page {
        fs::path file;
        int width = 0, height = 0;
        TextureRef texture = nullptr;
    };
    struct Cell {
        // Has no texture of its own; Read sets it in the copy.
        Sprite sprite;
        std::size_t page = 0;
    };

    const TextureRef& TextureOf(Page& page);

    // Neither this nor the list of pages grows after the constructor, so they are read without the
    // lock, and references to pages stay valid.
    std::map<std::string, Cell> _cells;
    std::mutex _mutex; // guards the textures
    std::vector<Page> _pages;
};

SpriteAtlas::SpriteAtlas(const fs::path& file) {
    pugi::xml_document document;
    const auto result = document.load_file(file.c_str());
    if (!result) throw std::runtime_error(result.description());
    for (const pugi::xml_node page : document.child("atlas").children("page")) {
        const int width = page.attribute("width").as_int();
        const int height = page.attribute("height").as_int();
        // The limit also keeps the size of a page in bounds: at most 8192 * 8192 * 4 bytes, or 256
        // MiB.
        if (std::min(width, height) < 1 || std::max(width, height) > 8192) {
            throw std::runtime_error("a page of the atlas has no proper size");
        }
        for (const pugi::xml_node node : page.children("sprite")) {
            // The page is added only after its sprites, so the present count is the index that it
            // will get.
            Cell cell{.page = _pages.size()};
            Sprite& sprite = cell.sprite;
            sprite.name = node.attribute("key").value();
            sprite.x = node.attribute("x").as_int();
            sprite.y = node.attribute("y").as_int();
            sprite.width = node.attribute("width").as_int();
            sprite.height = node.attribute("height").as_int();
            sprite.pixelsPerUnit = node.attribute("density").as_float(1);
            // Subtracts instead of adding x and width, which could overflow with numbers from a
            // file. On a page 1024 wide, a sprite 100 wide may start at 924 at most. The density
            // must be above 0, since Sprite::size divides by it.
            if (sprite.pixelsPerUnit <= 0 || sprite.width < 1 || sprite.height < 1 ||
                sprite.x < 0 || sprite.y < 0 || sprite.x > width - sprite.width ||
                sprite.y > height - sprite.height) {
                throw std::runtime_error("the sprite \"" + sprite.name + "\" has no proper place");
            }
            // If a key occurs twice, the first one stays.
            _cells.emplace(sprite.name, std::move(cell));
        }
        // Pages have no names in the file: the first is page0.rgba beside it, so their order
        // matters.
        const std::string name = "page" + std::to_string(_pages.size()) + ".rgba";
        _pages.push_back({file.parent_path() / name, width, height});
    }
}

std::vector<std::string> SpriteAtlas::Keys() const {
    std::vector<std::string> keys;
    for (const auto& [key, cell] : _cells) {
        keys.push_back(key);
    }
    return keys;
}

std::shared_ptr<Sprite> SpriteAtlas::Read(const std::string& key) {
    // Throws std::out_of_range for a key that the atlas lacks.
    const Cell& cell = _cells.at(key);
    auto sprite = std::make_shared<Sprite>(cell.sprite);
    sprite->texture = TextureOf(_pages[cell.page]);
    return sprite;
}

const TextureRef& SpriteAtlas::TextureOf(Page& page) {
    // Held while the texture is made, so that two threads cannot both make it.
    const std::scoped_lock lock(_mutex);
    if (!page.texture) {
        // Four bytes for each pixel; starting with a size_t keeps the product from being worked
        // out as int.
        const std::size_t size = std::size_t(4) * page.width * page.height;
        page.texture =
            std::make_shared<Texture>(Image{.width = page.width,
                                            .height = page.height,
                                            .file = std::make_shared<PixelFile>(page.file, size)});
    }
    return page.texture;
}

SpriteAtlas& AtlasOf(const fs::path& file) {
    static std::mutex mutex;
    static std::map<fs::path, std::unique_ptr<SpriteAtlas>> atlases;
    // Held while the file is read, so other callers wait for it. If the constructor throws, the
    // entry stays null and the next call tries again.
    const std::scoped_lock lock(mutex);
    auto& atlas = atlases[file];
    if (!atlas) atlas = std::make_unique<SpriteAtlas>(file);
    return *atlas;
}

} // namespace

ENGINE_ASSET(
    Sprite, "sprite",
    [](const fs::path& file, const std::string& key) { return AtlasOf(file).Read(key); },
    [](const fs::path& file) { return AtlasOf(file).Keys(); });

} // namespace engine
