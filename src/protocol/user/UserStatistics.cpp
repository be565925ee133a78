/*
 * Keeps the player's record in step with the numbers that the server sends.
 * `UserStatisticsManager` subscribes to the change message, writes the player's own entries into
 * the record and then tells the listeners of `OnStatisticUpdate`. The two commands registered at
 * the end pass their raw parameters to `SmartfoxManager`.
 */
#include "protocol/user/UserStatistics.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "protocol/Reading.h"

ENGINE_COMPONENT(UserStatisticsManager);

void UserStatisticsManager::Initialize() {
    // Subscribes to the plain message alone. The "NoAuto" one repeats numbers that a reply has
    // already written, so it must not lead here.
    Qelm_Multiuser::Instance().Suscribe(this, IncomingChangeAvatarStatistic::Id);
}

void UserStatisticsManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* changes = trama.As<IncomingChangeAvatarStatistic>();
    if (changes) SetUserInformationStatistic(changes->listUserStatisticInformation);
}

void UserStatisticsManager::SetUserInformationStatistic(
    const std::vector<UserStatisticInformation>& list) {
    for (const UserStatisticInformation& change : list) {
        UserInformation& user = GameData::userInformation();
        // Skips the whole entry, so another user's change neither reaches the record nor the
        // analytics event nor the listeners.
        if (change.userId != user.userId) continue;
        user.Apply(change);
        // Looks at the new value, not at the step down to it: two entries in a row with energy 0
        // send the event twice.
        if (change.userStatisticId == UserStatistic::ENERGY && change.userStatisticValue <= 0) {
            Qelm_AnalyticsManager::Instance().CustomEvent("custom_run_out_of_energy");
        }
        // Comes after `Apply`, so that listeners who look into the record find the new value
        // there.
        SmartfoxManager::OnStatisticUpdate.Invoke(change);
    }
}

static const bool registeredUserStatistics = Commands::Add({
    {.name = "UserStatisticsInfo",
     .read =
         [](const services::GameServerEvent& event) {
             SmartfoxManager::OnUserStatisticsInfo(*event.params);
         }},
    {.name = "UserStatisticsInfoNoAuto",
     .read =
         [](const services::GameServerEvent& event) {
             SmartfoxManager::OnUserStatisticsInfoNoAuto(*event.params);
         }},
});
