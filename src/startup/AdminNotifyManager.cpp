/*
 * Waits for ban and suspension notices and takes the player back to the start scene, in its
 * lost-connection state. Both kinds go through TakeOut and differ only in their error.
 */
#include "startup/AdminNotifyManager.h"

#include "engine/core/World.h"
#include "protocol/user/Reports.h"
#include "startup/NewZaredoZadedManager.h"
#include "startup/UI_LostConnectionScreen.h"

ENGINE_COMPONENT(AdminNotifyManager);

// Sets the error, the report and the flow's state before loading the scene, so that they are there
// when its screens start. They are set through static calls, which need no screen to exist yet.
static void TakeOut(ErrorID error, const Report& report) {
    UI_LostConnectionScreen::SetErrorState(error);
    UI_LostConnectionScreen::SetReportMsg(report.reportMsg);
    UI_LostConnectionScreen::SetReportType(report.reportType);
    UI_LostConnectionScreen::SetReportHours(report.hours);
    NewZaredoZadedManager::SetStateAuthFlow(
        NewZaredoZadedManager::STATE_AUTH_FLOW::CONNECTION_LOST);
    engine::World::Current().LoadScene("ZaredoZaded");
}

void AdminNotifyManager::Initialize() {
    Qelm_Multiuser::Instance().Suscribe(this, {IncomingBanUser::Id, IncomingSuspendUser::Id});
}

void AdminNotifyManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    if (const auto* ban = trama.As<IncomingBanUser>()) {
        TakeOut(ErrorID::BAN_USER, *ban);
    } else if (const auto* suspension = trama.As<IncomingSuspendUser>()) {
        TakeOut(ErrorID::SUSPEND_USER, *suspension);
    }
}
