/*
 * Reads the answers about the player's account: linking it to a provider, which can bring a prize,
 * deleting it, and asking for its status.
 */
#include "protocol/connection/Account.h"

#include "protocol/Reading.h"

template<>
struct Describe<LinkedProvider> {
    static constexpr RecordInfo Info{"OutputLinkAccount"};
    static void Keys(auto& key, auto& r) {
        key("providerType", r.providerType);
        key("email", r.email);
    }
};
DEFINE_RECORD(LinkedProvider);

template<>
struct Describe<AccountStatus> {
    static constexpr RecordInfo Info{"IncomingGetUserStatus"};
    static void Keys(auto& key, auto& r) {
        key("userStatus", r.userStatus);
        // The status has to be read first, since it decides about the rest. For "active" the
        // report's keys are not looked up, and its fields keep their initial values.
        if (r.userStatus == "active") return;
        key("reportMsg", r.reportMsg);
        key("reportType", r.reportType);
        key("hours", r.hours);
    }
};
DEFINE_RECORD(AccountStatus);

static void OnLinkAccount(const services::GameServerEvent& event) {
    // After a failure nothing more is read, so a prize is delivered only with a success.
    if (!Succeeded<IncomingLinkAccount, Rule::Map>(*event.params)) return;
    Deliver(IncomingLinkAccount({ReadPrize(*event.params)}));
}

static const bool registeredAccount = Commands::Add({
    {.name = "LinkAccount",
     .read = OnLinkAccount,
     .refuse = Refuse<IncomingLinkAccount>,
     .refused = Command::Refused::Unanswered},
    {.name = "deleteAccount",
     .read = ReadState,
     .refuse = RefuseState,
     .refused = Command::Refused::Unanswered},
    {.name = "getUserStatus", .read = Read<IncomingGetUserStatus, Rule::None>, .awaited = true},
});
