/*
 * Keeps started routines in a list and resumes each when its wait is over. Start runs a routine up
 * to its first wait; later calls to Run and RunEndOfFrame carry it on, measured by the time and
 * frame number that BeginFrame sets. Stopping only marks an entry as ended. _depth counts the
 * passes and routines on the call stack, and Sweep frees entries only at zero, so pointers to
 * entries stay valid while routines run.
 */
#include "engine/core/Scheduler.h"

#include "engine/core/Log.h"

#include <exception>
#include <string>

namespace engine {

struct Scheduler::Entry {
    std::uint64_t id;
    Routine routine;
    // Used only for comparison, never followed later, as the host may be gone. hostLife answers
    // whether it is.
    const Trackable* host;
    Life hostLife;
    double due = 0;
    std::uint64_t frame = 0; // the frame in which it began to wait
    bool running = false;
    bool ended = false;

    bool isHostGone() const { return host && !hostLife; }
};

Scheduler::Scheduler() = default;
Scheduler::~Scheduler() = default;

RoutineHandle Scheduler::Start(Routine routine, const Trackable* host) {
    auto entry =
        std::make_unique<Entry>(++_lastId, std::move(routine), host, host ? host->life() : Life());
    Entry& started = *entry;
    _entries.push_back(std::move(entry));
    // Copied first: if the routine runs to its end in Continue, the entry may already be freed
    // afterwards.
    const RoutineHandle handle{started.id};
    Continue(started, [](const Entry&) { return true; });
    return handle;
}

void Scheduler::Stop(RoutineHandle routine) {
    for (auto& entry : _entries) {
        if (entry->id == routine.id) entry->ended = true;
    }
    Sweep();
}

void Scheduler::StopAll(const Trackable* host) {
    for (auto& entry : _entries) {
        if (entry->host == host) entry->ended = true;
    }
    Sweep();
}

bool Scheduler::IsRunning(RoutineHandle routine) const {
    for (const auto& entry : _entries) {
        if (entry->id == routine.id) return !entry->ended && !entry->isHostGone();
    }
    return false;
}

void Scheduler::BeginFrame(double now) {
    _now = now;
    ++_frame;
}

void Scheduler::Run() {
    ContinueAll([this](const Entry& entry) { return IsDue(entry); });
}

void Scheduler::RunEndOfFrame() {
    ContinueAll(
        [](const Entry& entry) { return entry.routine.wait().kind == Wait::Kind::EndOfFrame; });
}

// Continues all routines for which `due` is true, except those that start meanwhile.
template<class Due>
void Scheduler::ContinueAll(Due due) {
    // Works on a copy, because a routine that starts another adds to _entries during the loop.
    std::vector<Entry*> entries;
    for (auto& entry : _entries) {
        entries.push_back(entry.get());
    }
    ++_depth;
    for (Entry* entry : entries) {
        // Tested just before each turn, since an earlier routine may have stopped this one or
        // ended its host.
        if (!entry->ended && !entry->running && !entry->isHostGone()) Continue(*entry, due);
    }
    --_depth;
    Sweep();
}

bool Scheduler::IsDue(const Entry& entry) const {
    const Wait& wait = entry.routine.wait();
    switch (wait.kind) {
    case Wait::Kind::NextFrame:
        return entry.frame < _frame;
    case Wait::Kind::EndOfFrame:
        return false;
    case Wait::Kind::Seconds:
        // A wait of 0.5 seconds begun at time 2 is due at 2.5 and continues in the first later
        // frame that has reached it.
        return entry.frame < _frame && _now >= entry.due;
    case Wait::Kind::Condition:
        return wait.condition(wait.state);
    case Wait::Kind::Routine:
        // Also true if the other routine was stopped, lost its host or has been freed.
        return !IsRunning(wait.routine);
    }
    return true;
}

// Runs the routine up to its next wait, if `due` is true. An error in either ends it.
template<class Due>
void Scheduler::Continue(Entry& entry, Due due) {
    ++_depth;
    try {
        if (due(entry)) {
            entry.running = true;
            entry.routine.Resume();
            entry.running = false;
            // Uses |= so that a Stop called by the routine on itself is kept.
            entry.ended |= entry.routine.isDone();
            entry.frame = _frame;
            entry.due = _now + entry.routine.wait().seconds;
        }
    } catch (const std::exception& error) {
        LogError(std::string("a routine ended with an error: ") + error.what());
        entry.ended = true;
    }
    --_depth;
    Sweep();
}

// Frees the routines that have ended, once no routine is on the call stack.
void Scheduler::Sweep() {
    if (_depth > 0) return;
    ++_depth; // freeing a routine's locals may stop others, and so call Sweep
    // Moved out first, so that destructors of routine locals run after _entries is in order again.
    std::vector<std::unique_ptr<Entry>> ended;
    std::erase_if(_entries, [&](std::unique_ptr<Entry>& entry) {
        if (!entry->ended && !entry->isHostGone()) return false;
        ended.push_back(std::move(entry));
        return true;
    });
    ended.clear();
    --_depth;
}

} // namespace engine
