/*
 * Lets an avatar walk freely outdoors by handing its destinations to a NavAgent, which finds the
 * path and moves the object. Initialice creates the agent and has to run before the first update,
 * since OnUpdate and the walking methods use it unchecked. OnUpdate itself only fits the animation
 * to the agent's speed.
 */
#include "avatars/AvatarControllerOutside.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "avatars/AvatarOrientation.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Mover.h"
#include "protocol/avatar/Walking.h"

#include <algorithm>

using engine::NavAgent;
using engine::Vec3;

ENGINE_COMPONENT(AvatarControllerOutside);

void AvatarControllerOutside::Initialice(AvatarData avatarData, Matrix& matrix, bool isMyAvatar,
                                         float maxSpeed) {
    AbstractAvatarController::Initialice(std::move(avatarData), matrix, isMyAvatar);
    if (auto* box = GetComponent<engine::BoxCollider>()) box->isTrigger = false;
    object().AddComponent<engine::Mover>(); // lets the area's triggers notice the avatar
    object().SetPosition(_avatarData.positionOutside);

    auto& agent = object().AddComponent<NavAgent>();
    agent.speed = maxSpeed;
    agent.angularSpeed = 800;
    agent.acceleration = 8;
    agent.SetDestination(object().position()); // puts the avatar onto the ground
    _navMeshAgent = &agent;
}

void AvatarControllerOutside::OnUpdate() {
    AbstractAvatarController::OnUpdate();
    const float speed = glm::length(_navMeshAgent->velocity());
    if (_animator) {
        _animator->SetFloat("Velocity", speed);
        // A speed of 6 plays the clip at 6 / 4 = 1.5; a speed of 1 would give 0.25 and is raised
        // to 0.5. A standing avatar gets 1, so that its clips run at their normal pace.
        _animator->speed = speed > 0 ? std::max(speed / RunClipSpeed, 0.5f) : 1;
    }
}

void AvatarControllerOutside::SetPosition(const Vec3& position) {
    // A turn still running would work against the agent, which turns the avatar along its path.
    StopTurning();
    _navMeshAgent->SetDestination(position);
    OnAvatarStartWalkingOutside.Invoke(userId(), object().position(), position);
}

void AvatarControllerOutside::StopWalking() {
    const Vec3 here = object().position();
    // Walking to its own position ends the walk. Listeners of OnAvatarStartWalkingOutside hear of
    // this too, with equal start and destination.
    SetPosition(here);
    avatarComponentCollectionController().Stay();
    Qelm_Multiuser::Instance().Send(OutputWalkOutside({userId(), here.x, here.y, here.z}));
}

void AvatarControllerOutside::LookAt(int orientation) {
    const bool isValid = AvatarOrientation::CheckValidOrientation(orientation);
    _avatarData.orientation = isValid ? orientation : AvatarData::DefaultOrientation;
    TurnTo(AvatarOrientation::DEGREES[_avatarData.orientation]);
}

bool AvatarControllerOutside::HasReachedDestination() const {
    const NavAgent& agent = *_navMeshAgent;
    // While the path is pending, the remaining distance says nothing about the new destination.
    if (agent.isPathPending() || agent.remainingDistance() > agent.stoppingDistance) return false;
    return !agent.hasPath() || agent.velocity() == Vec3(0);
}
