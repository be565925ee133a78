/*
 * Defines what an analytics back-end has to implement: set-up, callbacks, a ready query, free-form
 * events and fixed events for adverts, levels, items and the tutorial. It holds no state, and its
 * methods are pure virtual, so adding one obliges each concrete back-end to implement it. Ids and
 * names come as references, so a back-end that sends later must copy them.
 */
#pragma once

#include "engine/core/Callback.h"

#include <string>
#include <utility>
#include <variant>
#include <vector>

// The parameters of an event, in order.
using Qelm_AnalyticsParameters =
    std::vector<std::pair<std::string, std::variant<std::string, int, float>>>;

// Has no fields, so Initialize receives no settings through it; fields can be added without
// changing the signature.
struct Qelm_AnalyticsInitParams {};
struct Qelm_AnalyticsCallbackParams {};

using CallBackFunctionAnalytic =
    engine::Callback<void(const std::string& eventValue, const std::string& idAnalytic,
                          const Qelm_AnalyticsCallbackParams& parameter)>;

// An analytics back-end. Each call passes a copy of the parameters, to which the back-end may add.
class IAnalytics {
public:
    using Parameters = Qelm_AnalyticsParameters;
    using Text = const std::string&;

    // Virtual, so that a back-end can be deleted through a pointer to this interface.
    virtual ~IAnalytics() = default;

    virtual void Initialize(const Qelm_AnalyticsInitParams& parameters) = 0;
    virtual void
    AddEventDictionary(const std::vector<std::pair<std::string, std::string>>& events) = 0;
    virtual std::string GetAnalyticId() const = 0;
    virtual void SetUserId(Text userId) = 0;
    virtual void AddCallBack(CallBackFunctionAnalytic callback) = 0;
    virtual void DeleteCallBack(const CallBackFunctionAnalytic& callback) = 0;
    virtual void EventSessionStart() = 0;
    virtual bool IsReady() const = 0;
    // A back-end must handle three value types: 3 arrives as an int, 3.0f as a float, and text as
    // a std::string. The list does not prevent the same name from appearing twice.
    virtual void CustomEvent(Text eventName, Parameters parameters) = 0;

    virtual void EventRewardedVideoClicked(Text adNetworkId, Text placement, Parameters p) = 0;
    virtual void EventRewardedVideoStart(Text adNetworkId, Text placement, Parameters p) = 0;
    virtual void EventRewardedVideoSucceed(Text adNetworkId, Text placement, Parameters p) = 0;
    virtual void EventRewardedVideoShow(Text adNetworkId, Text placement, Parameters p) = 0;
    virtual void EventInterstitialClicked(Text adNetworkId, Text placement, Parameters p) = 0;
    virtual void EventInterstitialSucceed(Text adNetworkId, Text placement, Parameters p) = 0;
    virtual void EventInterstitialShow(Text adNetworkId, Text placement, Parameters p) = 0;
    virtual void EventLevelStart(Text levelName, Parameters p) = 0;
    virtual void EventLevelEnd(Text levelName, Parameters p) = 0;
    // The price is a float, so 4.99 is held as roughly 4.9899998; round it before printing or
    // comparing.
    virtual void EventPurchaseItem(Text idItem, Text itemName, Text itemType, float price,
                                   Parameters p) = 0;
    virtual void EventBuyItem(Text idItem, Text itemName, Text itemType, float price,
                              int currencyType, Parameters p) = 0;
    virtual void EventCraftItem(Text idItem, Text itemName, Text itemType, Parameters p) = 0;
    virtual void EventTutorialBegin(Parameters p) = 0;
    virtual void EventTutorialStep(Text step, Text subStep, Parameters p) = 0;
    virtual void EventTutorialComplete(Parameters p) = 0;
};
