/*
 * Copies the offline tables into the catalogs of GameData, so that tests can look up items,
 * surfaces and rooms without a server.
 */
#pragma once

#include "data/GameData.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/SurfaceTypeManager.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "data/rooms/RoomData.h"
#include "offline/tables/LocalCatalog.h"
#include "offline/tables/LocalCatalogBodyParts.h"

#include <gtest/gtest.h>

// Fills the catalogs of items and rooms, as the login does.
inline void ReadCatalogs() {
    // EXPECT rather than ASSERT: a catalog that can't be read is reported, and the others are
    // filled all the same.
    EXPECT_TRUE(GameData::objectCatalog().Initialize(LocalCatalog::GetCatalogObjects()));
    EXPECT_TRUE(GameData::colorCatalog().Initialize(LocalCatalog::GetCatalogColors()));
    EXPECT_TRUE(GameData::textureCatalog().Initialize(LocalCatalog::GetCatalogTextures()));
    EXPECT_TRUE(GameData::stickerCatalog().Initialize(LocalCatalog::GetCatalogStickers()));
    EXPECT_TRUE(GameData::bodyPartsCatalogManager().Initialize(
        LocalCatalogBodyParts::GetCatalogBodyParts()));
    // Surfaces are added singly, so each rejected one fails by itself. They are moved from and
    // mustn't be read here afterwards.
    for (SurfaceItem& surface : LocalCatalog::GetListSurfaceItems()) {
        EXPECT_TRUE(GameData::surfaceManager().Add(std::move(surface)));
    }
    GameData::roomDataCatalog().Initialize(LocalCatalog::GetCatalogRoomData());
}
