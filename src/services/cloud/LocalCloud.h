#pragma once

#include "services/cloud/Cloud.h"

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace services {

// Cloud services that need no network: users and database live in one file on this machine, remote
// configuration answers with its defaults. Tests script what goes wrong.
class LocalCloud : public Cloud {
public:
    // Without a file everything is forgotten at the end.
    explicit LocalCloud(std::filesystem::path file = {});
    ~LocalCloud() override;

    void CheckAndFixDependencies(Completion<DependencyStatus> done) override;
    Authentication& authentication() override;
    Database& database() override;
    RemoteConfiguration& remoteConfiguration() override;
    Messaging& messaging() override;
    Analytics& analytics() override;
    StorageState OpenStorage() override;
    void LogForCrashes(std::string_view text) override;

    // --- For tests ---
    // Each decides how the next call of that name ends ("SignInAnonymously", "Fetch" ...).
    void FailNext(std::string_view call, Error error);
    void CancelNext(std::string_view call);
    void HangNext(std::string_view call); // its completion never comes
    void SetDependencyStatus(DependencyStatus status);
    void SetRemoteValue(const std::string& key, const std::string& value);

    const std::vector<std::pair<std::string, Analytics::Parameters>>& loggedEvents() const;
    const std::string& crashLog() const; // the last 64 KiB

    struct Data; // shared by the services, internal

private:
    struct Services;

    std::shared_ptr<Data> _data;
    std::unique_ptr<Services> _services;
};

} // namespace services
