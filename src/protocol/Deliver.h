#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "protocol/user/GivePrize.h"

#include <concepts>
#include <type_traits>

// Lets a successful reply change the player's data: runs its Apply, and gives him its prizes. A
// reply that says which user it is about changes nothing if that is somebody else.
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

// Delivers a reply on the bus. It changes the player's data before any subscriber is called, even
// if there is none, since screens only show the data. A reply with a `TellsFirst` changes the data
// right after the subscribers were called.
template<class Reply>
requires(!std::is_abstract_v<Reply>) void Deliver(Reply reply) {
    constexpr bool tellsFirst = requires {
        Reply::TellsFirst;
    };
    if constexpr (!tellsFirst) MakeTrue(reply);
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(reply);
    if constexpr (tellsFirst) MakeTrue(reply);
}

// Delivers a refusal, which changes nothing.
inline void Deliver(const Qelm_AbstractIncomingTrama& refusal) {
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(refusal);
}
