#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"

#include <cstdlib>
#include <cxxabi.h>

#include <string>
#include <typeinfo>

// A manager: one instance per class, found in the scene or made on first use, and kept across
// scenes unless its persist flag is off.
//
//     class AudioManager : public Qelm_Singleton<AudioManager> {
//         void Initialize() override; // set up here; runs once for each instance
//
// Place managers on active objects: the search does not see others. A second copy, for example that
// of a scene loaded again, is destroyed with its whole object before it runs.
template<class T>
class Qelm_Singleton : public engine::Component {
public:
    static T& Instance() {
        if (!Slot()) Slot() = Find();
        if (!Slot()) Slot() = Make();
        T& instance = *Slot();
        instance.EnsureInitialized();
        return instance;
    }

    // For who must not make the manager, as code that runs while everything ends.
    static T* InstanceIfAny() { return Slot(); }

    virtual void Initialize() {}

    void Fields(engine::FieldList& f) override { f("_dontDestroyOnLoad", _dontDestroyOnLoad); }

protected:
    // A class with its own OnCreated that does not call this one is registered on first use.
    void OnCreated() override {
        T* self = static_cast<T*>(this);
        if (Slot() == self) return;
        if (Slot()) return object().DestroyNow();
        if (_dontDestroyOnLoad) Slot() = self;
        EnsureInitialized();
    }

    bool _dontDestroyOnLoad = true;

private:
    static engine::Ref<T>& Slot() {
        static engine::Ref<T> slot;
        return slot;
    }

    static T* Find() {
        for (const auto& root : engine::World::Current().roots()) {
            if (T* found = root->template GetComponentBelow<T>()) return found;
        }
        return nullptr;
    }

    static T* Make() {
        int status = 0;
        char* name = abi::__cxa_demangle(typeid(T).name(), nullptr, nullptr, &status);
        auto& host = engine::World::Current().AddObject("Instance of " + std::string(name));
        std::free(name);
        return &host.template AddComponent<T>();
    }

    void EnsureInitialized() {
        if (_initialized) return;
        _initialized = true;
        if (_dontDestroyOnLoad) world().KeepAcrossScenes(object());
        Initialize();
    }

    bool _initialized = false;
};
