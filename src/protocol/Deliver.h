#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "protocol/user/GivePrize.h"

#include <concepts>
#include <type_traits>

// What the server's word changes for the player: its own Apply does that, and whatever prizes it
// brings are his. Of what everyone in a room is told, only that counts which names him.
template<class Reply>
void MakeTrue(Reply& reply) {
    if (reply.state() != Qelm_TramaResult::OPERATION_SUCCEED) return;
    if constexpr (requires { reply.idUser; }) {
        if (!IsPlayer(reply.idUser)) return;
    }
    if constexpr (requires { reply.Apply(); }) reply.Apply();
    if constexpr (std::derived_from<Reply, PrizeBundleData>) GivePrize(reply);
    if constexpr (requires { reply.prizeStruct; }) GivePrize(reply.prizeStruct);
    if constexpr (requires { reply.prizeBundleData; }) GivePrize(reply.prizeBundleData);
    if constexpr (requires { reply.listPrizeBundleData; }) {
        for (const PrizeBundleData& prize : reply.listPrizeBundleData) {
            GivePrize(prize);
        }
    }
}

// For who plays the server's part: brings a record to the bus. What it says is true before anybody
// hears of it, and stays so if nobody does: screens only show it. A record with a `TellsFirst`
// becomes true right behind.
template<class Reply>
requires(!std::is_abstract_v<Reply>) void Deliver(Reply reply) {
    constexpr bool tellsFirst = requires {
        Reply::TellsFirst;
    };
    if constexpr (!tellsFirst) MakeTrue(reply);
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(reply);
    if constexpr (tellsFirst) MakeTrue(reply);
}

// A refusal, which changes nothing.
inline void Deliver(const Qelm_AbstractIncomingTrama& refusal) {
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(refusal);
}
