/*
 * Passes tramas between the game and one installed transport. Send shows an outgoing trama to the
 * observers of its id, then gives it to the transport; DeliverTramaToSuscribers hands an incoming
 * one to the subscribers and callbacks of its id. The tables are keyed by that id and share two
 * helpers, one to remove an entry and one to walk a list. Access to the transport goes through
 * transport(), which gives null once the transport's life has ended.
 */
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"

ENGINE_COMPONENT(Qelm_Multiuser);

namespace {

template<class Table, class Entry>
bool RemoveFrom(Table& table, const Entry& entry, std::string_view tramaId) {
    // The tables' hash and equality are transparent, so this lookup needs no std::string. An
    // unknown id gives false and leaves no empty list behind.
    const auto found = table.find(tramaId);
    return found != table.end() && found->second.Remove(entry);
}

template<class Table, class Call>
void ForEach(const Table& table, std::string_view tramaId, Call call) {
    const auto found = table.find(tramaId);
    if (found == table.end()) return;
    const auto entries = found->second.Walk();
    for (const auto& entry : *entries) {
        // An earlier call in this same loop may have ended the life of a later entry's target, so
        // the test comes right before the call.
        if (entry) call(entry);
    }
}

} // namespace

bool Qelm_Multiuser::Unsuscribe(IReceiveTrama* suscriber, std::string_view tramaId) {
    // Entries are equal when their targets are, so an empty life is enough to find one.
    return RemoveFrom(_subscribers, Subscriber<IReceiveTrama>{suscriber, {}}, tramaId);
}

bool Qelm_Multiuser::Unsuscribe(IReceiveTrama* suscriber, Ids tramaIds) {
    bool any = false;
    for (std::string_view id : tramaIds) {
        // Unlike ||, this doesn't stop at the first success: the remaining ids are unsubscribed
        // too.
        any |= Unsuscribe(suscriber, id);
    }
    return any;
}

bool Qelm_Multiuser::Suscribe(std::string_view tramaId, TramaCallback suscriber) {
    return suscriber && !tramaId.empty() && Add(_callbacks, std::move(suscriber), tramaId);
}

bool Qelm_Multiuser::Unsuscribe(std::string_view tramaId, const TramaCallback& suscriber) {
    return RemoveFrom(_callbacks, suscriber, tramaId);
}

bool Qelm_Multiuser::UnsuscribeSendTrama(ISendTramaCallback* suscriber, std::string_view tramaId) {
    return RemoveFrom(_observers, Subscriber<ISendTramaCallback>{suscriber, {}}, tramaId);
}

void Qelm_Multiuser::DeliverTramaToSuscribers(const Qelm_AbstractIncomingTrama& trama) {
    const std::string_view id = trama.TramaID();
    if (Qelm_DebugConsole::isLogTypeEnable(LOG_TYPE::TRAMA_IN_WITH_STATE)) {
        Qelm_DebugConsole::TraceLog(LOG_TYPE::TRAMA_IN_WITH_STATE,
                                    std::string(id) + ":" + std::to_string(trama.state()));
    }
    ForEach(_subscribers, id, [&](const auto& entry) { entry.target->ReceiveTrama(trama); });
    ForEach(_callbacks, id, [&](const TramaCallback& callback) { callback(trama); });
}

void Qelm_Multiuser::SetInstanceMultiuser(IMultiuser* transport) {
    _transport = transport;
    // The raw pointer can't tell when its object is gone, so the life is kept beside it.
    _transportLife = transport ? transport->_presence.life() : engine::Life();
    if (transport) transport->SetInstanceMultiuser(transport);
}

void Qelm_Multiuser::Send(const Qelm_AbstractTrama& trama) {
    // Without a transport the observers hear nothing either.
    if (!transport()) return;
    ForEach(_observers, trama.TramaID(),
            [&](const auto& entry) { entry.target->SendTramaCallback(trama); });
    // An observer may have replaced or destroyed the transport, so it is asked for again here.
    if (IMultiuser* receiver = transport()) receiver->Send(trama);
}

void Qelm_Multiuser::Connect(const Qelm_ConnectMultiuserParams& parameters,
                             ConnectCallback callback) {
    if (transport()) transport()->Connect(parameters, std::move(callback));
}

bool Qelm_Multiuser::Disconnect() {
    return transport() && transport()->Disconnect();
}

bool Qelm_Multiuser::ReConnect() {
    return transport() && transport()->ReConnect();
}

Qelm_ConnectionState Qelm_Multiuser::GetConnectionState() const {
    return transport() ? transport()->GetConnectionState() : Qelm_ConnectionState::NONE;
}

void Qelm_Multiuser::SetConnectionState(Qelm_ConnectionState state) {
    if (transport()) transport()->SetConnectionState(state);
}
