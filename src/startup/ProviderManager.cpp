/*
 * Keeps the available ways to sign in, one provider for each type, and owns them. Initialize fills
 * the list according to the kits that are present, the other methods find a provider by its type,
 * and each update is handed on to all of them.
 */
#include "startup/ProviderManager.h"

#include "business/GameSettings.h"
#include "startup/AppleProvider.h"
#include "startup/FacebookProvider.h"
#include "startup/GoogleProvider.h"
#include "startup/GuestProvider.h"
#include "startup/MailProvider.h"

ENGINE_COMPONENT(ProviderManager);

void ProviderManager::Initialize() {
    const services::SignInKits& kits = services::SignInKits::Get();
    AddProvider(std::make_unique<MailProvider>());
    if (kits.facebook) AddProvider(std::make_unique<FacebookProvider>());
    if (kits.google) AddProvider(std::make_unique<GoogleProvider>());
    if (kits.apple) AddProvider(std::make_unique<AppleProvider>());
    AddProvider(std::make_unique<GuestProvider>());
}

AbstractProvider* ProviderManager::AddProvider(std::unique_ptr<AbstractProvider> providerToAdd) {
    // A refused provider is destroyed on return, since the parameter owns it. Keeping types unique
    // means that GetProvider has only one possible match.
    if (!providerToAdd || GetProvider(providerToAdd->TypeProvider())) return nullptr;
    _providers.push_back(std::move(providerToAdd));
    // This pointer stays valid when the list grows: the vector moves its unique_ptrs, not the
    // providers.
    return _providers.back().get();
}

AbstractProvider* ProviderManager::GetProvider(ProviderType providerType) const {
    for (const auto& provider : _providers) {
        if (provider->TypeProvider() == providerType) return provider.get();
    }
    return nullptr;
}

// Without a cloud, a game server knows the player by a file on this device: an account wouldn't
// bring him home from another one.
bool ProviderManager::CanLink() const {
    const GameSettingsSO& settings = GameSettings::Instance().GameSettingsData();
    // With an address and no cloud key the answer is no; with both set, the providers decide.
    if (!settings.ip.empty() && settings.firebaseApiKey.empty()) return false;
    return GetProvider(ProviderType::GOOGLE) || GetProvider(ProviderType::FACEBOOK);
}

void ProviderManager::LogOut(ProviderType providerType) const {
    // A type without a provider is skipped. For GUEST itself both entries are the same, so its
    // LogOut runs twice and must bear that.
    for (const ProviderType type : {providerType, ProviderType::GUEST}) {
        if (AbstractProvider* provider = GetProvider(type)) provider->LogOut();
    }
}

void ProviderManager::OnUpdate() {
    for (const auto& provider : _providers) {
        provider->Update();
    }
}
