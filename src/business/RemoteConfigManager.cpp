/*
 * Fetches configuration values at start-up and hands them out as text or as parsed records.
 * SetRemoteConfigDefaults, DefaultsSet, Fetched and Activated form a chain in which each starts
 * the next request, and Finish marks the start-up step as succeeded, also after a failure on the
 * way. GiveUpLater runs beside this chain and shares _finished with it. IsOff takes the cloud out
 * of both the start-up and the lookups.
 */
#include "business/RemoteConfigManager.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/TextResource.h"
#include "business/EventConnectionState.h"
#include "business/FirebaseInitialize.h"
#include "business/GameSettings.h"
#include "engine/core/Log.h"
#include "services/cloud/Cloud.h"

#include <nlohmann/json.hpp>

// Fields missing in the text keep the initial value of their struct, not the one in the game's
// resource: {"version": 2} as a RateMeConfig leaves zarvelTrackMinLevel at 3. A field of the wrong
// type throws, and Parse then drops the whole record.
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(OfflineMessageData, showOfflineMessage,
                                                messageDescription, buttonText, showButton,
                                                androidUrl, iosUrl)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(
    RateMeConfig, version, zaredoZadedActive, zaredoZadedMinSessionNumber, zaredoZadedMinImpression,
    zaredoZadedLaterDeltaSessionNumber, zaredoZadedLaterMinImpression, zarvelTrackActive,
    zarvelTrackMinSessionNumber, zarvelTrackMinLevel, zarvelTrackLaterMinSessionNumber,
    zarvelTrackLaterDeltaLevel)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(
    AdNetworkRemoteConfig, version, canShowInterstitialsOnPayingUser, minSessionToShowInterstitial,
    canShowInterstitialsEnterRoom, firstIndexToShowInterstitialEnterRoom,
    intervalToShowInterstitialEnterRoom, canShowInterstitialsExitRoom,
    firstIndexToShowInterstitialExitRoom, intervalToShowInterstitialExitRoom)

ENGINE_COMPONENT(RemoteConfigManager);

using services::Cloud;
using services::Done;
using services::Result;

namespace {

constexpr const char* ConfigStep = "ConnectRemoteConfig";

bool IsOff() {
    return GameSettings::Instance().GameSettingsData().useRemoteConfig == BOOLEAN_OPTIONS::NO;
}

void Track(const char* event) {
    Qelm_AnalyticsManager::Instance().CustomEvent(event);
}

// Returns nothing if the text isn't such a record.
template<class Record>
std::optional<Record> Parse(const std::string& text) {
    try {
        const auto json = nlohmann::json::parse(text);
        // Texts such as null or [] are valid JSON but no record, so they give nothing instead of a
        // record full of initial values.
        return json.is_object() ? std::optional(json.get<Record>()) : std::nullopt;
    } catch (const nlohmann::json::exception&) {
        return std::nullopt;
    }
}

template<class Record>
Record Default(const char* resource, const char* complaint) {
    if (auto record = Parse<Record>(TextResource(resource))) return *record;
    // A missing or damaged resource is logged, but the caller still gets a record, made of the
    // struct's initial values.
    engine::LogError(complaint);
    return {};
}

std::string Explain(const Result<Done>& result) {
    return result.isCancelled() ? "cancelled" : result.error.message;
}

} // namespace

// --- Start-up ---

void RemoteConfigManager::OnStarted() {
    // Finish looks the step up by this name, so it has to be registered first, also when remote
    // configuration is off.
    EventConnectionState::PutEventState(ConfigStep, {ConfigStep});
    if (IsOff()) return Finish();
    StartRoutine(SetRemoteConfigDefaults());
}

engine::Routine RemoteConfigManager::SetRemoteConfigDefaults() {
    const GameSettingsSO& settings = GameSettings::Instance().GameSettingsData();
    // Filled before the wait below, so that GetData has something to fall back on while the cloud
    // hasn't started.
    _remoteDefault = {
        {"smartfoxIp", settings.ip},
        {"smartfoxPort", std::to_string(settings.port)},
        {"multiplayerMode", "multiuser"},
        {"offlineMessage_oldVersion", TextResource("RemoteConfig/OfflineMessageOldVersion")},
        {"offlineMessage_newVersion", TextResource("RemoteConfig/OfflineMessageNewVersion")},
        {"rateMeConfig", nlohmann::json(GetDefaultRateMeConfig()).dump()},
        {"adNetworkConfig", nlohmann::json(GetDefaultAdNetworkRemoteConfig()).dump()},
        {"wordFilter", GetDefaultWordFilter()},
    };
    while (!FirebaseInitialize::IsReady()) {
        co_await engine::EndOfFrame();
    }
    // Started before the first request, so that one time limit covers setting the defaults,
    // fetching and activating together. The wait for Firebase above doesn't count.
    StartRoutine(GiveUpLater());
    Track("custom_connect_remote_config_start");
    Cloud::Get().remoteConfiguration().SetDefaults(_remoteDefault,
                                                   {this, &RemoteConfigManager::DefaultsSet});
}

engine::Routine RemoteConfigManager::GiveUpLater() {
    co_await engine::Seconds(FetchTimeOut);
    if (_finished) co_return;
    engine::LogWarning("remote configuration does not answer: going on with the defaults");
    Finish();
}

void RemoteConfigManager::DefaultsSet(const Result<Done>& result) {
    if (!result.isOk()) engine::LogError("SetDefaultsAsync failed: " + Explain(result));
    Track(result.isOk() ? "custom_connect_remote_config_defaults_succeed"
                        : "custom_connect_remote_config_defaults_failed");
    // Goes on even if the defaults couldn't be set: GetData reads _remoteDefault itself when the
    // cloud has no value.
    Cloud::Get().remoteConfiguration().Fetch({this, &RemoteConfigManager::Fetched});
}

void RemoteConfigManager::Fetched(const Result<Done>& result) {
    using Status = services::RemoteConfiguration::FetchStatus;
    // GiveUpLater has already let the start-up go on; activating now would change values that the
    // game may have read.
    if (_finished) return;
    if (!result.isOk()) {
        engine::LogError("FetchAsync failed: " + Explain(result));
        Track("custom_connect_remote_config_failed");
        return Finish();
    }
    auto& configuration = Cloud::Get().remoteConfiguration();
    // An ok result isn't enough: if the status says Failure or Pending, nothing is activated and
    // the start-up goes on without new values.
    if (const Status status = configuration.LastFetchStatus(); status != Status::Success) {
        engine::LogWarning(std::string("LastFetchStatus != Success: ") +
                           (status == Status::Failure ? "Failure" : "Pending"));
        return Finish();
    }
    configuration.Activate({this, &RemoteConfigManager::Activated});
}

void RemoteConfigManager::Activated(const Result<Done>& result) {
    if (!result.isOk()) engine::LogError("ActivateAsync failed: " + Explain(result));
    Track(result.isOk() ? "custom_connect_remote_config_succeed"
                        : "custom_connect_remote_config_activated_failed");
    Finish();
}

void RemoteConfigManager::Finish() {
    _finished = true;
    EventConnectionState::GetEventState(ConfigStep)->SetSucceed();
}

// --- Values ---

std::string RemoteConfigManager::GetDataRemoteConfig(const std::string& key) const {
    // A cloud that never started can't be asked.
    std::string value =
        FirebaseInitialize::IsReady() ? Cloud::Get().remoteConfiguration().GetString(key) : "";
    if (value.empty()) {
        engine::LogWarning("RemoteConfig key '" + key + "' is empty or not found.");
    }
    return value;
}

std::string RemoteConfigManager::GetData(const std::string& key) const {
    // OnStarted doesn't fill _remoteDefault in this case, so the values come straight from the
    // settings. Keys not listed here give an empty string, for example "rateMeConfig", whose
    // record GetRateMeConfig supplies.
    if (IsOff()) {
        const GameSettingsSO& settings = GameSettings::Instance().GameSettingsData();
        if (key == "multiplayerMode") {
            return settings.multiplayerMode == MULTIPLAYER_MODE::LOCAL ? "local" : "multiuser";
        }
        if (key == "smartfoxIp") return settings.ip;
        if (key == "smartfoxPort") return std::to_string(settings.port);
        if (key == "wordFilter") return GetDefaultWordFilter();
        return {};
    }
    std::string value = GetDataRemoteConfig(key);
    // An empty value counts as missing, so the cloud can't blank out a default: with
    // "smartfoxPort" empty there, the port from the settings is returned.
    if (!value.empty()) return value;
    const auto fallback = _remoteDefault.find(key);
    return fallback == _remoteDefault.end() ? std::string() : fallback->second;
}

std::optional<OfflineMessageData> RemoteConfigManager::GetOfflineMessageData() const {
    // Unlike GetData this doesn't read _remoteDefault: with remote configuration on, the result is
    // nothing until the cloud has started.
    return Parse<OfflineMessageData>(IsOff() ? TextResource("RemoteConfig/OfflineMessageNewVersion")
                                             : GetDataRemoteConfig("offlineMessage_newVersion"));
}

RateMeConfig RemoteConfigManager::GetRateMeConfig() const {
    const auto remote =
        IsOff() ? std::nullopt : Parse<RateMeConfig>(GetDataRemoteConfig("rateMeConfig"));
    return remote ? *remote : GetDefaultRateMeConfig();
}

AdNetworkRemoteConfig RemoteConfigManager::GetAdNetworkConfig() const {
    const auto remote = IsOff()
                            ? std::nullopt
                            : Parse<AdNetworkRemoteConfig>(GetDataRemoteConfig("adNetworkConfig"));
    return remote ? *remote : GetDefaultAdNetworkRemoteConfig();
}

RateMeConfig RemoteConfigManager::GetDefaultRateMeConfig() {
    return Default<RateMeConfig>("RemoteConfig/RateMeConfig", "Remote config Rate Me CATCH");
}

AdNetworkRemoteConfig RemoteConfigManager::GetDefaultAdNetworkRemoteConfig() {
    return Default<AdNetworkRemoteConfig>("RemoteConfig/AdNetworkConfig",
                                          "AdNetwork Remote config CATCH");
}

std::string RemoteConfigManager::GetDefaultWordFilter() {
    std::string filter = TextResource("RemoteConfig/WordFilter");
    if (!filter.empty()) return filter;
    engine::LogError("WordFilter Remote config CATCH");
    // An empty JSON object instead of empty text, so that whoever parses the filter gets valid
    // JSON.
    return "{}";
}
