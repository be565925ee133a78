#pragma once

#include "data/Record.h"
#include "services/gameserver/DataObject.h"

#include <functional>
#include <map>
#include <memory>
#include <string_view>
#include <typeindex>
#include <utility>

// Lets each family of commands attach state of its own to a player, a room or the world:
//
//     struct Birds {
//         static constexpr std::string_view Key = "birds"; // stored with the player
//         std::vector<Flight> flights;
//     };
//     RECORD(Birds);
//
//     player.Of<Birds>().flights.push_back(…);
//
// State without a Key is lost when the program ends, and need not be a record.
class Keeper {
public:
    Keeper() = default;
    Keeper(const Keeper&) = delete;
    Keeper& operator=(const Keeper&) = delete;

    template<class T>
    T& Of() {
        State& state = _states[typeid(T)];
        if (!state.value) {
            auto made = std::make_shared<T>();
            if constexpr (requires { T::Key; }) {
                if (const auto* stored = _stored.GetObject(T::Key)) {
                    if (auto read = FromTrama<T>(stored)) *made = std::move(*read);
                }
                // Leaves out a new state that still has its defaults: reading must store nothing.
                state.write = [made](services::DataObject& out) {
                    services::DataObject now = ToTrama(*made);
                    if (out.Has(T::Key) || now != ToTrama(T())) {
                        out.PutObject(T::Key, std::move(now));
                    }
                };
            }
            state.value = std::move(made);
        }
        return *static_cast<T*>(state.value.get());
    }

    // All states as they are stored, including those that nothing has read yet.
    services::DataObject States() const {
        services::DataObject out = _stored;
        for (const auto& [type, state] : _states) {
            if (state.write) state.write(out);
        }
        return out;
    }
    void SetStates(services::DataObject stored) {
        _stored = std::move(stored);
        _states.clear();
    }

private:
    struct State {
        std::shared_ptr<void> value;
        std::function<void(services::DataObject& out)> write;
    };
    std::map<std::type_index, State> _states;
    services::DataObject _stored;
};
