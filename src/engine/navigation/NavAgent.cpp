/*
 * Moves an object along the corners of a path, a piece in every frame. SetDestination asks the
 * current mesh for the path; without a mesh the request stays pending until MeshChanged starts it
 * again. OnUpdate then sets the pace, lets Walk use up the corners and Face turn the object. An
 * empty corner list means that there is nothing to walk.
 */
#include "engine/navigation/NavAgent.h"

#include "engine/core/Fields.h"
#include "engine/core/World.h"
#include "engine/navigation/Navigation.h"

#include <algorithm>
#include <cmath>

namespace engine {

ENGINE_COMPONENT(NavAgent);

void NavAgent::Fields(FieldList& f) {
    f("speed", speed)("acceleration", acceleration)("angularSpeed", angularSpeed);
    f("stoppingDistance", stoppingDistance);
}

void NavAgent::OnCreated() {
    world().System<Navigation>().MeshChanged += {this, &NavAgent::FindWayAgain};
}

void NavAgent::SetDestination(const Vec3& destination) {
    _destination = destination;
    FindWay();
}

void NavAgent::Stop() {
    _pending = false;
    _corners.clear();
    _pace = 0;
}

float NavAgent::remainingDistance() const {
    float distance = 0;
    Vec3 from = object().position();
    for (const Vec3& corner : _corners) {
        distance += glm::distance(from, corner);
        from = corner;
    }
    return distance;
}

void NavAgent::FindWay() {
    const auto& mesh = world().System<Navigation>().mesh();
    _pending = !mesh;
    _corners.clear();
    if (!mesh) return;
    _corners = mesh->FindPath(object().position(), _destination);
    if (_corners.empty()) return Stop();
    object().SetPosition(_corners.front()); // onto the ground
    // Without this, OnUpdate would take the step onto the ground for somebody else's and search
    // again.
    _position = object().position();
    // The first corner is the start, where the object now stands.
    _corners.erase(_corners.begin());
}

// When the mesh goes away, a path becomes a pending one, so the walk resumes with the next mesh.
// An agent that has arrived or was stopped has neither and stays where it is.
void NavAgent::FindWayAgain() {
    if (_pending || hasPath()) FindWay();
}

void NavAgent::OnUpdate() {
    if (!hasPath()) {
        _pace = 0;
        return;
    }
    if (glm::distance(object().position(), _position) > 0.05f) FindWay(); // somebody moved it
    const float seconds = world().deltaTime();
    const float left = remainingDistance() - stoppingDistance;
    const float change = acceleration * seconds;
    // The highest pace from which it can still stop in the distance left: v * v = 2 * a * s. With
    // an acceleration of 8 and 0.25 left, that is 2.
    const float braking = std::sqrt(2 * acceleration * std::max(left, 0.0f));
    _pace = std::min(std::clamp(speed, _pace - change, _pace + change), braking);
    // With nothing left, braking is 0, and the agent stops without another step.
    if (_pace * seconds >= left) {
        if (left > 0) Walk(left);
        return Stop();
    }
    Walk(_pace * seconds);
    if (!hasPath()) return Stop();
    Face(angularSpeed * seconds);
}

void NavAgent::Walk(float distance) {
    Vec3 at = object().position();
    while (!_corners.empty()) {
        const Vec3 way = _corners.front() - at;
        const float length = glm::length(way);
        if (length > 1e-4f) _direction = way / length;
        // At the edges of uneven ground, the path's corners lie a little above or below it.
        const bool isThere = distance >= length || std::hypot(way.x, way.z) < 0.01f;
        if (!isThere) {
            at += _direction * distance;
            break;
        }
        // A corner that is close enough horizontally counts as reached even if it is farther away
        // than the distance, hence the limit at 0. With a distance of 0.5 and a corner 0.3 away,
        // 0.2 goes on towards the next one.
        distance = std::max(distance - length, 0.0f);
        at = _corners.front();
        _corners.erase(_corners.begin());
    }
    const auto& mesh = world().System<Navigation>().mesh();
    object().SetPosition(mesh ? mesh->OnGround(at) : at);
    _position = object().position();
}

void NavAgent::Face(float degrees) {
    if (std::hypot(_direction.x, _direction.z) < 1e-3f) return;
    const float wanted = glm::degrees(std::atan2(_direction.x, _direction.z));
    const Vec3 euler = EulerFromRotation(object().rotation());
    // The shorter way round: from -170 to 170 degrees the difference is 340, which becomes -20.
    const float turn = std::remainder(wanted - euler.y, 360.0f);
    object().SetRotation(RotationFromEuler({0, euler.y + std::clamp(turn, -degrees, degrees), 0}));
}

} // namespace engine
