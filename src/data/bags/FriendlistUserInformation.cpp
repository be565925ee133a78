/*
 * Converts the players shown in friend lists between server records and bag entries. FromTrama and
 * GetTrama share Keys, so a field added there is both read and written. Reading is tolerant by
 * element: a bad record becomes null, and ListFromTrama logs it and keeps the rest.
 */
#include "data/bags/FriendlistUserInformation.h"

#include "data/RecordKeys.h"
#include "data/players/UserInformation.h"

// The last login is stored as the base class's time stamp, and the amount is fixed at 1.
FriendlistUserInformation::FriendlistUserInformation(std::string userId, std::string userName,
                                                     std::int64_t timeLastLogin)
    : AbstractBagItem(1, timeLastLogin), userId(std::move(userId)), userName(std::move(userName)) {}

// Online state and room are not copied here, so they keep their defaults: offline and unknown.
FriendlistUserInformation::FriendlistUserInformation(const UserInformation& user)
    : FriendlistUserInformation(user.userId, user.userName, user.timeLastLogin) {
    userRaceType = user.userRaceType;
    userRaceIndex = user.userRaceIndex;
    skin = user.skin;
    level = user.level;
    experience = user.experience;
    moderator = user.moderator;
}

// The keys that are both read and written.
static void Keys(auto& key, auto& r) {
    // Works for KeyReader and KeyWriter alike; with a writer, r is const. The key strings are part
    // of the message format, so renaming one changes both directions.
    key("userRaceType", r.userRaceType);
    key("userRaceIndex", r.userRaceIndex);
    key("skin", r.skin);
    key("level", r.level);
    key("experience", r.experience);
    key("moderator", r.moderator);
}

std::shared_ptr<FriendlistUserInformation>
FriendlistUserInformation::FromTrama(const services::DataObject* object) {
    try {
        // Thrown so that a missing object takes the same path as an unreadable field: one log line
        // and a null result.
        if (!object) throw services::DataTypeError("no object");
        auto user = std::make_shared<FriendlistUserInformation>(object->GetText("userId"),
                                                                object->GetText("userName"),
                                                                object->GetLong("timeLastLogin"));
        KeyReader reader{*object};
        Keys(reader, *user);
        // These two are only read; GetTrama does not send them back.
        reader("userOnline", user->userOnline);
        reader("roomInformation", user->roomInformation);
        return user;
    } catch (const std::exception&) {
        Qelm_DebugConsole::ErrorLog("UserInformationFriendlist:FromTrama", "Error reading");
        return nullptr;
    }
}

BagItems FriendlistUserInformation::ListFromTrama(const services::DataArray& array) {
    static constexpr RecordInfo Info{"FriendlistUserInformation", "Invalid idUser:", "userId"};
    BagItems users;
    for (std::size_t i = 0; i < array.size(); ++i) {
        if (auto user = FromTrama(ObjectAt(array, i))) {
            users.push_back(std::move(user));
        } else {
            // The bad element is skipped, so the result can be shorter than the array: three
            // records with one unreadable give two users.
            LogInvalidElement(Info, array, i);
        }
    }
    return users;
}

services::DataObject FriendlistUserInformation::GetTrama() const {
    services::DataObject object;
    object.PutText("userId", userId);
    object.PutText("userName", userName);
    KeyWriter writer{object};
    Keys(writer, *this);
    // Written by hand, like the id and the name, because all three are constructor arguments and
    // not part of Keys.
    object.PutLong("timeLastLogin", timeLastLogin());
    return object;
}
