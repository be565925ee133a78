/*
 * Declares the single point through which the game reaches its analytics back-ends. The public
 * methods mirror those of IAnalytics, but take parameter lists by reference and default them to
 * empty. Behind them stand two routes, a template that calls one interface method on each back-end
 * and a lookup by id for calls meant for one.
 */
#pragma once

#include "Scripts/Qelm_Framework/IAnalytics.h"
#include "Scripts/Qelm_Framework/Qelm_Singleton.h"

#include <memory>
#include <string_view>

// The game reports its milestones here: every event goes to every registered back-end, in the order
// of registration, each with its own copy of the parameters. The game isn't told of failures.
//
//     Qelm_AnalyticsManager::Instance().CustomEvent("custom_task_complete");
class Qelm_AnalyticsManager : public Qelm_Singleton<Qelm_AnalyticsManager> {
public:
    using Parameters = Qelm_AnalyticsParameters;
    using Text = const std::string&;

    // Starts the back-end. A second one of the same id is refused.
    void AddInstance(std::unique_ptr<IAnalytics> instance,
                     const Qelm_AnalyticsInitParams& parameters);

    void CustomEvent(Text eventName, const Parameters& parameters = {});
    // Goes to the back-ends that are registered at the time of the call.
    void SetUserId(Text userId);

    // For one back-end. Does nothing if the id is unknown.
    void CustomEventByAnalyticId(std::string_view analyticId, Text eventName,
                                 const Parameters& parameters = {});
    void AddCallBack(CallBackFunctionAnalytic callback, std::string_view analyticId);
    void DeleteCallBack(const CallBackFunctionAnalytic& callback, std::string_view analyticId);
    void AddEventDictionary(std::string_view analyticId,
                            const std::vector<std::pair<std::string, std::string>>& events);

    void EventSessionStart();
    void EventRewardedVideoClicked(Text adNetworkId, Text placement, const Parameters& p = {});
    void EventRewardedVideoStart(Text adNetworkId, Text placement, const Parameters& p = {});
    void EventRewardedVideoSucceed(Text adNetworkId, Text placement, const Parameters& p = {});
    void EventRewardedVideoShow(Text adNetworkId, Text placement, const Parameters& p = {});
    void EventInterstitialClicked(Text adNetworkId, Text placement, const Parameters& p = {});
    void EventInterstitialSucceed(Text adNetworkId, Text placement, const Parameters& p = {});
    void EventInterstitialShow(Text adNetworkId, Text placement, const Parameters& p = {});
    void EventLevelStart(Text levelName, const Parameters& p = {});
    void EventLevelEnd(Text levelName, const Parameters& p = {});
    void EventPurchaseItem(Text idItem, Text itemName, Text itemType, float price,
                           const Parameters& p = {});
    void EventBuyItem(Text idItem, Text itemName, Text itemType, float price, int currencyType,
                      const Parameters& p = {});
    void EventCraftItem(Text idItem, Text itemName, Text itemType, const Parameters& p = {});
    void EventTutorialBegin(const Parameters& p = {});
    void EventTutorialStep(Text step, Text subStep, const Parameters& p = {});
    void EventTutorialComplete(const Parameters& p = {});

private:
    // Null when no back-end has this id. The manager keeps ownership of the result.
    IAnalytics* Find(std::string_view analyticId) const;

    // The two packs are deduced apart, since they differ: for EventLevelStart the method's own
    // types include a reference to a string, while the arguments give a plain string. A single
    // pack would get conflicting types and not compile. The arguments stay const and are never
    // moved, so the first back-end can't empty a list that the second still needs.
    template<class... Called, class... Args>
    void ToAll(void (IAnalytics::*event)(Called...), const Args&... args) {
        // A back-end must not add another one during an event: growth of the vector would
        // invalidate this loop.
        for (const auto& instance : _analyticsInstances) {
            (instance.get()->*event)(args...);
        }
    }

    // In order of registration, which is also the order of delivery.
    std::vector<std::unique_ptr<IAnalytics>> _analyticsInstances;
};
