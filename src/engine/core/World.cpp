/*
 * Runs a frame as a fixed series of stages over one tree of objects, and replaces the scene at its
 * end. Components wait among the newcomers until they start, then stay in a sorted list for as
 * long as they have updates. Requests made during a frame, such as posted tasks, destructions and
 * a new scene, are stored and carried out at their own stage. Hooks may destroy or add objects at
 * nearly any point, so lists hold Refs that are tested before use, and destroyed objects are freed
 * later.
 */
#include "engine/core/World.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scheduler.h"
#include "engine/core/Tween.h"
#include "engine/scene/SceneFile.h"

#include <algorithm>
#include <cassert>
#include <chrono>
#include <exception>

namespace engine {

static World* currentWorld = nullptr;

// The new world becomes the current one and remembers the one before it, which the destructor puts
// back. Worlds that overlap must therefore end in reverse order.
World::World()
    : _scheduler(std::make_unique<Scheduler>()), _tweens(std::make_unique<Tweens>()),
      _sceneBuilder(BuildSceneOrSign), _utcStart(MachineUtc()),
      _previous(std::exchange(currentWorld, this)) {}

double World::MachineUtc() {
    return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch())
        .count();
}

World::~World() {
    while (!_roots.empty()) {
        _roots.back()->DestroyNow();
    }
    _buriedObjects.clear();
    _buriedComponents.clear();
    // This drops only the map's references. `_systemsInOrder` still holds each system, so popping
    // from its back destroys the newest first. A system made within another's constructor was
    // added earlier and so outlives it.
    _systems.clear();
    while (!_systemsInOrder.empty()) {
        _systemsInOrder.pop_back();
    }
    // Comes last, so that destroy hooks and the destructors of systems can still reach this world
    // through Current.
    currentWorld = _previous;
}

World& World::Current() {
    assert(currentWorld && "no world is running");
    return *currentWorld;
}

bool World::Exists() {
    return currentWorld != nullptr;
}

// An error in the code of one button or card costs a line in the log, not the game.
template<class Work>
static void GuardStep(std::string_view what, Work work) {
    try {
        work();
    } catch (const std::exception& error) {
        LogError(std::string(what) + " failed: " + error.what());
    }
}

void World::Step(float seconds) {
    // UtcNow adds `_utcStart` and `_time`. For a step of 2 seconds at a timeScale of 0.5, each
    // grows by 1, so the date moves by the full 2.
    _utcStart += seconds * (1 - timeScale); // timeScale doesn't change the date
    seconds *= timeScale;
    _deltaTime = seconds;
    _time += seconds;
    ++_frame;
    _scheduler->BeginFrame(_time);

    RunPosted();
    GuardStep("input", [this] { FrameBegan.Invoke(); });
    StartAndUpdate();
    _scheduler->Run();
    _tweens->Step(seconds);
    LateUpdate();
    GuardStep("a layout", [this] { LayingOut.Invoke(); });
    GuardStep("drawing", [this] { Drawing.Invoke(); });
    _scheduler->RunEndOfFrame();
    DestroyPending();
    if (_nextScene) ChangeScene();
    _buriedObjects.clear();
    _buriedComponents.clear();
}

// --- Scene ---

void World::LoadScene(std::string name) {
    // Only notes the name: a second call in the same frame replaces the first.
    _nextScene = std::move(name);
}

void World::ChangeScene() {
    // Destroy hooks may make new objects: these are destroyed with the old scene too.
    constexpr int Rounds = 10;
    // The limit ends the loop even if destroy hooks make new objects every time.
    for (int round = 0; round < Rounds; ++round) {
        // The roots are gathered first because destroying them changes `_roots`. A hook may also
        // destroy a root further on in this list, whose Ref is then empty.
        std::vector<Ref<SceneObject>> old;
        for (const auto& root : _roots) {
            const bool stays = std::ranges::any_of(
                _persistent, [&](const auto& kept) { return kept.get() == root.get(); });
            if (!stays) old.push_back(root.get());
        }
        if (old.empty()) break;
        for (const auto& root : old) {
            if (root) root->DestroyNow();
        }
    }
    _buriedObjects.clear();
    // Before the first scene there is no name, and so nothing to leave.
    if (!_sceneName.empty())
        GuardStep("leaving " + _sceneName, [this] { SceneUnloaded.Invoke(_sceneName); });
    // Emptied before building, so that a LoadScene call from the builder or from SceneLoaded stays
    // for the end of the next frame. One from a destroy hook or SceneUnloaded still replaces the
    // name taken here.
    _sceneName = *std::exchange(_nextScene, std::nullopt);
    GuardStep("building " + _sceneName, [this] { _sceneBuilder(*this, _sceneName); });
    GuardStep("entering " + _sceneName, [this] { SceneLoaded.Invoke(_sceneName); });
}

SceneObject& World::AddObject(std::string name) {
    _roots.push_back(std::unique_ptr<SceneObject>(new SceneObject(*this, std::move(name))));
    _roots.back()->_active = true;
    ++_treeVersion;
    return *_roots.back();
}

// For "Hud/Bar" it first looks for a root named Hud and follows Bar from there; if that fails it
// tries further roots of the same name. Only then does it search below the roots for the whole
// text.
SceneObject* World::Find(std::string_view nameOrPath) const {
    const auto slash = nameOrPath.find('/');
    for (const auto& root : _roots) {
        if (root->name() != nameOrPath.substr(0, slash)) continue;
        if (slash == nameOrPath.npos) return root.get();
        if (SceneObject* found = root->FindPath(nameOrPath.substr(slash + 1))) return found;
    }
    for (const auto& root : _roots) {
        if (SceneObject* found = root->FindBelow(nameOrPath)) return found;
    }
    return nullptr;
}

void World::KeepAcrossScenes(SceneObject& object) {
    SceneObject* top = &object;
    while (top->parent()) {
        top = top->parent();
    }
    // Removes an earlier entry for the same object, so that it is listed once, and clears out
    // entries whose object is gone.
    std::erase_if(_persistent, [&](const auto& kept) { return !kept || kept.get() == top; });
    _persistent.push_back(top);
}

void World::ActivateTogether(const std::vector<SceneObject*>& objects) {
    std::vector<Ref<SceneObject>> marked;
    for (SceneObject* object : objects) {
        object->_activeSelf = true;
        object->MarkActive();
        marked.push_back(object);
    }
    // A hook may destroy an object whose turn is still to come, hence the Refs.
    for (const auto& object : marked) {
        if (object) object->RunActiveHooks();
    }
}

// --- Hooks ---

// May list a component twice, if it was switched off and on again: it still starts only once. To
// look for it first would cost more than all else, since a scene has thousands.
void World::Enlist(Component& component) {
    if (!component._started) _newcomers.push_back(&component);
}

void World::StartAndUpdate() {
    // A started hook may add components: they too start before the first update of this frame.
    while (!_newcomers.empty()) {
        // Components enlisted by the hooks below go into the emptied list, and the outer loop
        // takes them in its next round.
        auto starting = std::exchange(_newcomers, {});
        std::ranges::stable_sort(starting, {}, [](const Ref<Component>& component) {
            return component ? component->order() : 0;
        });
        for (const auto& component : starting) {
            if (!component || component->_started) continue;
            if (!component->_live) continue; // switched off: it is enlisted again when switched on
            // Set before the hook runs, so that a component that switches itself off and on in
            // OnStarted isn't enlisted again. If the hook throws, the component still counts as
            // started.
            component->_started = true;
            _components.push_back(component);
            _componentsUnsorted = true;
            Guard(*component, &Component::OnStarted);
        }
    }
    if (_componentsUnsorted) {
        // Destroyed components must go first, since sorting reads the order of each one. The
        // stable sort keeps components of equal order in the sequence in which they started.
        std::erase_if(_components, [](const auto& component) { return !component; });
        std::ranges::stable_sort(_components, {}, [](const auto& each) { return each->order(); });
        _componentsUnsorted = false;
    }
    // A component added by an update waits in `_newcomers` and starts in the next frame.
    for (std::size_t i = 0; i < _components.size(); ++i) {
        Component* component = _components[i];
        if (component && component->_live && component->_updates) {
            Guard(*component, &Component::OnUpdate);
        }
    }
}

void World::LateUpdate() {
    // A component that is merely switched off isn't idle. It has to stay in the list, because
    // Enlist refuses started components and nothing here would add it again.
    const auto isIdle = [](const Component* component) {
        return !component || (!component->_updates && !component->_lateUpdates);
    };
    bool anyIdle = false;
    for (std::size_t i = 0; i < _components.size(); ++i) {
        Component* component = _components[i];
        if (component && component->_live && component->_lateUpdates) {
            Guard(*component, &Component::OnLateUpdate);
        }
        // Read again from the list, since the hook may have destroyed the component. Removal waits
        // until after the loop so that the indices hold.
        anyIdle |= isIdle(_components[i]);
    }
    // Most components have neither hook: later frames needn't look at them.
    if (anyIdle) std::erase_if(_components, isIdle);
}

void World::Guard(Component& component, void (Component::*hook)()) {
    try {
        (component.*hook)();
    } catch (const std::exception& error) {
        LogError(component.object().Path() + ": " + error.what());
    }
}

// --- Destruction ---

void World::DestroyPending() {
    // A destroy hook may destroy more objects: these are destroyed in the same frame.
    while (!_pendingComponents.empty() || !_pendingObjects.empty()) {
        // The list is taken out before the loop, so that hooks can add to the member while it
        // runs. An entry already destroyed, for instance by an earlier hook, is skipped.
        for (const auto& component : std::exchange(_pendingComponents, {})) {
            if (component) component->object().RemoveComponent(*component);
        }
        for (const auto& object : std::exchange(_pendingObjects, {})) {
            if (object) object->DestroyNow();
        }
    }
}

void World::Bury(std::unique_ptr<SceneObject> object) {
    _buriedObjects.push_back(std::move(object));
}

void World::Bury(std::unique_ptr<Component> component) {
    _buriedComponents.push_back(std::move(component));
}

// --- Time ---

void World::Post(std::function<void()> task) {
    std::scoped_lock lock(_postedMutex);
    _posted.push_back(std::move(task));
}

void World::RunPosted() {
    std::vector<std::function<void()>> posted;
    {
        std::scoped_lock lock(_postedMutex);
        // Tasks run after the lock is released, so a task can call Post without blocking itself.
        // What it posts runs in the next frame.
        posted.swap(_posted);
    }
    for (auto& task : posted) {
        GuardStep("a completion", task);
    }
}

RoutineHandle World::StartRoutine(Routine routine) {
    return _scheduler->Start(std::move(routine), nullptr);
}

void World::StopRoutine(RoutineHandle routine) {
    _scheduler->Stop(routine);
}

} // namespace engine
