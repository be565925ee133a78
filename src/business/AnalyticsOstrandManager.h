#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractAnalyticsInstace.h"
#include "services/cloud/Result.h"

// The product's analytics, "OSTRAND". Numbers are sent as numbers, and a video that was watched to
// its end is reported as an advert's impression.
class AnalyticsOstrandManager : public Qelm_AbstractAnalyticsInstace, public engine::Trackable {
public:
    void Initialize(const Qelm_AnalyticsInitParams& parameters) override;
    void AddEventDictionary(const std::vector<std::pair<std::string, std::string>>&) override {}
    std::string GetAnalyticId() const override { return "OSTRAND"; }
    void SetUserId(Text) override {}
    void CustomEvent(Text eventName, Parameters parameters) override;

    void EventRewardedVideoSucceed(Text adNetworkId, Text placement, Parameters p) override;

private:
    void Started(const services::Result<services::Done>& result);
    void ConsentsChecked(const services::Result<services::Done>& result);
};
