#pragma once

#include "data/PrizeBundleData.h"
#include "data/RecordKeys.h"
#include "protocol/Commands.h"
#include "protocol/Deliver.h"
#include "protocol/Message.h"
#include "protocol/SmartfoxManager.h"
#include "protocol/user/UserStatistics.h"
#include "services/gameserver/GameServerEvent.h"

// For the .cpp files of the protocol: the usual functions that read a message and deliver it.

// The message that is delivered for a reply whose "state" isn't 0.
enum class Rule {
    Map,  // a failure without fields
    Pass, // a failure with the server's own state
    Drop, // nothing
    None, // the reply itself: its state is ignored
};

// Reads the changed numbers in a reply; logs an error when there are none.
inline void ReadValue(const services::DataObject& in, std::string_view,
                      std::vector<UserStatisticInformation>& list) {
    list = SmartfoxManager::getListUserStatisticInformationFromTrama(in);
}

// The prize that a reply carries among its own keys.
inline PrizeBundleData ReadPrize(const services::DataObject& in) {
    auto prize = ReadRecord<PrizeBundleData>(in);
    ReadValue(in, "userStatistics", prize.listUserStatisticInformation);
    return prize;
}

// Whether the request succeeded. If not, `rule` has decided what was delivered instead.
template<class Reply, Rule rule>
bool Succeeded(const services::DataObject& in) {
    const int state = rule == Rule::None ? 0 : in.GetInt("state");
    if (state == 0) return true;
    if constexpr (rule == Rule::Map) Deliver(Reply::Failed());
    if constexpr (rule == Rule::Pass) {
        auto reply = Reply::Failed(state);
        if constexpr (requires { reply.idInstance; }) reply.idInstance = in.GetText("idInstance");
        Deliver(reply);
    }
    return false;
}

template<class Reply>
Reply ReadReply(const services::DataObject& in) {
    return Reply(ReadRecord<typename Reply::Content>(in));
}

template<class Reply, Rule rule>
void Read(const services::GameServerEvent& event) {
    const services::DataObject& in = *event.params;
    if (Succeeded<Reply, rule>(in)) Deliver(ReadReply<Reply>(in));
}

// Like Read, but first delivers the statistics that come with the reply.
template<class Reply, Rule rule>
void ReadAfterStatistics(const services::GameServerEvent& event) {
    const services::DataObject& in = *event.params;
    if (!Succeeded<Reply, rule>(in)) return;
    SmartfoxManager::OnUserStatisticsInfo(in);
    Deliver(ReadReply<Reply>(in));
}

// Delivers the state alone, as the server gives it.
inline void ReadState(const services::GameServerEvent& event) {
    Deliver(IncomingGeneralTrama(event.command, event.params->GetInt("state")));
}

// --- Refusals ---

using Refusal = std::unique_ptr<Qelm_AbstractIncomingTrama>;

template<class Reply>
Refusal Refuse(const Qelm_AbstractTrama&) {
    return std::make_unique<Reply>(Reply::Failed());
}

// A refusal that names the object of the request.
template<class Request, class Reply>
Refusal RefuseEdit(const Qelm_AbstractTrama& request) {
    auto reply = std::make_unique<Reply>(Reply::Failed());
    reply->idInstance = static_cast<const Request&>(request).idInstance;
    return reply;
}

template<class Reply>
bool IsSameObject(const Qelm_AbstractIncomingTrama& heard,
                  const Qelm_AbstractIncomingTrama& refusal) {
    const auto* reply = heard.As<Reply>();
    return reply && reply->idInstance == refusal.As<Reply>()->idInstance;
}

inline Refusal RefuseState(const Qelm_AbstractTrama& request) {
    return std::make_unique<IncomingGeneralTrama>(request.TramaID(),
                                                  Qelm_TramaResult::OPERATION_ERROR);
}
