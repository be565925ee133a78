#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace engine {
struct Sprite;
}

// The portraits of the players seen in this room, so that each is drawn once.
class RoomSnapshotAvatarManager {
public:
    using Portrait = std::shared_ptr<const engine::Sprite>;

    void SetSnapshot(const std::string& userId, Portrait picture) {
        _snapshots.try_emplace(userId, std::move(picture));
    }
    // Call it when a player comes or leaves: next time he may wear something else.
    void Forget(std::string_view userId) {
        if (const auto found = _snapshots.find(userId); found != _snapshots.end())
            _snapshots.erase(found);
    }
    Portrait GetSnapshot(std::string_view userId) const { // null: none yet
        const auto found = _snapshots.find(userId);
        return found == _snapshots.end() ? nullptr : found->second;
    }

private:
    std::map<std::string, Portrait, std::less<>> _snapshots;
};
