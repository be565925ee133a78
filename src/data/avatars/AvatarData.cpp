/*
 * Builds an avatar from one server object: first the user, then his cell, orientation and outside
 * point. An unreadable user or position gives no avatar, while a wrong orientation is only
 * replaced.
 */
#include "data/avatars/AvatarData.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "data/rooms/Tile.h"
#include "services/gameserver/DataObject.h"

#include <exception>
#include <string>

// Keeps 0 to 7. Another number, such as 8 or -1, is logged and becomes 5, so that it doesn't cost
// the whole avatar.
static int ValidOrientation(int orientation) {
    if (orientation >= 0 && orientation < 8) return orientation;
    Qelm_DebugConsole::ErrorLog("AvatarData:AvatarData",
                                "idOrientation" + std::to_string(orientation),
                                "invalid orientation");
    return AvatarData::DefaultOrientation;
}

// The same object holds the keys of the user and those of his position.
std::optional<AvatarData> AvatarData::FromTrama(const services::DataObject* object) {
    // The leading :: is needed: inside this method the bare name would find AvatarData::FromTrama
    // and hide the global template.
    auto user = ::FromTrama<UserInformation>(object);
    if (!user) return std::nullopt;
    try {
        Tile cell;
        ReadValue(*object, "position", cell);
        return AvatarData{.userInformation = std::move(*user),
                          .gridx = cell.gridx,
                          .gridy = cell.gridy,
                          .gridz = cell.gridz,
                          .orientation = ValidOrientation(object->GetInt("orientation")),
                          .positionOutside = {object->GetFloat("positionx"),
                                              object->GetFloat("positiony"),
                                              object->GetFloat("positionz")}};
    } catch (const std::exception&) {
        Qelm_DebugConsole::ErrorLog("AvatarData:FromTrama");
        return std::nullopt;
    }
}
