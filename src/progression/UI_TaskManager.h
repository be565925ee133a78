#pragma once

// The panel of the daily tasks. It is still to come: the registry then knows it.
struct UI_TaskManager {
    inline static bool flagHasBeenOpened = false; // in this process
};
