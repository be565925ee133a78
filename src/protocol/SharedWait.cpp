/*
 * Keeps a list of requests that wait for an answer and delivers a refusal for those that get none.
 * Sending a request adds a wait with its refusal already made, and a matching message on the bus
 * removes it. OnUpdate refuses what has waited too long and gives up the connection if a wait gets
 * far too old.
 */
#include "protocol/SharedWait.h"

#include "engine/core/World.h"
#include "protocol/Commands.h"
#include "protocol/Deliver.h"
#include "protocol/SmartfoxManager.h"
#include "protocol/connection/ConnectionLost.h"

#include <algorithm>
#include <utility>

ENGINE_COMPONENT(SharedWait);

void SharedWait::Initialize() {
    auto& bus = Qelm_Multiuser::Instance();
    for (const auto& [name, command] : Commands::All()) {
        if (!command.refuse || command.refused == Command::Refused::WithoutConnection) continue;
        bus.SuscribeSendTrama(this, name);
        bus.Suscribe(this, name);
    }
    bus.Suscribe(this, IncomingConnectionLost::Id);
}

void SharedWait::SendTramaCallback(const Qelm_AbstractTrama& request) {
    const Command* command = Commands::Find(request.TramaID());
    _waits.push_back({command, command->refuse(request), world().time() + Patience});
}

void SharedWait::ReceiveTrama(const Qelm_AbstractIncomingTrama& answer) {
    if (answer.TramaID() == IncomingConnectionLost::Id) return OnConnectionLost();
    // Only the first match is removed, so one answer ends one wait, the oldest.
    const auto found = std::ranges::find_if(_waits, [&](const Wait& wait) {
        const auto answers = wait.command->answers;
        return wait.command->name == answer.TramaID() &&
               (!answers || answers(answer, *wait.refusal));
    });
    if (found != _waits.end()) _waits.erase(found);
}

// Delivering the refusal also ends the wait, like any other answer.
static void Refuse(const Command& command, const Qelm_AbstractIncomingTrama& refusal) {
    SmartfoxManager::Forget(command);
    Deliver(refusal);
}

void SharedWait::OnUpdate() {
    // Searched afresh after each refusal, since delivering it changes _waits.
    const auto next = [this] {
        const bool isLineLost = Qelm_Multiuser::Instance().GetConnectionState() ==
                                Qelm_ConnectionState::CONNECTION_LOST;
        return std::ranges::find_if(_waits, [&](const Wait& wait) {
            return wait.until <= world().time() && (isLineLost || !wait.command->costs);
        });
    };
    for (auto over = next(); over != _waits.end(); over = next()) {
        // A copy, because ReceiveTrama erases the original while its refusal is being delivered.
        const Wait wait = *over;
        Refuse(*wait.command, *wait.refusal);
    }
    // A request sent at second 100 has `until` 110 and counts as hanging from 160. With the line
    // up, only commands with `costs` stay in the list that long.
    const bool isHanging = std::ranges::any_of(_waits, [&](const Wait& wait) {
        return wait.until - Patience + LongestPatience <= world().time();
    });
    if (!isHanging) return;
    auto& server = Qelm_Multiuser::Instance();
    server.SetConnectionState(Qelm_ConnectionState::CONNECTION_LOST);
    // Delivered before Disconnect, because this refuses the remaining waits, which
    // SmartfoxManager::Disconnect would clear without telling anyone.
    Deliver(IncomingConnectionLost());
    server.Disconnect(); // so that late answers change nothing
}

void SharedWait::OnConnectionLost() {
    // The list is emptied first, so a request sent by a subscriber during a refusal can't disturb
    // this loop.
    for (const Wait& wait : std::exchange(_waits, {})) {
        Refuse(*wait.command, *wait.refusal);
    }
}

bool SharedWait::IsWaitingFor(std::string_view command) {
    const SharedWait* self = InstanceIfAny();
    return self && std::ranges::any_of(self->_waits, [command](const Wait& wait) {
               return wait.command->name == command;
           });
}

void SharedWait::Forget() {
    if (SharedWait* self = InstanceIfAny()) self->_waits.clear();
}
