/*
 * Keeps the scene tree: parents own their children, and root objects lie in the world's own list.
 * Activity changes in two passes, first the flags of a whole subtree, then the component hooks, so
 * hooks see settled flags. World matrices are computed on demand from the parent's matrix and
 * cached until MarkMoved makes them stale. Destruction runs the hooks while the object is still in
 * the tree, then takes it out, ends its life for weak handles and passes ownership to the world.
 * Changes to the tree raise the world's _treeVersion.
 */
#include "engine/core/SceneObject.h"

#include "engine/core/IsPartOf.h"
#include "engine/core/Log.h"
#include "engine/core/Scheduler.h"
#include "engine/core/World.h"

#include <glm/gtc/matrix_inverse.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include <algorithm>
#include <cmath>
#include <deque>

namespace engine {

SceneObject::SceneObject(World& world, std::string name) : _world(world), _name(std::move(name)) {}

SceneObject::~SceneObject() = default;

// --- Activity ---

void SceneObject::SetActive(bool active) {
    if (_activeSelf == active) return;
    _activeSelf = active;
    RefreshActive();
}

void SceneObject::RefreshActive() {
    MarkActive();
    RunActiveHooks();
}

void SceneObject::MarkActive() {
    const bool active = _activeSelf && (!_parent || _parent->_active);
    // A child's flag depends only on this one and its own switch, so if this flag stays the same,
    // nothing below can change.
    if (active == _active) return;
    _active = active;
    ++_world._treeVersion;
    for (auto& child : _children) {
        child->MarkActive();
    }
}

// Hooks may change the tree while it is walked. So it is walked by index, and flags make a second
// call harmless. If a child has gone or moved, the next child now has its index.
void SceneObject::RunActiveHooks() {
    if (_destroying) return;
    for (std::size_t i = 0; i < _components.size(); ++i) {
        RunComponentHooks(*_components[i]);
    }
    for (std::size_t i = 0; i < _children.size();) {
        const SceneObject* child = _children[i].get();
        _children[i]->RunActiveHooks();
        if (i < _children.size() && _children[i].get() == child) ++i;
    }
}

void SceneObject::RunComponentHooks(Component& component) {
    if (_active && !component._created && !component._destroying) {
        // Set before the hook, so a hook that leads back here does not run OnCreated twice.
        component._created = true;
        World::Guard(component, &Component::OnCreated);
    }
    // Computed after OnCreated, which may have switched off the component or its object.
    const bool live = _active && component._enabled && component._created && !component._destroying;
    // Routines stop when the object becomes inactive, not when the component is disabled: a
    // disabled component on an active object keeps its routines.
    if (!_active && component._created) _world.scheduler().StopAll(&component);
    if (live == component._live) return;
    component._live = live;
    ++_world._treeVersion;
    if (live) {
        _world.Enlist(component);
        World::Guard(component, &Component::OnEnabled);
    } else {
        World::Guard(component, &Component::OnDisabled);
    }
}

// --- Destruction ---

void SceneObject::Destroy() {
    if (!_destroying) _world._pendingObjects.push_back(this);
}

void SceneObject::DestroyNow() {
    if (_destroying) return;
    RunDestroyed();
    auto self = Release();
    // Comes after the hooks, so handles to this object and its components still work inside
    // OnDisabled and OnDestroyed.
    EndLives();
    _world.Bury(std::move(self));
}

void SceneObject::RunDestroyed() {
    if (_destroying) return;
    // Set before any hook, so a hook that calls DestroyNow on this object returns at once. With
    // _active false, RunComponentHooks finds no component live and runs OnDisabled for those that
    // were.
    _destroying = true;
    _active = false;
    for (std::size_t i = 0; i < _components.size(); ++i) {
        RunDestroyed(*_components[i]);
    }
    for (std::size_t i = 0; i < _children.size(); ++i) {
        _children[i]->RunDestroyed();
    }
}

// OnDestroyed runs only if OnCreated did. Clearing _created first makes a second call harmless,
// for instance when the hook itself removes the component.
void SceneObject::RunDestroyed(Component& component) {
    component._destroying = true;
    RunComponentHooks(component);
    if (std::exchange(component._created, false)) World::Guard(component, &Component::OnDestroyed);
}

void SceneObject::RemoveComponent(Component& component) {
    RunDestroyed(component);
    // Looked up after the hooks, since they may have reordered the list or already removed this
    // component.
    const auto at = std::ranges::find(_components, &component, &std::unique_ptr<Component>::get);
    if (at == _components.end()) return;
    // On an active object RunComponentHooks has not stopped the routines, so it happens here.
    _world.scheduler().StopAll(&component);
    component.EndLife();
    _world.Bury(std::move(*at));
    _components.erase(at);
    ++_world._treeVersion;
}

// Makes handles to the whole subtree read as absent while the memory still exists. Routines hosted
// by the object itself need no StopAll: the scheduler notices that their host is gone.
void SceneObject::EndLives() {
    EndLife();
    for (auto& component : _components) {
        _world.scheduler().StopAll(component.get());
        component->EndLife();
    }
    for (auto& child : _children) {
        child->EndLives();
    }
}

// --- Tree ---

SceneObject* SceneObject::child(std::size_t index) const {
    return index < _children.size() ? _children[index].get() : nullptr;
}

SceneObject& SceneObject::AddChild(std::string name) {
    // The constructor is private, so make_unique could not call it.
    _children.push_back(std::unique_ptr<SceneObject>(new SceneObject(_world, std::move(name))));
    SceneObject& child = *_children.back();
    child._parent = this;
    // Copying the flag is enough: a new child is switched on and has no components, so no hook is
    // due.
    child._active = _active;
    ++_world._treeVersion;
    return child;
}

// Picks the list by _parent, which must therefore match the list the object is in. SetParent calls
// Release before it changes _parent, and Siblings again afterwards.
std::vector<std::unique_ptr<SceneObject>>& SceneObject::Siblings() const {
    return _parent ? _parent->_children : _world._roots;
}

// The caller becomes the owner: dropping the result destroys the object. _parent stays as it was,
// and later siblings move down one index.
std::unique_ptr<SceneObject> SceneObject::Release() {
    auto& siblings = Siblings();
    const auto at = std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get);
    auto self = std::move(*at);
    siblings.erase(at);
    ++_world._treeVersion;
    return self;
}

void SceneObject::SetParent(SceneObject* parent, Keep keep) {
    if (parent == _parent) return;
    // A parent inside this object's own subtree would close a loop, and walks up the tree such as
    // Path would never end.
    if (IsPartOf(parent, *this))
        return LogError(Path() + ": cannot become a child of its own child");
    // Read while the old parent still counts. It also clears the stale flag, so MarkMoved below
    // does not return early and the version grows.
    const Mat4 place = worldMatrix();
    auto self = Release();
    _parent = parent;
    Siblings().push_back(std::move(self));
    if (keep == Keep::World) {
        // Solves parent * local = place. With a parent at x = 10 and scale 2, an object at world x
        // = 14 gets the local x (14 - 10) / 2 = 2.
        const Mat4 local = parent ? glm::inverse(parent->worldMatrix()) * place : place;
        _localPosition = Vec3(local[3]);
        // The first three columns are the scaled axes, so their lengths are the scale.
        _localScale = {glm::length(Vec3(local[0])), glm::length(Vec3(local[1])),
                       glm::length(Vec3(local[2]))};
        // Used only as a divisor: an axis scaled to 0 keeps its 0 in _localScale but does not
        // cause a division by zero.
        Vec3 safe = glm::max(_localScale, Vec3(1e-6f));
        // A rotation cannot mirror, so the sign goes to x, whichever axis had it. A scale of (1,
        // -1, 1) comes back as (-1, 1, 1) with a turn of 180 degrees around z, which gives the
        // same matrix.
        if (glm::determinant(glm::mat3(local)) < 0) { // mirrored
            _localScale.x = -_localScale.x;
            safe.x = -safe.x;
        }
        _localRotation = glm::normalize(glm::quat_cast(
            glm::mat3(Vec3(local[0]) / safe.x, Vec3(local[1]) / safe.y, Vec3(local[2]) / safe.z)));
    }
    MarkMoved();
    // Comes last: the flag derives from the new parent, and hooks then see the final place and
    // transform.
    RefreshActive();
}

std::size_t SceneObject::siblingIndex() const {
    const auto& siblings = Siblings();
    return std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get) - siblings.begin();
}

// The index counts the list without this object, and a larger one means the end. In a, b, c,
// moving a to 1 gives b, a, c.
void SceneObject::SetSiblingIndex(std::size_t index) {
    auto self = Release();
    auto& siblings = Siblings();
    siblings.insert(siblings.begin() + std::min(index, siblings.size()), std::move(self));
}

SceneObject* SceneObject::FindPath(std::string_view path) const {
    const auto slash = path.find('/');
    const auto first = path.substr(0, slash);
    for (const auto& child : _children) {
        if (child->_name != first) continue;
        if (slash == path.npos) return child.get();
        // Siblings may share a name: if the rest of the path fails below this one, the loop tries
        // the next.
        if (SceneObject* found = child->FindPath(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

// `name` may be a path. Only its first name can be at any depth: the rest follow child by child.
SceneObject* SceneObject::FindBelow(std::string_view name) const {
    // The walk starts here, but FindPath compares only the names of children, so this object is
    // never its own result.
    std::deque<const SceneObject*> waiting{this};
    while (!waiting.empty()) {
        const SceneObject* next = waiting.front();
        waiting.pop_front();
        if (SceneObject* found = next->FindPath(name)) return found;
        for (const auto& child : next->_children) {
            waiting.push_back(child.get());
        }
    }
    return nullptr;
}

std::string SceneObject::Path() const {
    return _parent ? _parent->Path() + "/" + _name : _name;
}

// --- Transform ---

void SceneObject::SetLocalPosition(const Vec3& position) {
    if (_localPosition == position) return;
    _localPosition = position;
    MarkMoved();
}

void SceneObject::SetLocalRotation(const Quat& rotation) {
    if (_localRotation == rotation) return;
    _localRotation = rotation;
    MarkMoved();
}

void SceneObject::SetLocalScale(const Vec3& scale) {
    if (_localScale == scale) return;
    _localScale = scale;
    MarkMoved();
}

void SceneObject::SetLocalEuler(const Vec3& degrees) {
    SetLocalRotation(RotationFromEuler(degrees));
}

Vec3 SceneObject::localEuler() const {
    return EulerFromRotation(_localRotation);
}

// If this object is stale, so is everything below it: reading a child's matrix reads its parent's.
void SceneObject::MarkMoved() {
    if (_worldStale) return;
    ++_transformVersion;
    _worldStale = true;
    for (auto& child : _children) {
        child->MarkMoved();
    }
}

const Mat4& SceneObject::worldMatrix() const {
    if (!_worldStale) return _worldMatrix;
    // Builds translation * rotation * scale. Scaling the columns of the rotation matrix scales
    // along the object's own axes, before the turn.
    Mat4 local = glm::mat4_cast(_localRotation);
    local[0] *= _localScale.x;
    local[1] *= _localScale.y;
    local[2] *= _localScale.z;
    local[3] = Vec4(_localPosition, 1);
    _worldMatrix = _parent ? _parent->worldMatrix() * local : local;
    _worldStale = false;
    return _worldMatrix;
}

// Multiplies rotations alone, so the scales of parents have no influence, as they would in
// worldMatrix.
Quat SceneObject::rotation() const {
    return _parent ? _parent->rotation() * _localRotation : _localRotation;
}

void SceneObject::SetPosition(const Vec3& position) {
    SetLocalPosition(_parent ? _parent->InverseTransformPoint(position) : position);
}

void SceneObject::SetRotation(const Quat& rotation) {
    // Solves parent * local = rotation. For 120 degrees around y below a parent turned 90 degrees
    // around y, the local turn is 30.
    SetLocalRotation(_parent ? glm::inverse(_parent->rotation()) * rotation : rotation);
}

Vec3 SceneObject::TransformPoint(const Vec3& local) const {
    return Vec3(worldMatrix() * Vec4(local, 1));
}

Vec3 SceneObject::InverseTransformPoint(const Vec3& world) const {
    return Vec3(glm::inverse(worldMatrix()) * Vec4(world, 1));
}

// --- Components ---

Component& SceneObject::AddComponent(std::unique_ptr<Component> component) {
    Component& added = *component;
    added._object = this;
    _components.push_back(std::move(component));
    ++_world._treeVersion;
    // On an active object OnCreated and, if the component is enabled, OnEnabled run before this
    // returns. Otherwise they wait for RunActiveHooks.
    RunComponentHooks(added);
    return added;
}

} // namespace engine
