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
    virtual engine::SceneObject* Get3DObject() = 0; // a new one, for the caller to destroy
};

// The source of a model. It may be destroyed before the picture is taken.
struct Qelm_SnapshotSource {
    template<class T>
    requires std::derived_from<T, IGet3DSnapshotModel> && std::derived_from<T, engine::Trackable>
    Qelm_SnapshotSource(T* source) : model(source), life(source->life()) {}

    IGet3DSnapshotModel* model;
    engine::Life life;
};

// Takes the pictures that screens ask for, one a frame, as soon as their models are loaded. The
// oldest request goes first: it is usually what the player sees first.
class Qelm_SnapshotManager : public Qelm_Singleton<Qelm_SnapshotManager> {
public:
    // The arguments: whether the picture was taken, the request's id, and the picture.
    using SnapshotCallback = engine::Callback<void(bool, int, engine::SpriteRef)>;

    Qelm_SnapshotManager() { _dontDestroyOnLoad = false; }
    void Initialize() override;

    // Returns the request's id, from 1 on. The request keeps its picture until it is removed.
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
        int attempts = 0; // how often it has failed
        engine::SpriteRef image;
    };

    SnapshotRequest* Find(int id);
    bool Serve(SnapshotRequest asked); // true: this frame's picture has been taken

    engine::Ref<Qelm_CameraSnapshot> _cameraSnapshot;
    std::vector<SnapshotRequest> _listSnapshots; // sorted by id
    int _idSnapshot = 0;                         // the last id that was given
};
