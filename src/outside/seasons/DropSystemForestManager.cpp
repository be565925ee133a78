/*
 * Keeps the drops in the scene in step with the server's messages. At the start it makes one pool
 * per template and asks for the current state; later messages add, remove or hand over single
 * drops. A shown drop is in _listCurrentActiveDrops from AddDrop until Take removes it. Its own
 * data then names the pool to which it goes back.
 */
#include "outside/seasons/DropSystemForestManager.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "avatars/AvatarsManager.h"
#include "data/GameData.h"
#include "engine/core/Tween.h"
#include "outside/seasons/DropSystemGenericPool.h"
#include "protocol/dropSystem/Drops.h"
#include "protocol/user/GivePrize.h"
#include "rooms/scene/CurrentRoom.h"

#include <algorithm>

ENGINE_COMPONENT(DropSystemForestManager);

using engine::SceneObject;

void DropSystemForestManager::OnStarted() {
    for (const auto& drop : _dropTemplates->children()) {
        auto& pool = object().AddComponent<DropSystemGenericPool>();
        pool.SetTemplate(drop->GetComponent<GenericDropSystemController>(), _dropTemplates);
        // The template's name is the key that FindPool later compares with a drop's namePrefab, so
        // the two must match exactly.
        _mapPools[drop->name()] = &pool;
    }
    // Subscribes before it asks, so that the answer to the request below finds a receiver.
    Qelm_Multiuser::Instance().Suscribe(this,
                                        {IncomingDropItemAdd::Id, IncomingDropItemRemove::Id,
                                         IncomingDropItemColect::Id, IncomingDropSystemStatus::Id});
    Qelm_Multiuser::Instance().Send(OutputDropSystemStatus());
}

void DropSystemForestManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    if (trama.state() != Qelm_TramaResult::OPERATION_SUCCEED) return;
    if (const auto* status = trama.As<IncomingDropSystemStatus>()) {
        for (const DropSystemDropInstanceData& drop : status->listDropItemData) {
            // The drops of the status list come without the sound and bounce that a newly added
            // one gets.
            AddDrop(drop, false);
        }
    } else if (const auto* added = trama.As<IncomingDropItemAdd>()) {
        AddDrop(added->dropItem, true);
    } else if (const auto* removed = trama.As<IncomingDropItemRemove>()) {
        RemoveDrop(removed->dropItem);
    } else if (const auto* collected = trama.As<IncomingDropItemColect>()) {
        OnCollected(*collected);
    }
}

// --- What lies there ---

SceneObject* DropSystemForestManager::FindSpot(const std::string& name) const {
    if (name.empty()) return nullptr;
    // The first group that has the name wins: "a1" is looked for as dropChest/a1, then
    // dropSeasonal/a1, then dropSecondSeasonal/a1.
    for (const char* group : {"dropChest", "dropSeasonal", "dropSecondSeasonal"}) {
        if (SceneObject* spot = Part(std::string(group) + "/" + name)) return spot;
    }
    return nullptr;
}

DropSystemGenericPool* DropSystemForestManager::FindPool(const std::string& namePrefab) const {
    const auto found = _mapPools.find(namePrefab);
    return found == _mapPools.end() ? nullptr : found->second.get();
}

// Two records mean the same drop if timestamp, event item and item agree; position and prefab
// don't count. The lambda holds a reference to the drop, so it must not outlive it.
static auto SameAs(const DropSystemDropInstanceData& drop) {
    return [&drop](const engine::Ref<GenericDropSystemController>& lying) {
        const DropSystemDropInstanceData& other = lying->dropItem();
        return other.timestamp == drop.timestamp && other.idEventItem == drop.idEventItem &&
               other.idItem == drop.idItem;
    };
}

GenericDropSystemController*
DropSystemForestManager::Find(const DropSystemDropInstanceData& drop) const {
    const auto found = std::ranges::find_if(_listCurrentActiveDrops, SameAs(drop));
    return found == _listCurrentActiveDrops.end() ? nullptr : found->get();
}

GenericDropSystemController* DropSystemForestManager::Take(const DropSystemDropInstanceData& drop) {
    GenericDropSystemController* found = Find(drop);
    // The object only leaves the list. It stays in the scene until the caller gives it back to its
    // pool.
    if (found) std::erase(_listCurrentActiveDrops, found);
    return found;
}

// Ignores a drop that is shown already: the server's list and its pushes may name the same one.
void DropSystemForestManager::AddDrop(const DropSystemDropInstanceData& drop, bool flagSound) {
    SceneObject* spot = FindSpot(drop.position);
    DropSystemGenericPool* pool = FindPool(drop.namePrefab);
    // All checks come before Get, so a drop that can't be shown takes no object from the pool.
    if (!spot || !pool || Find(drop)) return;
    GenericDropSystemController& controller = pool->Get();
    _listCurrentActiveDrops.push_back(&controller);
    controller.Initialize(*spot, *_dropContainer, drop, flagSound);
}

void DropSystemForestManager::RemoveDrop(const DropSystemDropInstanceData& drop) {
    // The pool is there, because AddDrop lists only drops whose pool it has found. This goes
    // straight to the pool and not through the drop's own ReturnToPool, so a chest that someone
    // else got vanishes without opening.
    if (auto* lying = Take(drop)) FindPool(lying->dropItem().namePrefab)->ReturnToPool(*lying);
}

// --- Who has got it ---

// Two players who come at once stop in one another. The one who gets nothing makes room, when both
// have come to rest.
static void MakeRoom() {
    auto* avatar = CurrentRoom::Instance()->avatarsManager()->myAvatarController();
    if (!avatar) return;
    engine::CallLater(
        *avatar, 0.5f,
        {avatar, [avatar] { avatar->avatarComponentCollectionController().LookAround(); }});
}

void DropSystemForestManager::OnCollected(const CollectedDrop& collected) {
    if (!IsPlayer(collected.idUser)) {
        if (!collected.dropItem) return;
        // Looked up before RemoveDrop, which gives the object back. isAskedFor tells whether this
        // player had walked into the same drop and asked for it too.
        const auto* lying = Find(*collected.dropItem);
        if (lying && lying->isAskedFor()) MakeRoom();
        return RemoveDrop(*collected.dropItem);
    }
    const PrizeBundleData& prize = collected.prizeStruct;
    // The numbers are shown even if the message names no drop or the drop isn't in the scene; only
    // what follows needs its object.
    ShowNumbers(prize.listUserStatisticInformation);

    // Take comes before the opening animation, so a later message about the same drop finds
    // nothing and can't return the object a second time.
    auto* lying = collected.dropItem ? Take(*collected.dropItem) : nullptr;
    if (!lying) return;
    // Read before UserCollect, which may put the object back into the pool at once. The prizes
    // start their flight from here.
    const engine::Vec3 place = lying->object().position();
    lying->UserCollect(*FindPool(lying->dropItem().namePrefab));
    StartComponentsAnimation(
        nullptr, place, prize.listStructItemData, 300,
        {.timeUnicAnimation = 1.3f, .scaleInit = 0.75f, .scaleEnd = 0.6f, .finalFade = 0.7f});
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_dropSystem_collect_" +
                                                  std::to_string(collected.dropItem->idEventItem));
}
