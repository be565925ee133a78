#pragma once

#include "engine/core/Routine.h"
#include "engine/core/Trackable.h"

#include <memory>
#include <string_view>
#include <typeindex>
#include <vector>

namespace engine {

class FieldList;
class SceneObject;
class World;

// Behaviour of a scene object. Derive, override the hooks you need, list the fields that files may
// set, and register the class by name in its .cpp: ENGINE_COMPONENT(Door);
//
// Order of the hooks: OnCreated, once, as soon as the object is active; OnEnabled; OnStarted, once,
// before the first update; OnUpdate and OnLateUpdate, in every frame while active; OnDisabled;
// OnDestroyed. All OnCreated of a scene run before any OnStarted.
class Component : public Trackable {
public:
    Component() = default;
    Component(const Component&) = delete;
    Component& operator=(const Component&) = delete;
    virtual ~Component() = default;

    // Lists the fields by their names in the code: f("speed", speed); f("_btnPark", _btnPark);
    virtual void Fields(FieldList&) {}

    SceneObject& object() const { return *_object; }
    World& world() const;

    // A component that is switched off gets no enabled hooks, no start and no updates.
    bool enabled() const { return _enabled; }
    void SetEnabled(bool enabled);

    // Smaller orders start and update first. Set it before the component starts.
    int order() const { return _order; }
    void SetOrder(int order) { _order = order; }

    // Runs the routine at once up to its first wait; it ends with this component, and when the
    // object is switched off.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutine(RoutineHandle routine);
    void StopAllRoutines();

    // Removes only this component, at the end of the frame.
    void Destroy();

    template<class T>
    T* GetComponent() const;

protected:
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void OnStarted() {}
    // These two tell the world to skip the component from now on: an override must not call them.
    virtual void OnUpdate() { _updates = false; }
    virtual void OnLateUpdate() { _lateUpdates = false; }
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}

private:
    friend class SceneObject;
    friend class World;

    SceneObject* _object = nullptr;
    int _order = 0;
    bool _enabled = true;
    bool _created = false;
    bool _live = false; // between OnEnabled and OnDisabled
    bool _started = false;
    bool _destroying = false;
    // False once the class is known not to override the hook.
    bool _updates = true;
    bool _lateUpdates = true;
};

// Makes components by the names that scene files use.
class ComponentTypes {
public:
    using Make = std::unique_ptr<Component> (*)();

    static bool Register(std::string_view name, std::type_index type, Make make);
    static std::unique_ptr<Component> Create(std::string_view name); // null: no such class
    static std::unique_ptr<Component> CreateLike(const Component& component);
    static std::string_view NameOf(const Component& component); // empty: not registered
    static std::vector<std::string_view> Names();
};

} // namespace engine

#define ENGINE_COMPONENT(Class) ENGINE_COMPONENT_NAMED(Class, #Class)

// The same with a name of your own: for templates, and for classes inside a namespace.
#define ENGINE_COMPONENT_NAMED(Class, name)                                                        \
    [[maybe_unused]] static const bool ENGINE_JOIN(registered, __COUNTER__) =                      \
        engine::ComponentTypes::Register(                                                          \
            name, typeid(Class),                                                                   \
            []() -> std::unique_ptr<engine::Component> { return std::make_unique<Class>(); })
#define ENGINE_JOIN(a, b) ENGINE_JOIN_(a, b)
#define ENGINE_JOIN_(a, b) a##b
