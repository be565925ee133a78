#include "protocol/SharedWait.h"

#include "engine/core/World.h"
#include "protocol/Commands.h"
#include "protocol/Deliver.h"
#include "protocol/SmartfoxManager.h"

#include <algorithm>

ENGINE_COMPONENT(SharedWait);

void SharedWait::Initialize() {
    auto& bus = Qelm_Multiuser::Instance();
    for (const auto& [name, command] : Commands::All()) {
        if (!command.refuse || command.refused == Command::Refused::WithoutConnection) continue;
        bus.SuscribeSendTrama(this, name);
        bus.Suscribe(this, name);
    }
}

void SharedWait::SendTramaCallback(const Qelm_AbstractTrama& request) {
    const Command* command = Commands::Find(request.TramaID());
    _waits.push_back({command, command->refuse(request), world().time() + Patience});
}

void SharedWait::ReceiveTrama(const Qelm_AbstractIncomingTrama& answer) {
    const auto found = std::ranges::find_if(_waits, [&](const Wait& wait) {
        const auto answers = wait.command->answers;
        return wait.command->name == answer.TramaID() &&
               (!answers || answers(answer, *wait.refusal));
    });
    if (found != _waits.end()) _waits.erase(found);
}

void SharedWait::OnUpdate() {
    while (!_waits.empty() && _waits.front().until <= world().time()) {
        const Wait over = _waits.front(); // it ends with the refusal, as with any answer
        SmartfoxManager::Forget(*over.command);
        Deliver(*over.refusal);
    }
}

void SharedWait::Forget() {
    if (SharedWait* self = InstanceIfAny()) self->_waits.clear();
}
