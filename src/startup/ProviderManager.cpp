#include "startup/ProviderManager.h"

#include "startup/AppleProvider.h"
#include "startup/FacebookProvider.h"
#include "startup/GoogleProvider.h"
#include "startup/GuestProvider.h"
#include "startup/MailProvider.h"

ENGINE_COMPONENT(ProviderManager);

void ProviderManager::Initialize() {
    AddProvider(std::make_unique<MailProvider>());
    AddProvider(std::make_unique<FacebookProvider>());
    AddProvider(std::make_unique<GoogleProvider>());
    AddProvider(std::make_unique<AppleProvider>());
    AddProvider(std::make_unique<GuestProvider>());
}

AbstractProvider* ProviderManager::AddProvider(std::unique_ptr<AbstractProvider> providerToAdd) {
    if (!providerToAdd || GetProvider(providerToAdd->TypeProvider())) return nullptr;
    _providers.push_back(std::move(providerToAdd));
    return _providers.back().get();
}

AbstractProvider* ProviderManager::GetProvider(ProviderType providerType) const {
    for (const auto& provider : _providers) {
        if (provider->TypeProvider() == providerType) return provider.get();
    }
    return nullptr;
}

void ProviderManager::LogOut(ProviderType providerType) const {
    for (const ProviderType type : {providerType, ProviderType::GUEST}) {
        if (AbstractProvider* provider = GetProvider(type)) provider->LogOut();
    }
}

void ProviderManager::OnUpdate() {
    for (const auto& provider : _providers) {
        provider->Update();
    }
}
