#pragma once

#include "services/cloud/LocalCloud.h"

namespace services {

// The cloud's sign-in service and its database, over the network: a game server looks at both when
// a player enters. Everything else stays on this machine, as in LocalCloud.
class RestCloud : public LocalCloud {
public:
    struct Options {
        std::string apiKey; // names the game's own project; no secret
        std::string databaseUrl;
        std::filesystem::path file; // keeps who is signed in; empty: forgotten at the end
        std::string signInUrl = "https://identitytoolkit.googleapis.com/v1/accounts:";
        std::string tokenUrl = "https://securetoken.googleapis.com/v1/token";
    };

    explicit RestCloud(Options options);
    ~RestCloud() override;

    StorageState OpenStorage() override;
    Authentication& authentication() override;
    Database& database() override;

private:
    class Session;
    class RestAuthentication;
    class RestDatabase;

    std::unique_ptr<Session> _session;
    std::unique_ptr<RestAuthentication> _authentication;
    std::unique_ptr<RestDatabase> _database;
};

} // namespace services
