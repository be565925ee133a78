/*
 * Prepares the game for measurements without a remote server: fills the catalogs from local
 * tables, signs in through the local transport, and loads scenes until they have settled. SignIn
 * comes before EnterHome, which takes the player's id from the user data.
 */
#include "bench/Game.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "data/GameData.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/SurfaceTypeManager.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "data/rooms/RoomData.h"
#include "data/rooms/RoomInformation.h"
#include "engine/assets/Assets.h"
#include "engine/core/World.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneFile.h"
#include "offline/LocalMultiuser.h"
#include "offline/tables/LocalCatalog.h"
#include "offline/tables/LocalCatalogBodyParts.h"
#include "protocol/connection/Login.h"

#include <GLES3/gl3.h>

#include <cstdlib>

namespace bench {

void ReadCatalogs() {
    const bool isRead = GameData::objectCatalog().Initialize(LocalCatalog::GetCatalogObjects()) &&
                        GameData::colorCatalog().Initialize(LocalCatalog::GetCatalogColors()) &&
                        GameData::textureCatalog().Initialize(LocalCatalog::GetCatalogTextures()) &&
                        GameData::stickerCatalog().Initialize(LocalCatalog::GetCatalogStickers()) &&
                        GameData::bodyPartsCatalogManager().Initialize(
                            LocalCatalogBodyParts::GetCatalogBodyParts());
    // The chain stops at the first catalog that fails, and measuring with part of the data would
    // give misleading numbers.
    if (!isRead) std::abort();
    for (SurfaceItem& surface : LocalCatalog::GetListSurfaceItems()) {
        (void)GameData::surfaceManager().Add(std::move(surface));
    }
    GameData::roomDataCatalog().Initialize(LocalCatalog::GetCatalogRoomData());
}

void SignIn() {
    Qelm_PersistentDataManager::OpenInMemory();
    Qelm_Multiuser::Instance().SetInstanceMultiuser(&LocalMultiuser::Instance());
    ReadCatalogs();
    // Sent last, when the storage, the transport and the catalogs are in place.
    Qelm_Multiuser::Instance().Send(OutputLoginSmartfox());
}

void Enter(engine::World& world, const char* scene, float frame) {
    constexpr float seconds = 5;
    world.SetSceneBuilder(engine::BuildSceneFromFile);
    world.LoadScene(scene);
    // Counts simulated seconds, not real ones: a frame of 0.25 gives 20 steps. The frame must be
    // above zero, or the loop doesn't end.
    for (float t = 0; t < seconds; t += frame) {
        // Waiting before each step makes the result independent of how fast the assets load.
        world.System<engine::Assets>().Wait();
        world.Step(frame);
    }
}

void EnterHome(engine::World& world, float frame) {
    // Set before the scene loads, and with the player's own id, so that the room is their own.
    GameData::SetRoomInformation({.roomType = 0,
                                  .userId = GameData::userInformation().userId,
                                  .typeScene = TypeScene::PrivateRoom});
    Enter(world, "RoomScene", frame);
}

void Picture::Draw() {
    _world.System<engine::Screen>().Draw(_target);
    _target.Resolve();
    // Without this, a timer around Draw would measure little more than the handing over of
    // commands.
    glFinish();
}

} // namespace bench
