/*
 * Keeps the surfaces by id and finds them again; a pointer to one stays valid while others are
 * added.
 */
#include "data/catalogs/SurfaceTypeManager.h"

#include <algorithm>

bool SurfaceTypeManager::Add(SurfaceItem surface) {
    const int id = surface.id;
    return _surfaces.try_emplace(id, std::move(surface)).second;
}

const SurfaceItem* SurfaceTypeManager::GetSurfaceItem(int id) const {
    const auto found = _surfaces.find(id);
    return found == _surfaces.end() ? nullptr : &found->second;
}

int SurfaceTypeManager::GetSurfaceTypeOfIdTextureForPreview(int textureId) const {
    // The order decides for a texture that several surfaces list: 40 wins over 20, and 20 over 61.
    for (int id : {40, 20, 61}) {
        const SurfaceItem* surface = GetSurfaceItem(id);
        if (surface && std::ranges::count(surface->textures, textureId) > 0) return id;
    }
    return -1;
}
