#include "Scripts/Qelm_Framework/Qelm_SnapshotManager.h"

#include <algorithm>

ENGINE_COMPONENT(Qelm_SnapshotManager);

void Qelm_SnapshotManager::Initialize() {
    _cameraSnapshot = GetComponent<Qelm_CameraSnapshot>();
    if (!_cameraSnapshot) _cameraSnapshot = &object().AddComponent<Qelm_CameraSnapshot>();
}

int Qelm_SnapshotManager::CreateSnapshot(Qelm_SnapshotSource source, const Qelm_SnapshotPose& pose,
                                         SnapshotCallback callback) {
    _listSnapshots.push_back({++_idSnapshot, std::move(source), pose, std::move(callback)});
    return _idSnapshot;
}

bool Qelm_SnapshotManager::RemoveSnapshot(int id) {
    return std::erase_if(_listSnapshots, [id](const auto& each) { return each.id == id; }) > 0;
}

Qelm_SnapshotManager::SnapshotRequest* Qelm_SnapshotManager::Find(int id) {
    const auto found = std::ranges::find(_listSnapshots, id, &SnapshotRequest::id);
    return found == _listSnapshots.end() ? nullptr : &*found;
}

engine::SpriteRef Qelm_SnapshotManager::GetSnapshotImage(int id) const {
    const auto found = std::ranges::find(_listSnapshots, id, &SnapshotRequest::id);
    return found == _listSnapshots.end() ? nullptr : found->image;
}

void Qelm_SnapshotManager::OnUpdate() {
    std::erase_if(_listSnapshots, [](const auto& each) { return !each.source.life; });
    // Requests that have failed come after all others.
    std::vector<std::pair<int, int>> queue;
    for (const SnapshotRequest& request : _listSnapshots) {
        if (!request.image) queue.emplace_back(request.attempts, request.id);
    }
    std::ranges::sort(queue);
    // Finds each request anew by its id: sources and callbacks may add and remove requests.
    for (const auto& [attempts, id] : queue) {
        SnapshotRequest* request = Find(id);
        if (request && Serve(*request)) return;
    }
}

bool Qelm_SnapshotManager::Serve(SnapshotRequest& request) {
    const Qelm_SnapshotSource source = request.source;
    if (!source.life) return false;
    const int id = request.id;
    if (source.model->Is3DObjectAvailable()) {
        if (SnapshotRequest* still = Find(id)) Take(*still);
        return true;
    }
    SnapshotRequest* still = Find(id);
    if (still && !std::exchange(still->isLoading, true)) source.model->Load3DObject();
    return false;
}

void Qelm_SnapshotManager::Take(SnapshotRequest& request) {
    const int id = request.id;
    const SnapshotCallback callback = request.callback;
    const Qelm_SnapshotPose pose = request.pose;
    engine::SceneObject* model = request.source.model->Get3DObject();
    const engine::TextureRef picture = _cameraSnapshot->TakeObjectSnapshot(model, pose);
    const engine::SpriteRef image = picture ? engine::Sprite::Of(picture) : nullptr;
    if (SnapshotRequest* still = Find(id)) {
        still->image = image;
        if (!image) ++still->attempts;
    }
    callback(image != nullptr, id, image);
}
