/*
 * Declares the analytics service that hands custom events to the Facebook SDK and starts the SDK
 * if it isn't running yet.
 */
#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractAnalyticsInstace.h"
#include "services/cloud/Result.h"

// Sends the game's events to the social network's analytics, "FACEBOOK".
class FacebookManager : public Qelm_AbstractAnalyticsInstace, public engine::Trackable {
public:
    void Initialize(const Qelm_AnalyticsInitParams& parameters) override;
    void AddEventDictionary(const std::vector<std::pair<std::string, std::string>>&) override {}
    std::string GetAnalyticId() const override { return "FACEBOOK"; }
    void SetUserId(Text) override {}
    void CustomEvent(Text eventName, Parameters parameters) override;

private:
    // Called when the SDK has answered; the SDK's own state decides, not `result`.
    void Initialized(const services::Result<services::Done>& result);
};
