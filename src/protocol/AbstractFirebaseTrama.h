#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractTrama.h"
#include "services/gameserver/DataObject.h"

#include <string>

namespace services {
struct Error;
}

// What requests share. Sending follows the command's description (Commands.h); a request that
// cannot be sent is dropped, or answered at once with a failure, as that says.
class AbstractFirebaseTrama : public Qelm_AbstractTrama {
public:
    void Send() const override;

    // The failure of a cloud service as a text, also written to the log behind `prefix`; empty when
    // the service gave no code.
    static std::string FaultedError(const std::string& prefix, const services::Error& error);

    // The name of a code of the sign-in service, else its number.
    static std::string GetErrorMessage(int errorCode);

protected:
    virtual services::DataObject Payload() const { return {}; }
};
