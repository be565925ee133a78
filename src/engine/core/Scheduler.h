#pragma once

#include "engine/core/Routine.h"
#include "engine/core/Trackable.h"

#include <memory>
#include <vector>

namespace engine {

// Runs routines on the world's clock. A routine ends with its host; without a host it runs until it
// is done or stopped.
class Scheduler {
public:
    Scheduler();
    ~Scheduler();

    // Runs the routine at once up to its first wait.
    RoutineHandle Start(Routine routine, const Trackable* host);

    void Stop(RoutineHandle routine);
    void StopAll(const Trackable* host);
    bool IsRunning(RoutineHandle routine) const;

    // Begins a frame at the time `now`. A wait for seconds that begins in this frame counts from
    // `now`, and ends in the next frame at the earliest.
    void BeginFrame(double now);

    // Continue the routines that are due: Run after a frame's updates, RunEndOfFrame after it has
    // been drawn.
    void Run();
    void RunEndOfFrame();

private:
    struct Entry;

    template<class Due>
    void Continue(Entry& entry, Due due);
    template<class Due>
    void ContinueAll(Due due);
    bool IsDue(const Entry& entry) const;
    void Sweep();

    std::vector<std::unique_ptr<Entry>> _entries;
    std::uint64_t _lastId = 0;
    double _now = 0;
    std::uint64_t _frame = 0;
    int _depth = 0;
};

} // namespace engine
