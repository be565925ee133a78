/*
 * Adds a back end to the game's analytics that writes events down as text, so that tests can
 * search them. The manager owns the back end, and this object only keeps a pointer to it for
 * reading.
 */
#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractAnalyticsInstace.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"

#include <string>
#include <vector>

// Keeps what the game reports, as "name key=value ...". Lives in the world that was current when it
// was made.
class AnalyticsCapture {
public:
    explicit AnalyticsCapture(std::string id = "CAPTURE") {
        auto backEnd = std::make_unique<BackEnd>(std::move(id));
        // Taken before the move, which leaves backEnd empty.
        _backEnd = backEnd.get();
        Qelm_AnalyticsManager::Instance().AddInstance(std::move(backEnd), {});
    }

    // Not const, so that a test can also clear what has come so far.
    std::vector<std::string>& events() { return _backEnd->events; }

private:
    struct BackEnd : Qelm_AbstractAnalyticsInstace {
        explicit BackEnd(std::string theId) : id(std::move(theId)) {}

        void Initialize(const Qelm_AnalyticsInitParams&) override { _ready = true; }
        // Events that come this way are dropped and do not show up in events().
        void AddEventDictionary(const std::vector<std::pair<std::string, std::string>>&) override {}
        std::string GetAnalyticId() const override { return id; }
        void SetUserId(Text userId) override { events.push_back("user " + userId); }
        void CustomEvent(Text eventName, Parameters parameters) override {
            std::string text = eventName;
            for (const auto& [key, value] : parameters) {
                // A purchase might read "buy itemName=Chair_j amount=2". Floats get six decimals,
                // so 0.5 becomes "0.500000".
                text += " " + key + "=" + std::visit(AsText{}, value);
            }
            events.push_back(std::move(text));
        }

        struct AsText {
            std::string operator()(const std::string& value) const { return value; }
            std::string operator()(int value) const { return std::to_string(value); }
            std::string operator()(float value) const { return std::to_string(value); }
        };

        std::string id;
        std::vector<std::string> events;
    };

    BackEnd* _backEnd;
};
