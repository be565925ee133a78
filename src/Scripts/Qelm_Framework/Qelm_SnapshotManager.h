#pragma once

#include "Scripts/Qelm_Framework/Qelm_CameraSnapshot.h"
#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "engine/core/Callback.h"
#include "engine/ui/Sprite.h"

#include <concepts>
#include <vector>

// Knows how to load and build a model whose picture is wanted.
class IGet3DSnapshotModel {
public:
    virtual ~IGet3DSnapshotModel() = default;

    virtual bool Is3DObjectAvailable() = 0;         // everything it needs has been loaded
    virtual void Load3DObject() = 0;                // asks for what is missing
    virtual engine::SceneObject* Get3DObject() = 0; // a new one, which whoever asks destroys
};

// A source that may end before its picture is taken.
struct Qelm_SnapshotSource {
    template<class T>
    requires std::derived_from<T, IGet3DSnapshotModel> && std::derived_from<T, engine::Trackable>
    Qelm_SnapshotSource(T* source) : model(source), life(source->life()) {}

    IGet3DSnapshotModel* model;
    engine::Life life;
};

// Takes the pictures that screens ask for, one a frame, as soon as each model has been loaded: those
// first that were asked for first, since they are mostly what the player sees first.
class Qelm_SnapshotManager : public Qelm_Singleton<Qelm_SnapshotManager> {
public:
    // Whether it worked, the request, and the picture.
    using SnapshotCallback = engine::Callback<void(bool, int, engine::SpriteRef)>;

    Qelm_SnapshotManager() { _dontDestroyOnLoad = false; }
    void Initialize() override;

    // The request's id, from 1 on. It keeps its picture until it is removed.
    int CreateSnapshot(Qelm_SnapshotSource source, const Qelm_SnapshotPose& pose,
                       SnapshotCallback callback);
    bool RemoveSnapshot(int id);

    bool IsSnapshotReady(int id) const { return GetSnapshotImage(id) != nullptr; }
    engine::SpriteRef GetSnapshotImage(int id) const; // null: not ready, or no such request

protected:
    void OnUpdate() override;

private:
    struct SnapshotRequest {
        int id;
        Qelm_SnapshotSource source;
        Qelm_SnapshotPose pose;
        SnapshotCallback callback;
        bool isLoading = false;
        int attempts = 0; // that gave no picture
        engine::SpriteRef image;
    };

    SnapshotRequest* Find(int id);
    bool Serve(SnapshotRequest& request); // whether this frame's picture was taken
    void Take(SnapshotRequest& request);

    engine::Ref<Qelm_CameraSnapshot> _cameraSnapshot;
    std::vector<SnapshotRequest> _listSnapshots; // by id
    int _idSnapshot = 0;                         // the last that was given
};
