/*
 * Signs a player in to the game server, or registers a new one, and turns the answer into a reply.
 * Both requests go through SendLogin(), which adds the application's version and the kind of
 * operation to the payload. The answers arrive in OnLogin() and OnRegister(). Both deal first with
 * a refusal by the zone, then with one by the game server, then with an unreadable user, and only
 * after that report the user and deliver the record.
 */
#include "protocol/connection/Login.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "protocol/Reading.h"

using services::DataObject;
using services::GameServerEvent;

static Qelm_AnalyticsManager& Analytics() {
    return Qelm_AnalyticsManager::Instance();
}

// --- Requests ---

template<>
struct Describe<LoginFields> {
    // Only the hash goes into the payload. userIdFirebase and zone reach SmartfoxManager::Login()
    // as arguments of their own.
    static constexpr RecordInfo Info{"OutputLoginSmartfox"};
    static void Keys(auto& key, auto& r) { key("hash", r.hash); }
};
DEFINE_RECORD(LoginFields);

template<>
struct Describe<RegisterFields> {
    // As with LoginFields, zone and userIdFirebase stay out of the payload.
    static constexpr RecordInfo Info{"OutputRegisterUser"};
    static void Keys(auto& key, auto& r) {
        key("hash", r.hash);
        key("userName", r.userName);
        key("providerType", r.providerType);
        key("email", r.email);
        key("userRaceType", r.userRaceType);
        key("userRaceIndex", r.userRaceIndex);
    }
};
DEFINE_RECORD(RegisterFields);

// The command has to be in the table at the end, since the result of Find() is dereferenced at
// once.
static void SendLogin(std::string_view command, const std::string& userName,
                      const LoginFields& login, DataObject payload, const char* operation) {
    payload.PutText("version", std::string(Qelm_Utils::GetApplicationVersion()));
    payload.PutText("typeOperation", operation);
    SmartfoxManager::Login(*Commands::Find(command), userName, login.userIdFirebase, login.zone,
                           payload);
}

void OutputLoginSmartfox::Send() const {
    // Without a connection this method sends, counts and delivers nothing, so a caller can't wait
    // for a reply from here.
    if (!SmartfoxManager::isConnected()) return;
    Analytics().CustomEvent("custom_connect_login_smartfox");
    SendLogin(Id, "", *this, Payload(), "typeOperationLogin");
}

void OutputRegisterUser::Send() const {
    if (!SmartfoxManager::isConnected()) return;
    // The braces follow the field order of LoginFields. SendLogin() takes only the id and the zone
    // from them; the hash is already in Payload().
    SendLogin(Id, userName, {userIdFirebase, hash, zone}, Payload(), "typeOperationRegister");
}

// --- Answers ---

template<class Reply>
static Reply Refused(std::string errorCode, std::string errorMessage = {}) {
    Reply reply = Reply::Failed();
    reply.errorCode = std::move(errorCode);
    reply.errorMessage = std::move(errorMessage);
    return reply;
}

static void ReportUser(const UserInformation& user, const char* milestone) {
    Analytics().SetUserId(user.userId);
    Analytics().CustomEvent(milestone, {{"userId", user.userId}});
}

static void OnLoginRefused(const IncomingLoginSmartfox& reply) {
    Analytics().CustomEvent("custom_connect_login_smartfox_failed",
                            {{"errorCode", reply.errorCode}});
    Deliver(reply);
}

static void OnLogin(const GameServerEvent& event) {
    constexpr int ServerIsFull = 5;
    // This kind of event is described by errorCode and message, so it is handled before params is
    // touched. Code 5 becomes "ServerIsFull"; another code, such as 6, becomes "LoginError".
    if (event.kind == GameServerEvent::Kind::LoginError) {
        const bool isFull = event.errorCode == ServerIsFull;
        if (isFull) Analytics().CustomEvent("custom_connect_server_is_full");
        return OnLoginRefused(
            Refused<IncomingLoginSmartfox>(isFull ? "ServerIsFull" : "LoginError", event.message));
    }
    const DataObject& in = *event.params;
    if (in.GetInt("state") != 0) {
        return OnLoginRefused(Refused<IncomingLoginSmartfox>(in.GetText("errorCode")));
    }
    auto user = FromTrama<UserInformation>(in.GetObject("userInformation"));
    if (!user) return OnLoginRefused(IncomingLoginSmartfox::Failed());
    Analytics().CustomEvent("custom_connect_login_smartfox_succeed");
    // Has to come before the delivery, which moves the user out.
    ReportUser(*user, "custom_user_login");
    Deliver(IncomingLoginSmartfox({std::move(user)}));
}

static void OnRegister(const GameServerEvent& event) {
    // Unlike in OnLogin(), the event's errorCode plays no part: the reply says "LoginError" for
    // each of them.
    if (event.kind == GameServerEvent::Kind::LoginError) {
        Analytics().CustomEvent("custom_connect_register_user_failed");
        return Deliver(Refused<IncomingRegisterUser>("LoginError", event.message));
    }
    const DataObject& in = *event.params;
    if (in.GetInt("state") != 0) {
        return Deliver(Refused<IncomingRegisterUser>(in.GetText("errorCode")));
    }
    auto user = FromTrama<UserInformation>(in.GetObject("userInformation"));
    if (!user) return Deliver(IncomingRegisterUser::Failed());
    ReportUser(*user, "custom_user_register");
    Deliver(IncomingRegisterUser({std::move(user)}));
}

static const bool registeredLogin = Commands::Add({
    {.name = "LoginSmartfox", .read = OnLogin, .awaited = true},
    {.name = "RegisterUser", .read = OnRegister, .awaited = true},
});
