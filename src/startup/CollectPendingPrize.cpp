/*
 * Asks the server for the player's pending prizes and shows them in the reward panel. Creating the
 * object is enough to start: the constructor subscribes, opens the loader and sends the request.
 * ReceiveTrama then opens the panel or logs the failure, and closes the loader in both cases.
 */
#include "startup/CollectPendingPrize.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/UI_LoaderScreen.h"
#include "engine/core/Log.h"
#include "progression/UI_RewardPanelAuraManager.h"
#include "protocol/user/Prizes.h"
#include "startup/ScreenTools.h"

CollectPendingPrize::CollectPendingPrize() {
    // Must come before Send, or an immediate answer would find no listener.
    Qelm_Multiuser::Instance().Suscribe(this, OutputCollectPendingPrize::Id);
    // Opens the loader before the request, since the built-in server answers at once.
    if (auto* loader = UI_LoaderScreen::Instance()) loader->OpenBlack(false);
    Qelm_Multiuser::Instance().Send(OutputCollectPendingPrize());
}

void CollectPendingPrize::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    engine::Log("<<<<< " + std::string(trama.TramaID()) + ":" + std::to_string(trama.state()));
    const auto* prizes = trama.As<IncomingCollectPendingPrize>();
    if (prizes && prizes->state() == Qelm_TramaResult::OPERATION_SUCCEED) {
        // Stops listening, since the next sign-in creates its own collector.
        Qelm_Multiuser::Instance().Unsuscribe(this, trama.TramaID());
        UI_RewardPanelAuraManager::OpenFromPrizeBundleData(
            prizes->listPrizeBundleData, Text("generic.label.cool"), {.showClaimButton = true});
    } else {
        Qelm_DebugConsole::ErrorLog("CollectPendingPrize:ReceiveTrama", "Problem pending prize");
    }
    auto* loader = UI_LoaderScreen::Instance();
    // Clears the flag while reading it, even without a loader, so a second answer can't close a
    // loader that other code has opened since.
    if (std::exchange(_isWaiting, false) && loader) loader->Close();
}
