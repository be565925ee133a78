#pragma once

#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "services/cloud/Cloud.h"

// Push messages on the game's one topic. They are only traced, and nothing asks for them yet:
// whoever wants them calls InitPushNotification once the cloud services are ready.
class FirebasePushNotification : public Qelm_Singleton<FirebasePushNotification> {
public:
    void InitPushNotification();

private:
    void Suscribe();
    void PrintToken();
    void OnTokenReceived(const std::string& token);
    void OnMessageReceived(const services::Messaging::Message& message);
};
