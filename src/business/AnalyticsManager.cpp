/*
 * Registers the three analytics services with Qelm_AnalyticsManager, traces their callbacks and
 * reports the start of the session. SendSessionStart runs as a routine of its own, because the
 * cloud becomes ready some time after Initialize has returned.
 */
#include "business/AnalyticsManager.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "business/AnalyticsFirebaseManager.h"
#include "business/AnalyticsOstrandManager.h"
#include "business/FacebookManager.h"
#include "business/FirebaseInitialize.h"
#include "business/Trace.h"

ENGINE_COMPONENT(AnalyticsManager);

void AnalyticsManager::Initialize() {
    auto& analytics = Qelm_AnalyticsManager::Instance();
    const Qelm_AnalyticsInitParams parameters;
    analytics.AddInstance(std::make_unique<AnalyticsFirebaseManager>(), parameters);
    analytics.AddInstance(std::make_unique<AnalyticsOstrandManager>(), parameters);
    analytics.AddInstance(std::make_unique<FacebookManager>(), parameters);
    // These must equal what GetAnalyticId of the three services returns; a service that is added
    // above needs its id here too.
    for (const char* id : {"FIREBASE", "OSTRAND", "FACEBOOK"}) {
        analytics.AddCallBack({this, &AnalyticsManager::CallBackAnalytic}, id);
    }
    // Started last: the first service becomes ready in the same frame, and must be ready before
    // this event is sent.
    StartRoutine(SendSessionStart());
}

engine::Routine AnalyticsManager::SendSessionStart() {
    // Waits in the same way as AnalyticsFirebaseManager::WaitForCloud. A shorter wait here could
    // send the event while that service still drops it.
    do {
        co_await engine::EndOfFrame();
    } while (!FirebaseInitialize::IsReady());
    Qelm_AnalyticsManager::Instance().EventSessionStart();
}

void AnalyticsManager::CallBackAnalytic(const std::string& eventValue,
                                        const std::string& idAnalytic,
                                        const Qelm_AnalyticsCallbackParams&) {
    Trace(LOG_TYPE::ANALYTICS, "AnalyticsManager:CallBackAnalytic: eventValue" + eventValue +
                                   " idAnalytic:" + idAnalytic);
}
