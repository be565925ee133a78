#pragma once

#include "engine/core/Callback.h"

#include <optional>
#include <string>
#include <utility>

namespace services {

// Why a call to an outside service failed.
struct Error {
    std::optional<int> serviceCode; // the innermost cause's code, if the service gave one
    std::string message;            // the first failure's message
};

// For calls whose success carries nothing.
struct Done {};

// How a call to an outside service ended.
template<class T>
struct Result {
    enum class State { Ok, Cancelled, Failed };

    State state = State::Ok;
    T value{};
    Error error;

    static Result Cancelled() { return {.state = State::Cancelled}; }
    static Result Failed(Error error) {
        return {.state = State::Failed, .error = std::move(error)};
    }

    bool isOk() const { return state == State::Ok; }
    bool isCancelled() const { return state == State::Cancelled; }
};

// Called once, on the main thread, in a later frame than the call.
template<class T>
using Completion = engine::Callback<void(const Result<T>&)>;

} // namespace services
