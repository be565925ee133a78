/*
 * Switches components on and off, runs their routines, queues them for destruction and makes them
 * by name. Hooks go through the component's object, routines through its world's scheduler. The
 * registry maps names to makers and types to names, which together give a new component of the
 * same type as another.
 */
#include "engine/core/Component.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Scheduler.h"
#include "engine/core/World.h"

#include <functional>
#include <map>
#include <string>

namespace engine {

World& Component::world() const {
    return _object->world();
}

void Component::SetEnabled(bool enabled) {
    if (_enabled == enabled) return;
    // Set before the hooks run, so that they find the new state. Without an object only the flag
    // is kept.
    _enabled = enabled;
    if (_object) _object->RunComponentHooks(*this);
}

RoutineHandle Component::StartRoutine(Routine routine) {
    if (!_object || !_object->isActive() || _destroying) return {};
    return world().scheduler().Start(std::move(routine), this);
}

void Component::StopRoutine(RoutineHandle routine) {
    world().scheduler().Stop(routine);
}

void Component::StopAllRoutines() {
    world().scheduler().StopAll(this);
}

void Component::Destroy() {
    if (_destroying) return;
    // Lets a second call do nothing, so the component is queued only once; from here on it starts
    // no routines.
    _destroying = true;
    world()._pendingComponents.push_back(this);
}

namespace {
struct Types {
    std::map<std::string, ComponentTypes::Make, std::less<>> byName;
    std::map<std::type_index, std::string> names;
};
Types& Registry() {
    // Made at the first call, so that Register works even while other globals are still being
    // initialised.
    static Types types;
    return types;
}
} // namespace

bool ComponentTypes::Register(std::string_view name, std::type_index type, Make make) {
    Registry().names.emplace(type, name);
    // A name that is taken keeps its first maker, and the result is false.
    return Registry().byName.emplace(name, make).second;
}

std::unique_ptr<Component> ComponentTypes::Create(std::string_view name) {
    const auto found = Registry().byName.find(name);
    return found == Registry().byName.end() ? nullptr : found->second();
}

std::unique_ptr<Component> ComponentTypes::CreateLike(const Component& component) {
    return Create(NameOf(component));
}

std::string_view ComponentTypes::NameOf(const Component& component) {
    const auto found = Registry().names.find(typeid(component));
    return found == Registry().names.end() ? std::string_view() : found->second;
}

std::vector<std::string_view> ComponentTypes::Names() {
    std::vector<std::string_view> names;
    for (const auto& [name, make] : Registry().byName) {
        names.push_back(name);
    }
    return names;
}

} // namespace engine
