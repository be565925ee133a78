#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Routine.h"

#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace engine {

class Component;
class SceneObject;
class Scheduler;
class Tweens;

// The running game: its scene, its clock, and the order of a frame. The program makes one; each
// test makes its own and steps it.
//
// The order of a frame: posted tasks; input; started hooks; updates; routines; tweens; late
// updates; layout; drawing; end-of-frame routines; destruction; change of scene.
class World {
public:
    World();
    ~World();
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    static World& Current();
    static bool Exists();

    void Step(float seconds);

    // Asks the program to end after this frame.
    void Quit() { _hasQuit = true; }
    bool hasQuit() const { return _hasQuit; }

    // --- Clock ---
    double time() const { return _time; } // seconds of game time
    float deltaTime() const { return _deltaTime; }
    float timeScale = 1; // 0: everything that takes time stands still
    std::uint64_t frame() const { return _frame; }

    // Seconds since 1970: the machine's clock when the world began, plus the time stepped since, so
    // that tests control it. In real time each frame sets it to the machine's clock.
    static double MachineUtc();
    double UtcNow() const { return _utcStart + _time; }
    void SetUtcNow(double seconds) { _utcStart = seconds - _time; }

    // --- Scene ---
    // Replaces the scene at the end of the frame. All destroy hooks of the old scene run before the
    // first created hook of the new one; persistent objects stay.
    void LoadScene(std::string name);
    const std::string& sceneName() const { return _sceneName; }

    // Makes the scene of a given name. By default this is BuildSceneOrSign.
    using SceneBuilder = std::function<void(World&, const std::string& name)>;
    void SetSceneBuilder(SceneBuilder builder) { _sceneBuilder = std::move(builder); }

    Event<const std::string&> SceneLoaded;
    Event<const std::string&> SceneUnloaded;

    const std::vector<std::unique_ptr<SceneObject>>& roots() const { return _roots; }
    SceneObject& AddObject(std::string name);
    SceneObject* Find(std::string_view nameOrPath) const; // active or not
    void KeepAcrossScenes(SceneObject& object);           // keeps its topmost parent

    // Switches several objects on at once: all are active before the first of their hooks runs.
    void ActivateTogether(const std::vector<SceneObject*>& objects);

    // Grows whenever an object or component is added, removed, switched on or off, or moved within
    // the tree. Code that caches a part of the tree compares it to know when to read it again.
    std::uint64_t treeVersion() const { return _treeVersion; }

    // --- Time ---
    // Runs the task at the start of the next frame, on the main thread. Any thread may call it.
    void Post(std::function<void()> task);

    // For routines that belong to no component, and so go on when the scene changes. Components use
    // Component::StartRoutine.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutine(RoutineHandle routine);

    // This world's only object of class T: a part of the engine, such as Physics or Audio. It is
    // made on first use. Systems are destroyed after the last scene object, in reverse order.
    template<class T>
    T& System() {
        auto& slot = SystemSlot(typeid(T));
        if (!slot) {
            auto made = std::make_shared<T>(*this);
            SystemSlot(typeid(T)) = made; // looked up again: T may have made other systems
            _systemsInOrder.push_back(made);
            return *made;
        }
        return *static_cast<T*>(slot.get());
    }

    Scheduler& scheduler() { return *_scheduler; }
    Tweens& tweens() { return *_tweens; }

    // Raised before the updates: the place to hand out input.
    Event<> FrameBegan;
    // Raised when everything has moved: the place to lay out the interface, then to draw.
    Event<> LayingOut;
    Event<> Drawing;

private:
    friend class Component;
    friend class SceneObject;

    std::shared_ptr<void>& SystemSlot(std::type_index type) { return _systems[type]; }
    void Enlist(Component& component); // adds it to `_newcomers`
    static void Guard(Component& component, void (Component::*hook)());
    void RunPosted();
    void StartAndUpdate();
    void LateUpdate();
    void DestroyPending();
    void ChangeScene();
    void Bury(std::unique_ptr<SceneObject> object);
    void Bury(std::unique_ptr<Component> component);

    std::unordered_map<std::type_index, std::shared_ptr<void>> _systems;
    std::vector<std::shared_ptr<void>> _systemsInOrder;

    std::vector<std::unique_ptr<SceneObject>> _roots;
    std::uint64_t _treeVersion = 1;
    std::vector<Ref<Component>> _newcomers;  // switched on, not yet started
    std::vector<Ref<Component>> _components; // started, and with updates, in their order
    bool _componentsUnsorted = false;
    std::vector<Ref<SceneObject>> _pendingObjects;
    std::vector<Ref<Component>> _pendingComponents;

    // Destroyed, but perhaps still on the call stack: freed between frames.
    std::vector<std::unique_ptr<SceneObject>> _buriedObjects;
    std::vector<std::unique_ptr<Component>> _buriedComponents;

    std::unique_ptr<Scheduler> _scheduler;
    std::unique_ptr<Tweens> _tweens;

    std::mutex _postedMutex;
    std::vector<std::function<void()>> _posted;

    SceneBuilder _sceneBuilder;
    bool _hasQuit = false;
    std::string _sceneName;
    std::optional<std::string> _nextScene;
    std::vector<Ref<SceneObject>> _persistent;

    double _time = 0;
    double _utcStart = 0;
    float _deltaTime = 0;
    std::uint64_t _frame = 0;
    World* _previous = nullptr;
};

} // namespace engine
