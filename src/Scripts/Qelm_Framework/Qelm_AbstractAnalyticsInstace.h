/*
 * Gives analytics back-ends a common body, so that a concrete one mainly has to start itself and
 * send custom events. The standard events all run into CustomEvent. The ready flag and the
 * callback event are protected state for the derived class: the base reads the flag and keeps the
 * callbacks, but neither sets the one nor raises the other.
 */
#pragma once

#include "Scripts/Qelm_Framework/IAnalytics.h"

// The base of the back-ends: sends every standard event as a custom one under its usual name.
class Qelm_AbstractAnalyticsInstace : public IAnalytics {
public:
    void AddCallBack(CallBackFunctionAnalytic callback) override;
    void DeleteCallBack(const CallBackFunctionAnalytic& callback) override;
    bool IsReady() const override { return _ready; }

    // Parameters come by value in these methods, so an implementation may extend or move its list
    // freely.
    void EventSessionStart() override;
    void EventRewardedVideoClicked(Text adNetworkId, Text placement, Parameters p) override;
    void EventRewardedVideoStart(Text adNetworkId, Text placement, Parameters p) override;
    void EventRewardedVideoSucceed(Text adNetworkId, Text placement, Parameters p) override;
    void EventRewardedVideoShow(Text adNetworkId, Text placement, Parameters p) override;
    void EventInterstitialClicked(Text adNetworkId, Text placement, Parameters p) override;
    void EventInterstitialSucceed(Text adNetworkId, Text placement, Parameters p) override;
    void EventInterstitialShow(Text adNetworkId, Text placement, Parameters p) override;
    void EventLevelStart(Text levelName, Parameters p) override;
    void EventLevelEnd(Text levelName, Parameters p) override;
    void EventPurchaseItem(Text idItem, Text itemName, Text itemType, float price,
                           Parameters p) override;
    void EventBuyItem(Text idItem, Text itemName, Text itemType, float price, int currencyType,
                      Parameters p) override;
    void EventCraftItem(Text idItem, Text itemName, Text itemType, Parameters p) override;
    void EventTutorialBegin(Parameters p) override;
    void EventTutorialStep(Text step, Text subStep, Parameters p) override;
    void EventTutorialComplete(Parameters p) override;

protected:
    // A derived class raises this with two texts and the callback's parameters.
    engine::Event<const std::string&, const std::string&, const Qelm_AnalyticsCallbackParams&>
        OnCallBackFunction;
    bool _ready = false; // set once the back-end has started; events before that are dropped
};
