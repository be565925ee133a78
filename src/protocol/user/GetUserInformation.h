/*
 * Declares the search for a player by name and the reply with the result.
 */
#pragma once

#include "data/bags/FriendlistUserInformation.h"
#include "protocol/Message.h"

#include <memory>
#include <string>

// Looks for a player by name.
struct UserName {
    std::string userName;
};
using OutputGetUserInformation = Request<"getUserInformation", UserName>;

// The pointer is shared, so a receiver can keep the information after the reply is gone.
struct FoundUser {
    std::shared_ptr<FriendlistUserInformation> friendUserInformation; // null: unreadable
};
using IncomingGetUserInformation = Reply<"getUserInformation", FoundUser>;
