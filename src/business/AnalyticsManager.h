#pragma once

#include "Scripts/Qelm_Framework/IAnalytics.h"
#include "Scripts/Qelm_Framework/Qelm_Singleton.h"

// Connects the game's events with the three services that take them, and reports the run's start
// as soon as the cloud is ready. Each service drops what comes before it has started.
class AnalyticsManager : public Qelm_Singleton<AnalyticsManager> {
public:
    void Initialize() override;

private:
    engine::Routine SendSessionStart();
    void CallBackAnalytic(const std::string& eventValue, const std::string& idAnalytic,
                          const Qelm_AnalyticsCallbackParams& parameter);
};
