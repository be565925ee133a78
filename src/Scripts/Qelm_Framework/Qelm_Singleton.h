#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/SceneObject.h"

#include <memory>
#include <typeinfo>
#include <vector>

// The part of a manager that doesn't depend on its class.
class Qelm_AbstractSingleton : public engine::Component {
public:
    virtual void Initialize() {}

    void Fields(engine::FieldList& f) override { f("_dontDestroyOnLoad", _dontDestroyOnLoad); }

protected:
    static const std::vector<std::unique_ptr<engine::SceneObject>>& SceneRoots();
    static engine::SceneObject& MakeHost(const std::type_info& manager);
    void EnsureInitialized();

    bool _dontDestroyOnLoad = true;

private:
    bool _initialized = false;
};

// A manager: one instance per class, found in the scene or made on first use, and kept across
// scenes unless its persist flag is off.
//
//     class AudioManager : public Qelm_Singleton<AudioManager> {
//         void Initialize() override; // set up here; runs once for each instance
//
// Place managers on active objects: the search does not see others. A second copy, for example that
// of a scene loaded again, is destroyed with its whole object before it runs.
template<class T>
class Qelm_Singleton : public Qelm_AbstractSingleton {
public:
    static T& Instance() {
        if (!Slot()) Slot() = Find();
        if (!Slot()) Slot() = &MakeHost(typeid(T)).template AddComponent<T>();
        T& instance = *Slot();
        instance.EnsureInitialized();
        return instance;
    }

    // Null if there is none yet: for code that runs while everything is being destroyed.
    static T* InstanceIfAny() { return Slot(); }

protected:
    // A class that overrides OnCreated without calling this one is registered on first use.
    void OnCreated() override {
        T* self = static_cast<T*>(this);
        if (Slot() == self) return;
        if (Slot()) return object().DestroyNow();
        if (_dontDestroyOnLoad) Slot() = self;
        EnsureInitialized();
    }

private:
    static engine::Ref<T>& Slot() {
        static engine::Ref<T> slot;
        return slot;
    }

    static T* Find() {
        for (const auto& root : SceneRoots()) {
            if (T* found = root->template GetComponentBelow<T>()) return found;
        }
        return nullptr;
    }
};
