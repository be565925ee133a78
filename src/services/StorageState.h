#pragma once

namespace services {

// How it stands with something of the player's that is kept on this device.
enum class StorageState {
    Kept,
    Full,   // nothing can be written, for want of room
    Locked, // it can't be opened or written: it belongs to somebody else, mostly
    Mended, // it was damaged, and goes on with what was left
    Lost,   // it was damaged, was put aside and begins anew
};

} // namespace services
