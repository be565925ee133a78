/*
 * Sends events to the product analytics after a start in two steps: Start answers to Started,
 * which asks for the required consents, and ConsentsChecked then sets _ready. If either step
 * fails, events are dropped for the rest of the run, since nothing here tries again.
 */
#include "business/AnalyticsOstrandManager.h"

#include "business/Trace.h"
#include "services/analytics/ProductAnalytics.h"

using services::AdProvider;
using services::Done;
using services::ProductAnalytics;
using services::Result;

void AnalyticsOstrandManager::Initialize(const Qelm_AnalyticsInitParams&) {
    ProductAnalytics::Get().Start({this, &AnalyticsOstrandManager::Started});
}

void AnalyticsOstrandManager::Started(const Result<Done>& result) {
    if (!result.isOk()) return;
    ProductAnalytics::Get().CheckForRequiredConsents(
        {this, &AnalyticsOstrandManager::ConsentsChecked});
}

void AnalyticsOstrandManager::ConsentsChecked(const Result<Done>& result) {
    _ready = result.isOk();
}

void AnalyticsOstrandManager::CustomEvent(Text eventName, Parameters parameters) {
    if (!_ready) return;
    Trace(LOG_TYPE::ANALYTICS, "AnalyticsOstrandManager:SendEvent: eventName:" + eventName);
    ProductAnalytics::Get().Record(eventName, parameters);
    ProductAnalytics::Get().Flush();
}

void AnalyticsOstrandManager::EventRewardedVideoSucceed(Text adNetworkId, Text placement,
                                                        Parameters) {
    if (!_ready) return;
    // An id other than the two named here counts as IRONSOURCE, even an empty one, so a further
    // network needs a case of its own.
    const AdProvider provider = adNetworkId == "ADMOB"         ? AdProvider::ADMOB
                                : adNetworkId == "OSTRAND_ADS" ? AdProvider::ENGINE_ADS
                                                               : AdProvider::IRONSOURCE;
    ProductAnalytics::Get().RecordAdImpression({provider, placement, placement, true});
}
