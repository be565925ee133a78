#pragma once

#include "startup/AbstractProvider.h"

// A player without an account: the cloud's sign-in service invents one for this device.
class GuestProvider : public AbstractProvider {
public:
    ProviderType TypeProvider() const override { return ProviderType::GUEST; }
    void LoginSSO(Callback authFlowCallback, OPERATION_TYPE operationType) override;
    void LogOut() override;
};
