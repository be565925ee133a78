#pragma once

namespace services {

// The state of the player's account or world in this device's storage.
enum class StorageState {
    Kept,
    Full,   // nothing can be written: the storage is full
    Locked, // it can't be opened or written, usually because another user owns it
    Mended, // it was damaged, and what was left of it is used
    Lost,   // it was damaged and put aside, and a new one was begun
};

} // namespace services
