#pragma once

#include <unordered_map>
#include <vector>

// What parts of one surface accept.
struct SurfaceItem {
    int id = 0;
    bool allowColor = false;
    bool allowSticker = false;
    bool allowTexture = false;
    std::vector<int> colors;
    std::vector<int> stickers;
    std::vector<int> textures;
};

class SurfaceTypeManager {
public:
    // False when there is a surface with that id; it stays.
    [[nodiscard]] bool Add(SurfaceItem surface);

    const SurfaceItem* GetSurfaceItem(int id) const; // null: a surface that accepts nothing

    // The surface before which the store shows a texture: wall, floor or frame; -1 for none.
    int GetSurfaceTypeOfIdTextureForPreview(int textureId) const;

private:
    std::unordered_map<int, SurfaceItem> _surfaces;
};
