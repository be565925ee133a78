/*
 * Plays the server within the program. Send finds the function for a request and runs it before
 * returning, while a routine delivers walk ticks on its own clock. The two meet in the queue of
 * steps, which the answers fill and the routine empties.
 */
#include "offline/LocalMultiuser.h"

#include "offline/Answers.h"
#include "protocol/SharedWait.h"
#include "protocol/avatar/Walking.h"
#include "protocol/user/UserStatistics.h"

ENGINE_COMPONENT(LocalMultiuser);

void LocalMultiuser::Initialize() {
    UserStatisticsManager::Instance(); // has to exist: it adds rewards to the player's coins
    SharedWait::Instance();
}

void LocalMultiuser::SetInstanceMultiuser(IMultiuser*) {
    _listTileWalk.clear();
    placedObjects.clear();
    _stateConnection = Qelm_ConnectionState::NONE;
    // Without this a second loop would run beside the old one and avatars would walk twice as
    // fast.
    StopRoutine(_tick);
    _tick = StartRoutine(LoopTickWalkServer());
}

void LocalMultiuser::Send(const Qelm_AbstractTrama& trama) {
    if (const auto answer = Answers::Find(trama.TramaID())) answer(trama);
}

// Sends a tick even while nobody walks.
engine::Routine LocalMultiuser::LoopTickWalkServer() {
    while (true) {
        // At 0.3 seconds a step, a path of five cells takes about 1.5 seconds.
        co_await engine::Seconds(SecondsPerStep);
        WalkTick tick;
        if (!_listTileWalk.empty()) {
            tick.listTileWalk.push_back(std::move(_listTileWalk.front()));
            _listTileWalk.pop_front();
        }
        Deliver(IncomingWalkAvatars(std::move(tick)));
    }
}
