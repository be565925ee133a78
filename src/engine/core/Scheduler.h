#pragma once

#include "engine/core/Routine.h"
#include "engine/core/Trackable.h"

#include <memory>
#include <vector>

namespace engine {

// Runs routines on the world's clock. A routine belongs to a host; without one it belongs to the
// process.
class Scheduler {
public:
    Scheduler();
    ~Scheduler();

    // Runs the routine at once up to its first wait.
    RoutineHandle Start(Routine routine, const Trackable* host);

    void Stop(RoutineHandle routine);
    void StopAll(const Trackable* host);
    bool IsRunning(RoutineHandle routine) const;

    // What begins to wait from now on belongs to this frame: it is due in the next one at the
    // earliest, and its seconds count from here.
    void BeginFrame(double now);

    // Continues what is due: after the updates of a frame, and after it has been drawn.
    void Run();
    void RunEndOfFrame();

private:
    struct Entry;

    void Continue(Entry& entry);
    bool IsDue(const Entry& entry) const;
    void Sweep();
    template<class Due>
    void ContinueAll(Due due);

    std::vector<std::unique_ptr<Entry>> _entries;
    std::uint64_t _lastId = 0;
    double _now = 0;
    std::uint64_t _frame = 0;
    int _depth = 0;
};

} // namespace engine
