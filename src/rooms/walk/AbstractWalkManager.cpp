/*
 * Holds what indoor and outdoor walking share. The constructor subscribes to the camera's events;
 * taps to walk and interruptions go to the derived class through virtual methods, while a tap on a
 * player is handled here.
 */
#include "rooms/walk/AbstractWalkManager.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "avatars/AvatarsManager.h"
#include "data/GameData.h"
#include "engine/ui/Canvas.h"
#include "rooms/objects/ObjectRoomController.h"
#include "rooms/scene/CameraSystem.h"

AbstractWalkManager::AbstractWalkManager(CameraSystem& cameraSystem, AvatarsManager& avatarsManager,
                                         Matrix& matrix)
    : _avatarsManager(avatarsManager), _matrix(matrix) {
    cameraSystem.OnUserSelected += {this, &AbstractWalkManager::OnUserSelected};
    cameraSystem.OnClickToWalk += {this, &AbstractWalkManager::OnClickToWalk};
    cameraSystem.OnInterruptAvatarWalk += {this, &AbstractWalkManager::OnInterruptAvatarWalk};
}

std::vector<ObjectRoomController*>
AbstractWalkManager::GetObjectRoomControllerListUnderRay(const Hits& hits) {
    std::vector<ObjectRoomController*> found;
    for (const engine::RayHit& hit : hits) {
        auto* object = hit.object ? hit.object->GetComponent<ObjectRoomController>() : nullptr;
        // Skips objects that a panel previews: they are in the scene, too.
        if (!object || hit.object->GetComponentInParents<engine::Canvas>()) continue;
        // Stored on the object so that code further on, such as WalkInsideManager::WalkOnto, knows
        // the point and slope that were tapped. It holds until the next ray overwrites it.
        object->rayCastHit = hit;
        found.push_back(object);
    }
    return found;
}

void AbstractWalkManager::OnUserSelected(AbstractAvatarController& avatarController) {
    // A tap on the player's own avatar is ignored, as is every tap while canSelectUser is held.
    if (!canSelectUser || IsPlayer(avatarController.userId())) return;
    UI_SystemManager::Instance().OpenWithParameters(UI_ElementType::FRIEND_PANEL,
                                                    avatarController.userInformation());
}
