/*
 * Reads the notices that ban or suspend the player, and describes the report that he can send
 * about someone else.
 */
#include "protocol/user/Reports.h"

#include "protocol/Reading.h"

template<>
struct Describe<Report> {
    static constexpr RecordInfo Info{"IncomingBanUser"};
    // Bans and suspensions share this record and its keys; the command name alone tells them
    // apart.
    static void Keys(auto& key, auto& r) {
        key("reportMsg", r.reportMsg);
        key("reportType", r.reportType);
        key("hours", r.hours);
    }
};
DEFINE_RECORD(Report);

template<>
struct Describe<ReportedUser> {
    static constexpr RecordInfo Info{"OutputReportUser"};
    static void Keys(auto& key, auto& r) {
        // The first two keys are the player who reports, the next two the one he reports. The keys
        // differ from the field names, so take care not to swap the pairs.
        key("userId", r.idUser);
        key("userName", r.userName);
        key("reportUserId", r.idUserToReport);
        key("reportUserName", r.userNameToReport);
        key("reportType", r.reportType);
        key("reportMsg", r.msg);
    }
};
DEFINE_RECORD(ReportedUser);

// "reportUser" has no `read` because no answer comes; its entry just says where the request goes.
static const bool registeredReports = Commands::Add({
    {.name = "banUser", .read = Read<IncomingBanUser, Rule::Drop>},
    {.name = "suspendUser", .read = Read<IncomingSuspendUser, Rule::Drop>},
    {.name = "reportUser", .to = Command::SentTo::Room},
});
