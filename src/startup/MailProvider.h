#pragma once

#include "startup/AbstractProvider.h"

// An account with an e-mail address and a password.
class MailProvider : public AbstractProvider {
public:
    ProviderType TypeProvider() const override { return ProviderType::EMAIL; }
    void LoginWithMailAndPassword(const std::string& email, const std::string& password,
                                  Callback authFlowCallback, OPERATION_TYPE operationType) override;
    void LogOut() override;
};
