#pragma once

#include <unordered_map>
#include <vector>

// The paints that parts with one type of surface accept.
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
    // Returns false, and adds nothing, if a surface with that id exists already.
    [[nodiscard]] bool Add(SurfaceItem surface);

    const SurfaceItem* GetSurfaceItem(int id) const; // null: a surface that accepts nothing

    // The surface on which the store previews a texture: wall, floor or frame; -1 for none.
    int GetSurfaceTypeOfIdTextureForPreview(int textureId) const;

private:
    std::unordered_map<int, SurfaceItem> _surfaces;
};
