#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A named node of the scene: an active flag, a transform, ordered children and components. The
// children are drawn and laid out in their order, and code may rely on it.
class SceneObject final : public Trackable {
public:
    ~SceneObject();

    World& world() const { return _world; }
    const std::string& name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }

    // An object is active when it and all its parents are switched on.
    bool activeSelf() const { return _activeSelf; }
    bool isActive() const { return _active; }
    void SetActive(bool active);

    // Destroys the object and its children at the end of the frame; until then it can be read, and
    // remains its parent's child. DestroyNow does it at once.
    void Destroy();
    void DestroyNow();

    // --- Tree ---
    SceneObject* parent() const { return _parent; }
    std::span<const std::unique_ptr<SceneObject>> children() const { return _children; }
    SceneObject* child(std::size_t index) const; // null beyond the end
    SceneObject& AddChild(std::string name);

    // SetParent keeps the local or the world transform. Null: the object becomes a root.
    enum class Keep { Local, World };
    void SetParent(SceneObject* parent, Keep keep = Keep::Local);

    std::size_t siblingIndex() const;
    void SetSiblingIndex(std::size_t index);

    // FindPath follows a path that begins at a child ("panel/button"). FindBelow searches
    // everything below, breadth first.
    SceneObject* FindPath(std::string_view path) const;
    SceneObject* FindBelow(std::string_view name) const;
    std::string Path() const;

    // --- Transform ---
    const Vec3& localPosition() const { return _localPosition; }
    const Quat& localRotation() const { return _localRotation; }
    const Vec3& localScale() const { return _localScale; }
    void SetLocalPosition(const Vec3& position);
    void SetLocalRotation(const Quat& rotation);
    void SetLocalScale(const Vec3& scale);

    // Degrees, applied z, then x, then y.
    Vec3 localEuler() const;
    void SetLocalEuler(const Vec3& degrees);

    Vec3 position() const { return Vec3(worldMatrix()[3]); }
    Quat rotation() const;
    void SetPosition(const Vec3& position);
    void SetRotation(const Quat& rotation);
    const Mat4& worldMatrix() const;
    Vec3 TransformPoint(const Vec3& local) const;
    Vec3 InverseTransformPoint(const Vec3& world) const;
    Vec3 forward() const { return rotation() * Vec3(0, 0, 1); }
    Vec3 right() const { return rotation() * Vec3(1, 0, 0); }
    Vec3 up() const { return rotation() * Vec3(0, 1, 0); }

    // Grows when worldMatrix changes, but only once until worldMatrix is read again.
    std::uint32_t transformVersion() const { return _transformVersion; }

    // --- Components ---
    template<class T>
    T& AddComponent() {
        auto made = std::make_unique<T>();
        T& component = *made;
        AddComponent(std::move(made));
        return component;
    }
    Component& AddComponent(std::unique_ptr<Component> component);
    std::span<const std::unique_ptr<Component>> components() const { return _components; }

    // T may be any base class or interface.
    template<class T>
    T* GetComponent() const {
        for (const auto& component : _components) {
            if (component->_destroying) continue;
            if (auto* found = dynamic_cast<T*>(component.get())) return found;
        }
        return nullptr;
    }
    template<class T>
    T* GetComponentInParents() const {
        for (const SceneObject* each = this; each; each = each->_parent) {
            if (T* found = each->GetComponent<T>()) return found;
        }
        return nullptr;
    }
    // Searches this object, then everything below it, in tree order.
    template<class T>
    T* GetComponentBelow(bool alsoInactive = false) const {
        if (!alsoInactive && !_active) return nullptr;
        if (T* found = GetComponent<T>()) return found;
        for (const auto& child : _children) {
            if (T* found = child->GetComponentBelow<T>(alsoInactive)) return found;
        }
        return nullptr;
    }
    template<class T>
    std::vector<T*> GetComponentsBelow(bool alsoInactive = false) const {
        std::vector<T*> found;
        CollectBelow(found, alsoInactive);
        return found;
    }

private:
    friend class Component;
    friend class World;

    SceneObject(World& world, std::string name);

    template<class T>
    void CollectBelow(std::vector<T*>& found, bool alsoInactive) const {
        if (!alsoInactive && !_active) return;
        for (const auto& component : _components) {
            if (auto* each = dynamic_cast<T*>(component.get())) found.push_back(each);
        }
        for (const auto& child : _children) {
            child->CollectBelow(found, alsoInactive);
        }
    }

    std::vector<std::unique_ptr<SceneObject>>& Siblings() const;
    std::unique_ptr<SceneObject> Release(); // takes it out of its parent's list
    void RefreshActive();                   // sets `_active` and runs the hooks that are due
    void MarkActive();                      // only sets `_active`, here and below
    void RunActiveHooks(); // OnCreated, OnEnabled and OnDisabled, where due, here and below
    void MarkMoved();
    void RunComponentHooks(Component& component);
    void RemoveComponent(Component& component);
    void RunDestroyed(); // runs OnDisabled and OnDestroyed, here and below
    void RunDestroyed(Component& component);
    void EndLives();

    World& _world;
    std::string _name;
    SceneObject* _parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> _children;
    std::vector<std::unique_ptr<Component>> _components;

    bool _activeSelf = true;
    bool _active = false; // this and all parents are switched on
    bool _destroying = false;

    Vec3 _localPosition{0};
    Quat _localRotation{1, 0, 0, 0};
    Vec3 _localScale{1};
    std::uint32_t _transformVersion = 1;
    mutable bool _worldStale = true;
    mutable Mat4 _worldMatrix{1};
};

template<class T>
T* Component::GetComponent() const {
    return _object->GetComponent<T>();
}

} // namespace engine
