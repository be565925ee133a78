/*
 * Supplies the analytics service in use, and a local one when none has been installed. The local
 * one turns records and advert impressions into lines of the EventFile, and answers the calls that
 * have a completion without doing any work.
 */
#include "services/analytics/ProductAnalytics.h"

#include "engine/core/World.h"
#include "services/analytics/EventFile.h"

namespace services {

namespace {

class LocalProductAnalytics : public ProductAnalytics {
    static void Later(Completion<Done> done) {
        // Posted, not called directly, so that the caller's own code has finished before the
        // answer arrives.
        engine::World::Current().Post([done = std::move(done)] { done({}); });
    }

    void Start(Completion<Done> done) override { Later(std::move(done)); }
    void CheckForRequiredConsents(Completion<Done> done) override { Later(std::move(done)); }
    void Record(const std::string& event, const EventParameters& parameters) override {
        EventFile::Write("OSTRAND", event, parameters);
    }
    void RecordAdImpression(const AdImpression& ad) override {
        // EventParameters can hold text, int and float but no bool, so completion is written as 1
        // or 0.
        EventFile::Write("OSTRAND", "adImpression",
                         {{"provider", engine::EnumName(ad.provider)},
                          {"placementId", ad.placementId},
                          {"placementName", ad.placementName},
                          {"completed", ad.isCompleted ? 1 : 0}});
    }
    // Nothing waits here: EventFile flushes after each line.
    void Flush() override {}
};

std::unique_ptr<ProductAnalytics>& InstalledAnalytics() {
    static std::unique_ptr<ProductAnalytics> service;
    return service;
}

} // namespace

ProductAnalytics& ProductAnalytics::Get() {
    if (!InstalledAnalytics()) InstalledAnalytics() = std::make_unique<LocalProductAnalytics>();
    return *InstalledAnalytics();
}

void ProductAnalytics::Install(std::unique_ptr<ProductAnalytics> service) {
    InstalledAnalytics() = std::move(service);
}

} // namespace services
