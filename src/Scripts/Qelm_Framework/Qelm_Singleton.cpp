/*
 * Holds the parts of a manager that need no template: finding scene roots, making a host object
 * and one-time setup.
 */
#include "Scripts/Qelm_Framework/Qelm_Singleton.h"

#include "engine/core/World.h"

#include <cstdlib>
#include <cxxabi.h>

#include <string>

const std::vector<std::unique_ptr<engine::SceneObject>>& Qelm_AbstractSingleton::SceneRoots() {
    return engine::World::Current().roots();
}

engine::SceneObject& Qelm_AbstractSingleton::MakeHost(const std::type_info& manager) {
    int status = 0;
    char* name = abi::__cxa_demangle(manager.name(), nullptr, nullptr, &status);
    auto& host = engine::World::Current().AddObject("Instance of " + std::string(name));
    std::free(name);
    return host;
}

void Qelm_AbstractSingleton::EnsureInitialized() {
    if (_initialized) return;
    // Set before Initialize, so that a call to Instance from inside it doesn't initialize again.
    _initialized = true;
    if (_dontDestroyOnLoad) world().KeepAcrossScenes(object());
    Initialize();
}
