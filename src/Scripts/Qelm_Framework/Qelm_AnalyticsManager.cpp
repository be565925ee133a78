/*
 * Deals the game's analytics calls out to the registered back-ends. Events and the user id go to
 * all of them through ToAll, while custom events by id, callbacks and event dictionaries go to the
 * single back-end that Find returns. Nothing is queued or remembered, so back-ends have to be
 * added before the calls that they should receive.
 */
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"

ENGINE_COMPONENT(Qelm_AnalyticsManager);

using Manager = Qelm_AnalyticsManager;

// Takes ownership. The id is checked before the instance is stored, so a refused one is destroyed
// on return and never initialized.
void Manager::AddInstance(std::unique_ptr<IAnalytics> instance,
                          const Qelm_AnalyticsInitParams& parameters) {
    const std::string id = instance->GetAnalyticId();
    if (Find(id))
        return Qelm_DebugConsole::ErrorLog("Qelm_AnalyticsManager:AddInstance",
                                           "Analytic already added:" + id);
    _analyticsInstances.push_back(std::move(instance));
    // Starts after it has been stored, so an event reported during Initialize reaches this
    // back-end too.
    _analyticsInstances.back()->Initialize(parameters);
}

// Needs an exact match; an empty id has no special meaning here and doesn't stand for the last
// back-end.
IAnalytics* Manager::Find(std::string_view analyticId) const {
    for (const auto& instance : _analyticsInstances) {
        if (instance->GetAnalyticId() == analyticId) return instance.get();
    }
    return nullptr;
}

void Manager::CustomEvent(Text eventName, const Parameters& parameters) {
    ToAll(&IAnalytics::CustomEvent, eventName, parameters);
}

// The id isn't kept: a back-end that is added later doesn't learn it, and the caller has to set it
// again.
void Manager::SetUserId(Text userId) {
    ToAll(&IAnalytics::SetUserId, userId);
}

// Bypasses ToAll, so the other back-ends see nothing of this event.
void Manager::CustomEventByAnalyticId(std::string_view analyticId, Text eventName,
                                      const Parameters& parameters) {
    if (IAnalytics* instance = Find(analyticId)) instance->CustomEvent(eventName, parameters);
}

// Register the back-end first: with an unknown id the callback is dropped without a message.
void Manager::AddCallBack(CallBackFunctionAnalytic callback, std::string_view analyticId) {
    if (IAnalytics* instance = Find(analyticId)) instance->AddCallBack(std::move(callback));
}

void Manager::DeleteCallBack(const CallBackFunctionAnalytic& callback,
                             std::string_view analyticId) {
    if (IAnalytics* instance = Find(analyticId)) instance->DeleteCallBack(callback);
}

void Manager::AddEventDictionary(std::string_view analyticId,
                                 const std::vector<std::pair<std::string, std::string>>& events) {
    if (IAnalytics* instance = Find(analyticId)) instance->AddEventDictionary(events);
}

// The back-ends build this event's parameters themselves, so there are none to pass.
void Manager::EventSessionStart() {
    ToAll(&IAnalytics::EventSessionStart);
}

// This and the following events forward their arguments in the order of the interface's method.
// Neighbouring texts have the same type, so the compiler wouldn't notice if two of them changed
// places.
void Manager::EventRewardedVideoClicked(Text adNetworkId, Text placement, const Parameters& p) {
    ToAll(&IAnalytics::EventRewardedVideoClicked, adNetworkId, placement, p);
}

void Manager::EventRewardedVideoStart(Text adNetworkId, Text placement, const Parameters& p) {
    ToAll(&IAnalytics::EventRewardedVideoStart, adNetworkId, placement, p);
}

void Manager::EventRewardedVideoSucceed(Text adNetworkId, Text placement, const Parameters& p) {
    ToAll(&IAnalytics::EventRewardedVideoSucceed, adNetworkId, placement, p);
}

void Manager::EventRewardedVideoShow(Text adNetworkId, Text placement, const Parameters& p) {
    ToAll(&IAnalytics::EventRewardedVideoShow, adNetworkId, placement, p);
}

void Manager::EventInterstitialClicked(Text adNetworkId, Text placement, const Parameters& p) {
    ToAll(&IAnalytics::EventInterstitialClicked, adNetworkId, placement, p);
}

void Manager::EventInterstitialSucceed(Text adNetworkId, Text placement, const Parameters& p) {
    ToAll(&IAnalytics::EventInterstitialSucceed, adNetworkId, placement, p);
}

void Manager::EventInterstitialShow(Text adNetworkId, Text placement, const Parameters& p) {
    ToAll(&IAnalytics::EventInterstitialShow, adNetworkId, placement, p);
}

void Manager::EventLevelStart(Text levelName, const Parameters& p) {
    ToAll(&IAnalytics::EventLevelStart, levelName, p);
}

void Manager::EventLevelEnd(Text levelName, const Parameters& p) {
    ToAll(&IAnalytics::EventLevelEnd, levelName, p);
}

// The price travels as its own argument and is not yet part of the list; a back-end built on the
// common base appends it there.
void Manager::EventPurchaseItem(Text idItem, Text itemName, Text itemType, float price,
                                const Parameters& p) {
    ToAll(&IAnalytics::EventPurchaseItem, idItem, itemName, itemType, price, p);
}

void Manager::EventBuyItem(Text idItem, Text itemName, Text itemType, float price, int currencyType,
                           const Parameters& p) {
    ToAll(&IAnalytics::EventBuyItem, idItem, itemName, itemType, price, currencyType, p);
}

void Manager::EventCraftItem(Text idItem, Text itemName, Text itemType, const Parameters& p) {
    ToAll(&IAnalytics::EventCraftItem, idItem, itemName, itemType, p);
}

void Manager::EventTutorialBegin(const Parameters& p) {
    ToAll(&IAnalytics::EventTutorialBegin, p);
}

void Manager::EventTutorialStep(Text step, Text subStep, const Parameters& p) {
    ToAll(&IAnalytics::EventTutorialStep, step, subStep, p);
}

void Manager::EventTutorialComplete(const Parameters& p) {
    ToAll(&IAnalytics::EventTutorialComplete, p);
}
