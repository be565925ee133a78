/*
 * Reads the player's look and the answer to a change of it. A change may also bring new numbers
 * and items, and these go out before the reply itself.
 */
#include "protocol/avatar/Skin.h"

#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "protocol/Reading.h"

template<>
struct Describe<WornSkin> {
    static constexpr RecordInfo Info{"UserSkin"};
    static void Keys(auto& key, auto& r) { key("skin", r.skin); }
};
DEFINE_RECORD(WornSkin);

void ChangedSkin::Apply() const {
    // A reply without a look leaves the stored one as it was.
    if (skin) GameData::userInformation().skin = skin;
}

static void OnUserChangeSkin(const services::GameServerEvent& event) {
    const services::DataObject& in = *event.params;
    if (!Succeeded<IncomingUserChangeSkin, Rule::Map>(in)) return;
    // Numbers and items come first, so that whoever handles the reply already finds them
    // delivered.
    SmartfoxManager::OnUserStatisticsInfo(in);
    SmartfoxManager::AddItemsToBag(in);
    Deliver(IncomingUserChangeSkin({ReadRecord<WornSkin>(in)}));
}

static const bool registeredSkin = Commands::Add({
    {.name = "UserGetSkin", .read = Read<IncomingGetSkin, Rule::None>, .awaited = true},
    {.name = "UserChangeSkin",
     .read = OnUserChangeSkin,
     .refuse = Refuse<IncomingUserChangeSkin>,
     .refused = Command::Refused::Unanswered,
     .costs = true},
});
