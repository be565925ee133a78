#pragma once

#include <string_view>

// The outcomes of a request.
struct Qelm_TramaResult {
    static constexpr int OPERATION_SUCCEED = 0;
    static constexpr int OPERATION_CANCELED = 1;
    static constexpr int OPERATION_ERROR = 2;
};

// A reply or a pushed event, named by its command.
class Qelm_AbstractIncomingTrama {
public:
    virtual ~Qelm_AbstractIncomingTrama() = default;

    virtual std::string_view TramaID() const = 0;

    int state() const { return _state; }

    // This message as a T; null when it is of another class.
    template<class T>
    const T* As() const {
        return dynamic_cast<const T*>(this);
    }

protected:
    int _state = Qelm_TramaResult::OPERATION_SUCCEED;
};

// Receives replies and pushed events from the bus.
class IReceiveTrama {
public:
    virtual ~IReceiveTrama() = default;
    virtual void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) = 0;
};
