#pragma once

#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "startup/AbstractProvider.h"

#include <memory>
#include <vector>

// The ways to sign in, by type. Google, Facebook and Apple are offered only if SignInKits has them.
class ProviderManager : public Qelm_Singleton<ProviderManager> {
public:
    void Initialize() override;

    // Returns null if there is already one of that type.
    AbstractProvider* AddProvider(std::unique_ptr<AbstractProvider> providerToAdd);
    AbstractProvider* GetProvider(ProviderType providerType) const; // null: none
    bool CanLink() const; // whether a guest can link his home to an account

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
