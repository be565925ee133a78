#include "business/FacebookManager.h"

#include "services/signin/SignInKits.h"

// Null if this device has no Facebook SDK.
static services::FacebookLogin* Kit() {
    return services::SignInKits::Get().facebook.get();
}

void FacebookManager::Initialize(const Qelm_AnalyticsInitParams&) {
    if (!Kit()) return;
    if (Kit()->isInitialized()) return Kit()->ActivateApp();
    Kit()->Initialize({this, &FacebookManager::Initialized});
}

void FacebookManager::Initialized(const services::Result<services::Done>&) {
    if (!Kit() || !Kit()->isInitialized()) return;
    Kit()->ActivateApp();
    _ready = true;
}

// Asks the SDK itself whether it is ready, since signing in may have started it earlier.
void FacebookManager::CustomEvent(Text eventName, Parameters parameters) {
    if (Kit() && Kit()->isInitialized()) Kit()->LogAppEvent(eventName, parameters);
}
