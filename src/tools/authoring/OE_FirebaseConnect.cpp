/*
 * Signs in with an email address and a password, and registers accounts. Connect waits twice,
 * first for the initialization to end and then for OnLogin, which reports through two flags: one
 * says that the attempt is over, the other that it succeeded. GenerateHashForUserConnected takes
 * the user's id from GameData, where OnLogin puts it, so it belongs after a successful Connect.
 */
#include "tools/authoring/OE_FirebaseConnect.h"

#include "business/EventConnectionState.h"
#include "business/FirebaseInitialize.h"
#include "business/GameSettings.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/core/Log.h"

#include <nlohmann/json.hpp>

using engine::Log;
using engine::LogError;
using services::Result;
using services::User;

static services::Authentication& SignInService() {
    return services::Cloud::Get().authentication();
}

engine::Routine OE_FirebaseConnect::Connect() {
    FirebaseInitialize::Initialize(false);
    co_await engine::Until([] { return EventConnectionState::HasEnded("ConnectFirebase"); });
    // The event also ends when the initialization fails, so success is asked for separately.
    if (!FirebaseInitialize::IsReady()) co_return;
    const GameSettingsSO& settings = GameSettings::Instance().GameSettingsData();
    SignInService().SignInWithEmailAndPassword(settings.userMail, settings.userMailPassword,
                                               {this, &OE_FirebaseConnect::OnLogin});
    co_await engine::Until([this] { return _hasEnded; });
}

void OE_FirebaseConnect::OnLogin(const Result<User>& result) {
    // Set before the result is checked: Connect waits for this flag and would hang after a refused
    // sign-in.
    _hasEnded = true;
    if (!result.isOk()) return LogError("Invalid Credentials: " + result.error.message);
    Log("User Email:" + result.value.email);
    Log("UserId:" + result.value.userId);
    UserInformation user;
    user.userId = result.value.userId;
    user.userName = GameSettings::Instance().GameSettingsData().toolsNick;
    user.providerType = ProviderType::EMAIL;
    user.heartsAvailable = 3;
    user.disableTrades = true;
    GameData::SetUserInformation(std::move(user));
    // Set last, so ready() implies that GameData has its player.
    _ready = true;
}

void OE_FirebaseConnect::RegisterUser() {
    const auto registered = [](const Result<User>& result) {
        if (result.isCancelled()) return LogError("The new account was cancelled");
        if (!result.isOk()) LogError("No new account: " + result.error.message);
    };
    const GameSettingsSO& settings = GameSettings::Instance().GameSettingsData();
    SignInService().CreateUserWithEmailAndPassword(
        settings.newUserMail, settings.newUserMailPassword, {this, registered});
}

void OE_FirebaseConnect::GenerateHashForUserConnected() {
    static constexpr const char* Connected = "version-0-0-6/writeable/usersConnected/";
    auto& database = services::Cloud::Get().database();
    // The database takes values as JSON text, so dump() adds the quotation marks and escapes that
    // a string needs.
    const std::string userId = nlohmann::json(GameData::userInformation().userId).dump();
    database.Update(Connected + database.NewKey(Connected), {{"userId", userId}}, {});
}
