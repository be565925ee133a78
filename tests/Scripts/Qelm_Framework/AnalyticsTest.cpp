/*
 * Feeds events to the analytics manager and compares the text lines that the capturing back ends
 * record. Each test builds its own world before it touches the manager, and its captures must
 * exist before the first event, since they can only record what comes later.
 */
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "engine/core/World.h"
#include "support/AnalyticsCapture.h"
#include "support/LogCapture.h"

#include <gtest/gtest.h>

TEST(Analytics, EveryBackEndGetsEveryEventWithItsOwnParameters) {
    engine::World world;
    AnalyticsCapture first("FIRST"), second("SECOND");
    auto& manager = Qelm_AnalyticsManager::Instance();

    // One list serves two calls. SECOND must get it with mine=1 alone the second time, so the
    // levelName that the first call adds may not stay in it.
    const Qelm_AnalyticsParameters mine{{"mine", 1}};
    manager.EventLevelStart("room", mine);
    manager.CustomEventByAnalyticId("SECOND", "custom_only", mine);
    // Nobody has this id. The exact comparisons below would show the event if it went to either
    // back end.
    manager.CustomEventByAnalyticId("NOBODY", "custom_none");
    EXPECT_EQ(first.events(), std::vector<std::string>{"custom_level_start mine=1 levelName=room"});
    EXPECT_EQ(second.events(), (std::vector<std::string>{"custom_level_start mine=1 levelName=room",
                                                         "custom_only mine=1"}));
}

TEST(Analytics, TheFirstSessionOfADeviceIsToldApart) {
    engine::World world;
    AnalyticsCapture capture;
    Qelm_PersistentDataManager::OpenInMemory();
    Qelm_AnalyticsManager::Instance().EventSessionStart();
    // Stops here if an event is lacking, since the next lines index the list.
    ASSERT_EQ(capture.events().size(), 2u);
    EXPECT_TRUE(capture.events()[0].starts_with("custom_session_start sessionNumber=0 operating"));
    EXPECT_EQ(capture.events()[1], "custom_first_session_start");
}

TEST(Analytics, ASecondBackEndOfOneIdIsRefused) {
    engine::World world;
    LogCapture log;
    AnalyticsCapture first("ID");
    struct Second : Qelm_AbstractAnalyticsInstace {
        // Both overrides fail the test when called: a refused back end may be neither initialised
        // nor sent events.
        void Initialize(const Qelm_AnalyticsInitParams&) override { ADD_FAILURE(); }
        void AddEventDictionary(const std::vector<std::pair<std::string, std::string>>&) override {}
        std::string GetAnalyticId() const override { return "ID"; }
        void SetUserId(Text) override {}
        void CustomEvent(Text, Parameters) override { ADD_FAILURE(); }
    };
    Qelm_AnalyticsManager::Instance().AddInstance(std::make_unique<Second>(), {});
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_x");
    EXPECT_EQ(first.events().size(), 1u);
    EXPECT_TRUE(log.Has("Analytic already added:ID"));
}
