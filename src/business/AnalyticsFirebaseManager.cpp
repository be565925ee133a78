/*
 * Passes the game's events to the cloud's analytics. Initialize starts a routine that polls
 * FirebaseInitialize at the end of each frame and then sets _ready; until then SetUserId and
 * CustomEvent drop what they are given. The methods for levels, purchases and tutorials choose the
 * event's name, add their own parameters and end in CustomEvent, which turns the values into text.
 */
#include "business/AnalyticsFirebaseManager.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "business/FirebaseInitialize.h"
#include "business/Trace.h"
#include "services/cloud/Cloud.h"

#include <charconv>

namespace {

// std::visit picks the overload by the type that a parameter holds. Text stays as it is; a number
// gets the shortest form that reads back to the same value, so 0.5f gives "0.5" in every locale.
struct AsText {
    std::string operator()(const std::string& value) const { return value; }
    std::string operator()(auto number) const {
        char text[32];
        return std::string(text, std::to_chars(text, std::end(text), number).ptr);
    }
};

} // namespace

void AnalyticsFirebaseManager::Initialize(const Qelm_AnalyticsInitParams&) {
    Qelm_AnalyticsManager::Instance().StartRoutine(WaitForCloud());
}

engine::Routine AnalyticsFirebaseManager::WaitForCloud() {
    do {
        co_await engine::EndOfFrame();
    } while (!FirebaseInitialize::IsReady());
    Trace(LOG_TYPE::ANALYTICS, "AnalyticsFirebaseManager:Initialized");
    _ready = true;
}

void AnalyticsFirebaseManager::SetUserId(Text userId) {
    if (_ready) services::Cloud::Get().analytics().SetUserId(userId);
}

void AnalyticsFirebaseManager::CustomEvent(Text eventName, Parameters parameters) {
    if (!_ready) return;
    services::Analytics::Parameters texts;
    // `parameters` belongs to this call, so its keys can be moved out.
    for (auto& [key, value] : parameters) {
        texts.emplace_back(std::move(key), std::visit(AsText{}, value));
    }
    services::Cloud::Get().analytics().LogEvent(eventName, texts);
    Trace(LOG_TYPE::ANALYTICS, "AnalyticsFirebaseManager:SendEvent: eventName:" + eventName);
}

void AnalyticsFirebaseManager::EventLevelStart(Text levelName, Parameters p) {
    p.emplace_back("levelName", levelName);
    CustomEvent("level_start", std::move(p));
}

void AnalyticsFirebaseManager::EventLevelEnd(Text levelName, Parameters p) {
    p.emplace_back("levelName", levelName);
    CustomEvent("level_end", std::move(p));
}

void AnalyticsFirebaseManager::EventBuyItem(Text idItem, Text itemName, Text itemType, float price,
                                            int currencyType, Parameters p) {
    p.insert(p.end(), {{"idItem", idItem},
                       {"itemName", itemName},
                       {"itemType", itemType},
                       {"price", price},
                       {"currencyType", currencyType}});
    // One purchase is logged under two names, so the first call takes a copy and only the second
    // may move the parameters away.
    CustomEvent("custom_item_buy", p);
    CustomEvent("spend_virtual_currency", std::move(p));
}

void AnalyticsFirebaseManager::EventTutorialBegin(Parameters p) {
    CustomEvent("tutorial_begin", std::move(p));
}

void AnalyticsFirebaseManager::EventTutorialComplete(Parameters p) {
    CustomEvent("tutorial_complete", std::move(p));
}
