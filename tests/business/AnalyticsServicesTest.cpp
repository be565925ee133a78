/*
 * Compares what two analytics services receive for the same events: the cloud's, which the
 * start-up fixture provides, and a product analytics service that keeps its events in a list. The
 * second one is installed before the launch and removed with the fixture. Events of the launch
 * reach the cloud only after a step of the world, so the tests step before they look at them.
 */
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "services/analytics/ProductAnalytics.h"
#include "startup/Fixture.h"

#include <gmock/gmock.h>

namespace {

// Keeps what it is given, in order. `last` holds the parameters of the latest Record alone, and an
// advert impression leaves it untouched.
struct Products : services::ProductAnalytics {
    std::vector<std::string> events;
    services::EventParameters last;

    static void Later(const services::Completion<services::Done>& done) {
        // [=] copies the completion, since `done` is only a reference and the call happens after
        // Later has returned.
        engine::World::Current().Post([=] { done({}); });
    }
    void Start(services::Completion<services::Done> done) override { Later(done); }
    void CheckForRequiredConsents(services::Completion<services::Done> done) override {
        Later(done);
    }
    void Record(const std::string& event, const services::EventParameters& parameters) override {
        events.push_back(event);
        last = parameters;
    }
    void RecordAdImpression(const AdImpression& ad) override {
        events.push_back(engine::EnumName(ad.provider) + " " + ad.placementId);
    }
    void Flush() override {}
};

class AnalyticsServices : public StartUpTest {
protected:
    AnalyticsServices() {
        auto made = std::make_unique<Products>();
        products = made.get();
        services::ProductAnalytics::Install(std::move(made));
    }
    ~AnalyticsServices() override { services::ProductAnalytics::Install(nullptr); }

    std::vector<std::string> CloudEvents() const {
        std::vector<std::string> names;
        for (const auto& [name, parameters] : cloud->loggedEvents()) {
            names.push_back(name);
        }
        return names;
    }

    Products* products;
};

} // namespace

TEST_F(AnalyticsServices, TheFirstLaunchReportsItsSessionToTheCloudToo) {
    Launch();
    EXPECT_THAT(CloudEvents(), testing::IsEmpty()); // events before the cloud is ready are lost
    Step(1);
    const auto events = CloudEvents();
    ASSERT_GE(events.size(), 2u);
    EXPECT_EQ(events[0], "custom_session_start");
    EXPECT_EQ(events[1], "custom_first_session_start");
    EXPECT_THAT(products->events, testing::Contains("custom_session_start"));
}

TEST_F(AnalyticsServices, EachTakesAPurchaseInItsOwnForm) {
    Launch();
    Step(1);
    // The launch has logged events of its own, so the new ones are counted from here. The purchase
    // adds two and the video a third.
    const std::size_t before = cloud->loggedEvents().size();
    Qelm_AnalyticsManager::Instance().EventBuyItem("12", "Chair_a", "OBJECT", 65, 0);
    Qelm_AnalyticsManager::Instance().EventRewardedVideoSucceed("ADMOB", "ENERGY_PANEL");

    const services::Analytics::Parameters texts{{"idItem", "12"},
                                                {"itemName", "Chair_a"},
                                                {"itemType", "OBJECT"},
                                                {"price", "65"},
                                                {"currencyType", "0"}};
    const auto& events = cloud->loggedEvents();
    ASSERT_EQ(events.size(), before + 3);
    EXPECT_EQ(events[before], std::pair(std::string("custom_item_buy"), texts));
    EXPECT_EQ(events[before + 1], std::pair(std::string("spend_virtual_currency"), texts));

    // Here the purchase is one event and the video is an impression, so the purchase stands second
    // from the end.
    ASSERT_GE(products->events.size(), 2u);
    EXPECT_EQ(*std::prev(products->events.end(), 2), "custom_item_buy");
    EXPECT_EQ(products->events.back(), "ADMOB ENERGY_PANEL");
    // These are still the purchase's parameters. The price is the number 65.0f, while the cloud
    // got the text "65".
    EXPECT_EQ(products->last[3],
              (std::pair<std::string, std::variant<std::string, int, float>>("price", 65.0f)));
}
