/*
 * Turns each standard event into a named custom event with a flat list of parameters. The event
 * methods take the caller's list by value, append their own entries through the helpers and hand
 * the result to CustomEvent, which does the sending. Callbacks are merely kept in a shared event
 * here.
 */
#include "Scripts/Qelm_Framework/Qelm_AbstractAnalyticsInstace.h"

#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "services/device/OperatingSystem.h"

namespace {
using Parameters = Qelm_AnalyticsParameters;

// Appends after the caller's entries and doesn't look for equal names, so a caller's own "price"
// would stand in the list beside the one added here. The list is taken by value: callers move
// theirs in, and the result goes back without touching anyone else's.
Parameters With(Parameters parameters, const Parameters& added) {
    parameters.insert(parameters.end(), added.begin(), added.end());
    return parameters;
}

Parameters WithAd(Parameters parameters, const std::string& adNetworkId,
                  const std::string& placement) {
    return With(std::move(parameters), {{"adNetworkId", adNetworkId}, {"placement", placement}});
}

// The three entries that the purchase, buy and craft events share. Purchase and buy wrap this in a
// further With for their prices.
Parameters WithItem(Parameters parameters, const std::string& idItem, const std::string& itemName,
                    const std::string& itemType) {
    return With(std::move(parameters),
                {{"idItem", idItem}, {"itemName", itemName}, {"itemType", itemType}});
}
} // namespace

using Base = Qelm_AbstractAnalyticsInstace;

void Base::AddCallBack(CallBackFunctionAnalytic callback) {
    OnCallBackFunction += std::move(callback);
}

void Base::DeleteCallBack(const CallBackFunctionAnalytic& callback) {
    OnCallBackFunction -= callback;
}

// Sessions count from 0 here: number 0 sends two events, the general one first, and later numbers
// send the general one alone.
void Base::EventSessionStart() {
    const int session = Qelm_PersistentDataManager::GetSessionNumber();
    CustomEvent("custom_session_start",
                {{"sessionNumber", session}, {"operatingSystem", services::OperatingSystem()}});
    if (session == 0) CustomEvent("custom_first_session_start", {});
}

void Base::EventRewardedVideoClicked(Text adNetworkId, Text placement, Parameters p) {
    CustomEvent("custom_rewardedVideo_clicked", WithAd(std::move(p), adNetworkId, placement));
}

void Base::EventRewardedVideoStart(Text adNetworkId, Text placement, Parameters p) {
    CustomEvent("custom_rewardedVideo_start", WithAd(std::move(p), adNetworkId, placement));
}

void Base::EventRewardedVideoSucceed(Text adNetworkId, Text placement, Parameters p) {
    CustomEvent("custom_rewardedVideo_succeed", WithAd(std::move(p), adNetworkId, placement));
}

void Base::EventRewardedVideoShow(Text adNetworkId, Text placement, Parameters p) {
    CustomEvent("custom_rewardedVideo_show", WithAd(std::move(p), adNetworkId, placement));
}

void Base::EventInterstitialClicked(Text adNetworkId, Text placement, Parameters p) {
    CustomEvent("custom_interstitial_clicked", WithAd(std::move(p), adNetworkId, placement));
}

void Base::EventInterstitialSucceed(Text adNetworkId, Text placement, Parameters p) {
    CustomEvent("custom_interstitial_succeed", WithAd(std::move(p), adNetworkId, placement));
}

void Base::EventInterstitialShow(Text adNetworkId, Text placement, Parameters p) {
    CustomEvent("custom_interstitial_show", WithAd(std::move(p), adNetworkId, placement));
}

void Base::EventLevelStart(Text levelName, Parameters p) {
    CustomEvent("custom_level_start", With(std::move(p), {{"levelName", levelName}}));
}

void Base::EventLevelEnd(Text levelName, Parameters p) {
    CustomEvent("custom_level_end", With(std::move(p), {{"levelName", levelName}}));
}

// The order is the caller's entries, the item's three, then the price: one entry from the caller
// makes a list of five.
void Base::EventPurchaseItem(Text idItem, Text itemName, Text itemType, float price, Parameters p) {
    CustomEvent("custom_item_purchase",
                With(WithItem(std::move(p), idItem, itemName, itemType), {{"price", price}}));
}

// Differs from a purchase in its event name and in the currency type, which goes last and is sent
// as a plain number.
void Base::EventBuyItem(Text idItem, Text itemName, Text itemType, float price, int currencyType,
                        Parameters p) {
    CustomEvent("custom_item_buy", With(WithItem(std::move(p), idItem, itemName, itemType),
                                        {{"price", price}, {"currencyType", currencyType}}));
}

void Base::EventCraftItem(Text idItem, Text itemName, Text itemType, Parameters p) {
    CustomEvent("custom_item_craft", WithItem(std::move(p), idItem, itemName, itemType));
}

void Base::EventTutorialBegin(Parameters p) {
    CustomEvent("custom_tutorial_begin", std::move(p));
}

// Both texts are sent even when empty, so an event without a sub-step still carries the "subStep"
// entry.
void Base::EventTutorialStep(Text step, Text subStep, Parameters p) {
    CustomEvent("custom_tutorial_step", With(std::move(p), {{"step", step}, {"subStep", subStep}}));
}

void Base::EventTutorialComplete(Parameters p) {
    CustomEvent("custom_tutorial_complete", std::move(p));
}
