#pragma once

#include "protocol/Message.h"

#include <string>

// A moderator has taken the player out of the game.
struct Report {
    std::string reportMsg; // the moderator's words
    int reportType = 0;
    int hours = 0; // the length of a suspension
};
using IncomingBanUser = Reply<"banUser", Report>;
using IncomingSuspendUser = Reply<"suspendUser", Report>;

using IncomingAdminMessage = Reply<"adminMsg">;

// The player reports another. Nothing comes back.
struct ReportedUser {
    std::string idUser;
    std::string userName;
    std::string idUserToReport;
    std::string userNameToReport;
    int reportType = 0;
    std::string msg;
};
using OutputReportUser = Request<"reportUser", ReportedUser>;
