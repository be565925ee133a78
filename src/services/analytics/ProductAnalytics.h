#pragma once

#include "engine/core/Enum.h"
#include "services/analytics/EventParameters.h"
#include "services/cloud/Result.h"

#include <memory>
#include <string>

namespace services {

// Who showed an advert.
NAMED_ENUM(AdProvider, ADMOB, IRONSOURCE, ENGINE_ADS);

// The service that tells how the product is used. Numbers stay numbers.
class ProductAnalytics {
public:
    struct AdImpression {
        AdProvider provider;
        std::string placementId, placementName;
        bool isCompleted;
    };

    virtual ~ProductAnalytics() = default;

    // The one in use; a computer has none, so its events go to the EventFile.
    static ProductAnalytics& Get();
    static void Install(std::unique_ptr<ProductAnalytics> service); // null: the computer's again

    virtual void Start(Completion<Done> done) = 0;
    virtual void CheckForRequiredConsents(Completion<Done> done) = 0;
    virtual void Record(const std::string& event, const EventParameters& parameters) = 0;
    virtual void RecordAdImpression(const AdImpression& impression) = 0;
    virtual void Flush() = 0; // sends at once what has been recorded
};

} // namespace services
