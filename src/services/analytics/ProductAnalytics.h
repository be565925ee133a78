#pragma once

#include "engine/core/Enum.h"
#include "services/analytics/EventParameters.h"
#include "services/cloud/Result.h"

#include <memory>
#include <string>

namespace services {

// The network that showed an advert.
NAMED_ENUM(AdProvider, ADMOB, IRONSOURCE, ENGINE_ADS);

// The service that records how the product is used. Numbers are sent as numbers, not as text.
class ProductAnalytics {
public:
    struct AdImpression {
        AdProvider provider;
        std::string placementId, placementName;
        bool isCompleted;
    };

    virtual ~ProductAnalytics() = default;

    // The service in use. A computer has none: its events go to the EventFile.
    static ProductAnalytics& Get();
    static void Install(std::unique_ptr<ProductAnalytics> service); // null: the EventFile again

    virtual void Start(Completion<Done> done) = 0;
    virtual void CheckForRequiredConsents(Completion<Done> done) = 0;
    virtual void Record(const std::string& event, const EventParameters& parameters) = 0;
    virtual void RecordAdImpression(const AdImpression& impression) = 0;
    virtual void Flush() = 0; // sends at once what has been recorded
};

} // namespace services
