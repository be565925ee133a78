#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractTrama.h"
#include "services/gameserver/DataObject.h"

#include <string>

namespace services {
struct Error;
}

// The base of all requests. The command's description (Commands.h) says how a request is sent. If
// it cannot be sent, it is dropped or fails at once: the description says which.
class AbstractFirebaseTrama : public Qelm_AbstractTrama {
public:
    void Send() const override;

    // Logs the failure of a cloud service, after `prefix`, and returns its text. Without an error
    // code of the service it logs nothing and returns an empty text.
    static std::string FaultedError(const std::string& prefix, const services::Error& error);

    // The name of a known error code of the sign-in service, else the number.
    static std::string GetErrorMessage(int errorCode);

protected:
    virtual services::DataObject Payload() const { return {}; }
};
