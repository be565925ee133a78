#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractAnalyticsInstace.h"
#include "engine/core/Routine.h"

// The cloud's analytics service, "FIREBASE". It accepts only text values, and has its own names for
// the events of levels, tutorials and spent coins.
class AnalyticsFirebaseManager : public Qelm_AbstractAnalyticsInstace {
public:
    void Initialize(const Qelm_AnalyticsInitParams& parameters) override;
    void AddEventDictionary(const std::vector<std::pair<std::string, std::string>>&) override {}
    std::string GetAnalyticId() const override { return "FIREBASE"; }
    void SetUserId(Text userId) override;
    void CustomEvent(Text eventName, Parameters parameters) override;

    void EventLevelStart(Text levelName, Parameters p) override;
    void EventLevelEnd(Text levelName, Parameters p) override;
    void EventBuyItem(Text idItem, Text itemName, Text itemType, float price, int currencyType,
                      Parameters p) override;
    void EventTutorialBegin(Parameters p) override;
    void EventTutorialComplete(Parameters p) override;

private:
    engine::Routine WaitForCloud();
};
