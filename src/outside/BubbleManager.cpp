/*
 * Keeps the river's bubble spots in step with the server. A message about a new bubble takes one
 * from the pool and gives it to its spot; a message about a collected one replaces it with a
 * splash, and pays out if the collector is this player. Bubbles go back to their pool through
 * Remove, and splashes through a delayed call. The tutorial spot uses the same pools and effects,
 * but is driven by direct calls instead of messages.
 */
#include "outside/BubbleManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "protocol/outside/Stations.h"

ENGINE_COMPONENT(BubbleManager);
ENGINE_COMPONENT(BubbleObjectPool);
ENGINE_COMPONENT(SplashObjectPool);

using engine::SceneObject;

static constexpr float SecondsOfSplash = 2;

void BubbleManager::Fields(engine::FieldList& f) {
    f("_bubbleObjectPool", _bubbleObjectPool)("_splashObjectPool", _splashObjectPool);
    f("_spot", _spot)("_bubbleTutorialController", _bubbleTutorialController);
}

void BubbleManager::OnCreated() {
    // The spot's id is its index in the list, and Find relies on that. Ending at the first gap
    // keeps the two equal.
    for (int i = 0;; ++i) {
        SceneObject* place = Part("Bubbles", "Bubble", i);
        SceneObject* bank = Part("Bubbles", "Bubble", i, "_bank");
        if (!place || !bank) break;
        auto* spot = engine::Clone(*_spot, place).GetComponent<BubbleController>();
        spot->SetSpot(i, *bank);
        _listBubbleController.push_back(spot);
    }
    Qelm_Multiuser::Instance().Suscribe(
        this, {IncomingBubbleComponentCollection::Id, IncomingShowBubble::Id});
}

// --- The server ---

void BubbleManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    if (trama.state() != Qelm_TramaResult::OPERATION_SUCCEED) return;
    if (const auto* risen = trama.As<IncomingShowBubble>()) {
        // A bubble that comes while showing is off is dropped, not kept for later.
        if (_canShowIncomingBubble) AddBubble(risen->bubbleId, risen->bubbleIdInstance);
        return;
    }
    const auto* taken = trama.As<IncomingBubbleComponentCollection>();
    BubbleController* spot = taken ? GetBubbleControllerFromId(taken->idBubble) : nullptr;
    if (!spot) return;
    AddSplash(taken->idBubble, taken->idBubbleInstance);
    // Everyone sees the splash, but the sound, the event and the reward are for the player who
    // took the bubble.
    if (!IsPlayer(taken->idUser)) return;
    AudioManager::Instance().Play(AUDIO_CLIPS::WATER_SPLASH);
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_bubble_component_collection",
                                                  {{"idBubble", taken->idBubble}});
    FlyIntoBag(*spot, taken->listStructItemData);
}

void BubbleManager::FlyIntoBag(const BubbleController& spot,
                               const std::vector<StructItemData>& rewards) {
    StartComponentsAnimation(
        nullptr, spot.object().position(), rewards, 300,
        {.timeUnicAnimation = 1.3f, .scaleInit = 1, .scaleEnd = 0.6f, .finalFade = 0.7f});
}

// --- Spots ---

BubbleController* BubbleManager::Find(int idBubble, std::string_view operation) const {
    // Ids come from messages, so they are checked before they become an index; -1 would turn into
    // a huge number in the cast.
    if (idBubble >= 0 && idBubble < static_cast<int>(_listBubbleController.size()))
        return _listBubbleController[static_cast<std::size_t>(idBubble)];
    Qelm_DebugConsole::ErrorLog("BubbleManager:" + std::string(operation),
                                "Invalid idBubble:" + std::to_string(idBubble));
    return nullptr;
}

BubbleController* BubbleManager::GetBubbleControllerFromId(int idBubble) const {
    return Find(idBubble, "GetBubbleControllerFromId");
}

void BubbleManager::SetShowBubble(bool show) {
    // Bubbles that are already up stay visible and only stop reacting to taps.
    _canShowIncomingBubble = show;
    for (const auto& spot : _listBubbleController) {
        if (spot) spot->canTap = show;
    }
}

void BubbleManager::AddBubble(int idBubble, int idInstance) {
    BubbleController* spot = Find(idBubble, "AddBubble");
    if (!spot) return;
    // SetBubble overwrites the spot's reference, so an old bubble must go back to the pool first
    // or it would never be reused.
    Remove(*spot);
    spot->SetBubble(_bubbleObjectPool->Get(), idInstance);
}

void BubbleManager::RemoveBubble(int idBubble) {
    if (BubbleController* spot = Find(idBubble, "RemoveBubble")) Remove(*spot);
}

void BubbleManager::Remove(BubbleController& spot) {
    if (SceneObject* bubble = spot.bubble()) _bubbleObjectPool->ReturnToPool(*bubble);
    spot.Clear();
}

void BubbleManager::AddSplash(int idBubble, int idInstance) {
    BubbleController* spot = Find(idBubble, "AddSplash");
    if (!spot) return;
    // Compared before Remove, which resets the id to NoInstance. If the spot shows bubble 8 and
    // the message is about 7, there is no splash.
    const bool isTheSame = spot->idInstance() == idInstance;
    Remove(*spot);
    if (isTheSame) Splash(*spot);
}

void BubbleManager::Splash(BubbleController& spot) {
    engine::ParticleSystem& splash = _splashObjectPool->Get();
    spot.SetSplash(splash.object());
    splash.Play();
    // The splash returns by itself after two seconds, whatever the spot shows by then. Remove
    // returns only bubbles, so it doesn't give the splash back a second time. The reference is
    // tested because the splash may be gone when the call comes.
    engine::CallLater(*this, SecondsOfSplash, {this, [this, used = engine::Ref(&splash)] {
                                                   if (used) _splashObjectPool->ReturnToPool(*used);
                                               }});
}

// --- The spot of the tutorials ---

void BubbleManager::AddTutorialBubble() {
    Remove(*_bubbleTutorialController);
    // The server doesn't know this bubble, so it has no instance id.
    _bubbleTutorialController->SetBubble(_bubbleObjectPool->Get(), BubbleController::NoInstance);
}

void BubbleManager::RemoveBubbleTutorial() {
    Remove(*_bubbleTutorialController);
}

// Does at once what ReceiveTrama does after the server's answer, but without comparing ids or
// sending an analytics event.
void BubbleManager::AddTutorialSplash(const std::vector<StructItemData>& rewards) {
    Remove(*_bubbleTutorialController);
    Splash(*_bubbleTutorialController);
    AudioManager::Instance().Play(AUDIO_CLIPS::WATER_SPLASH);
    FlyIntoBag(*_bubbleTutorialController, rewards);
}
