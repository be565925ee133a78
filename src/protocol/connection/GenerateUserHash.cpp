/*
 * Records a login in the cloud's database and reports the outcome as an
 * IncomingGenerateUserHashFirebase. Send() makes a new key, writes the entry under it and hands
 * the same key to Finish(), which delivers it as the hash once the write has succeeded. A failed
 * or cancelled write delivers an empty hash and an error text instead.
 */
#include "protocol/connection/GenerateUserHash.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "services/cloud/Cloud.h"
#include "services/device/OperatingSystem.h"

#include <nlohmann/json.hpp>

static void Finish(const std::string& hash, const services::Result<services::Done>& result) {
    using Reply = IncomingGenerateUserHashFirebase;
    const auto deliver = [](const char* analytics, const Reply& reply) {
        Qelm_AnalyticsManager::Instance().CustomEvent(analytics);
        Qelm_Multiuser::Instance().DeliverTramaToSuscribers(reply);
    };
    if (result.isOk()) {
        return deliver("custom_connect_generate_hash_succeed", Reply({.hash = hash, .error = {}}));
    }
    const int state = result.isCancelled() ? Qelm_TramaResult::OPERATION_CANCELED
                                           : Qelm_TramaResult::OPERATION_ERROR;
    const std::string error =
        AbstractFirebaseTrama::FaultedError("OutputGenerateUserHashFirebase Error: ", result.error);
    deliver("custom_connect_generate_hash_failed",
            Reply::Failed(state, {.hash = {}, .error = error}));
}

void OutputGenerateUserHashFirebase::Send() const {
    const std::string folder = "version-0-0-6/writeable/usersConnected/";
    services::Database& database = services::Cloud::Get().database();
    const std::string hash = database.NewKey(folder);
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_connect_generate_hash");
    // dump() turns a text into a JSON value: abc becomes "abc", quotes included. ServerTime is
    // passed on as it is. The callback keeps its own copy of the hash, since the local one may be
    // gone when it runs.
    database.Update(
        folder + hash,
        {{"userIdFirebase", nlohmann::json(_userIdFirebase).dump()},
         {"timeStamp", std::string(services::Database::ServerTime)},
         {"os", nlohmann::json(services::OperatingSystem()).dump()}},
        {&Qelm_Multiuser::Instance(),
         [hash](const services::Result<services::Done>& result) { Finish(hash, result); }});
}
