#include "engine/assets/Assets.h"
#include "engine/ui/Sprite.h"

#include <pugixml.hpp>

#include <map>
#include <mutex>
#include <stdexcept>

namespace engine {

namespace fs = std::filesystem;

namespace {

// The pictures that the build has drawn. A page is read when the first of its sprites is wanted.
class SpriteAtlas {
public:
    explicit SpriteAtlas(const fs::path& file);

    std::vector<std::string> Keys() const;
    std::shared_ptr<Sprite> Read(const std::string& key);

private:
    struct Cell {
        Sprite sprite;
        int page = 0;
    };

    TextureRef Page(int number);

    fs::path _folder;
    int _size = 0;
    std::map<std::string, Cell> _cells;
    std::mutex _mutex; // guards the pages
    std::map<int, TextureRef> _pages;
};

SpriteAtlas::SpriteAtlas(const fs::path& file) : _folder(file.parent_path()) {
    pugi::xml_document document;
    const auto result = document.load_file(file.c_str());
    if (!result) throw std::runtime_error(result.description());
    const pugi::xml_node atlas = document.child("atlas");
    _size = atlas.attribute("size").as_int();
    if (_size < 1 || _size > 8192) throw std::runtime_error("the atlas has no proper size");
    for (const pugi::xml_node node : atlas.children("sprite")) {
        Cell cell{.page = node.attribute("page").as_int()};
        Sprite& sprite = cell.sprite;
        sprite.name = node.attribute("key").value();
        sprite.x = node.attribute("x").as_int();
        sprite.y = node.attribute("y").as_int();
        sprite.width = node.attribute("width").as_int();
        sprite.height = node.attribute("height").as_int();
        sprite.pixelsPerUnit = node.attribute("density").as_float(1);
        if (sprite.pixelsPerUnit <= 0 || sprite.width < 1 || sprite.height < 1 || sprite.x < 0 ||
            sprite.y < 0 || sprite.x > _size - sprite.width || sprite.y > _size - sprite.height) {
            throw std::runtime_error("the sprite \"" + sprite.name + "\" has no proper place");
        }
        _cells.emplace(sprite.name, std::move(cell));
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
    const Cell& cell = _cells.at(key);
    auto sprite = std::make_shared<Sprite>(cell.sprite);
    sprite->texture = Page(cell.page);
    return sprite;
}

TextureRef SpriteAtlas::Page(int number) {
    const std::scoped_lock lock(_mutex);
    TextureRef& page = _pages[number];
    if (page) return page;

    const fs::path file = _folder / ("page" + std::to_string(number) + ".rgba");
    page = std::make_shared<Texture>(
        Image{.width = _size,
              .height = _size,
              .file = std::make_shared<PixelFile>(file, std::size_t(4) * _size * _size)});
    return page;
}

SpriteAtlas& AtlasOf(const fs::path& file) {
    static std::mutex mutex;
    static std::map<fs::path, std::unique_ptr<SpriteAtlas>> atlases;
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
