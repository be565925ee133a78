/*
 * Sends a player's name to the server and delivers the information found under it.
 */
#include "protocol/user/GetUserInformation.h"

#include "protocol/Reading.h"

template<>
struct Describe<UserName> {
    static constexpr RecordInfo Info{"OutputGetUserInformation"};
    static void Keys(auto& key, auto& r) { key("userName", r.userName); }
};
DEFINE_RECORD(UserName);

static void OnGetUserInformation(const services::GameServerEvent& event) {
    const services::DataObject& in = *event.params;
    if (!Succeeded<IncomingGetUserInformation, Rule::Map>(in)) return;
    // If "friendInformation" can't be read, the reply still counts as a success but holds a null
    // pointer. Receivers must test both the result and the pointer.
    Deliver(IncomingGetUserInformation(
        {FriendlistUserInformation::FromTrama(in.GetObject("friendInformation"))}));
}

static const bool registeredGetUserInformation = Commands::Add({
    {.name = "getUserInformation",
     .read = OnGetUserInformation,
     .awaited = true,
     .refuse = Refuse<IncomingGetUserInformation>,
     .refused = Command::Refused::Unanswered},
});
