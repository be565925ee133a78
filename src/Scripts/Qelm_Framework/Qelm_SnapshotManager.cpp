/*
 * Works through requests for pictures of models, trying at most one picture a frame.
 * CreateSnapshot only records a request; OnUpdate drops those whose source is gone, then offers
 * the unfinished ones to Serve until one uses up the frame. A finished request stays in the list
 * with its image, outside the queue, until it is removed or its source dies.
 */
#include "Scripts/Qelm_Framework/Qelm_SnapshotManager.h"

#include <algorithm>

ENGINE_COMPONENT(Qelm_SnapshotManager);

void Qelm_SnapshotManager::Initialize() {
    _cameraSnapshot = GetComponent<Qelm_CameraSnapshot>();
    if (!_cameraSnapshot) _cameraSnapshot = &object().AddComponent<Qelm_CameraSnapshot>();
}

int Qelm_SnapshotManager::CreateSnapshot(Qelm_SnapshotSource source, const Qelm_SnapshotPose& pose,
                                         SnapshotCallback callback) {
    // Ids only grow and are appended, which keeps the list sorted by id.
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
    // Pairs compare attempts first, then id: (0, 7) goes before (1, 3).
    std::ranges::sort(queue);
    for (const auto& [attempts, id] : queue) {
        // Serving an earlier request may have changed the list, so the queue holds ids and not
        // pointers.
        const SnapshotRequest* request = Find(id);
        if (request && Serve(*request)) return;
    }
}

// Works on a copy of the request: its source and its callback may add and remove requests.
bool Qelm_SnapshotManager::Serve(const SnapshotRequest asked) {
    if (!asked.source.life) return false;
    IGet3DSnapshotModel& source = *asked.source.model;
    const bool isLoaded = source.Is3DObjectAvailable();
    SnapshotRequest* request = Find(asked.id);
    if (!request) return isLoaded;
    if (!isLoaded) {
        // The flag is set before the call, because loading may change the list and leave the
        // pointer dangling. It also limits a request to one Load3DObject call.
        if (!std::exchange(request->isLoading, true)) source.Load3DObject();
        return false;
    }
    const engine::TextureRef picture =
        _cameraSnapshot->TakeObjectSnapshot(source.Get3DObject(), asked.pose);
    const engine::SpriteRef image = picture ? engine::Sprite::Of(picture) : nullptr;
    // Building the model ran the source's code, so the old pointer may no longer hold.
    request = Find(asked.id);
    if (request) request->image = image;
    // A failed request has no image and stays queued, so its callback runs again after each
    // further failure.
    if (request && !image) ++request->attempts;
    asked.callback(image != nullptr, asked.id, image);
    return true;
}
