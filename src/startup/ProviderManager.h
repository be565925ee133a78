#pragma once

#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "startup/AbstractProvider.h"

#include <memory>
#include <vector>

// The ways to sign in, by type: those that this device has a kit for.
class ProviderManager : public Qelm_Singleton<ProviderManager> {
public:
    void Initialize() override;

    // Null when there is one of that type already.
    AbstractProvider* AddProvider(std::unique_ptr<AbstractProvider> providerToAdd);
    AbstractProvider* GetProvider(ProviderType providerType) const; // null: none
    bool CanLink() const;                                           // a guest to an account

    // Signs the player out of the account's own provider and of the cloud's sign-in service.
    void LogOut(ProviderType providerType) const;

    const std::vector<std::unique_ptr<AbstractProvider>>& listProviders() const {
        return _providers;
    }

protected:
    void OnUpdate() override;

private:
    std::vector<std::unique_ptr<AbstractProvider>> _providers;
};
