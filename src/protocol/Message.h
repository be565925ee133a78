#pragma once

#include "data/Record.h"
#include "protocol/AbstractFirebaseTrama.h"
#include "protocol/AbstractSmartfoxIncomingTrama.h"

#include <algorithm>
#include <cstddef>
#include <string_view>
#include <type_traits>
#include <utility>

// A message is a command and its fields, which are plain data:
//
//     struct ObjectPlace {
//         std::string idInstance;
//         Tile position;
//         FlipTypes flip = FlipTypes::G0;
//     };
//     using OutputMoveObject = Request<"MoveObject", ObjectPlace>;
//     using IncomingMoveObject = Reply<"MoveObject", ObjectPlace>;
//
//     Qelm_Multiuser::Instance().Send(OutputMoveObject({.idInstance = id, .position = cell}));
//
// The .cpp beside it says how the fields are read and written (data/RecordKeys.h), and how the
// command is sent and answered (Commands.h).
//
// A reply gives the player prizes if its fields are a PrizeBundleData, or have `prizeBundleData`,
// `prizeStruct` or `listPrizeBundleData`. The fields' `void Apply()` makes all other changes for
// him. Both happen when the reply is read (Deliver.h), even if nobody subscribes.

// A command's name, as a template argument.
template<std::size_t Size>
struct CommandName {
    constexpr CommandName(const char (&name)[Size]) { std::copy_n(name, Size, text); }
    constexpr operator std::string_view() const { return {text, Size - 1}; }
    char text[Size];
};

struct NoFields {};

template<CommandName Command, class Fields = NoFields>
class Request : public AbstractFirebaseTrama, public Fields {
public:
    Request() = default;
    explicit Request(Fields fields) : Fields(std::move(fields)) {}

    static constexpr std::string_view Id = Command;
    std::string_view TramaID() const override { return Id; }

protected:
    services::DataObject Payload() const override {
        if constexpr (std::is_same_v<Fields, NoFields>)
            return {};
        else
            return ToTrama<Fields>(*this);
    }
};

template<CommandName Command, class Fields = NoFields, class Base = Qelm_AbstractIncomingTrama>
class Reply : public Base, public Fields {
public:
    using Content = Fields;
    explicit Reply(Fields fields = {}) : Fields(std::move(fields)) {}

    // A reply that reports a failure; `fields` hold what is known, mostly nothing.
    static Reply Failed(int state = Qelm_TramaResult::OPERATION_ERROR, Fields fields = {}) {
        Reply reply(std::move(fields));
        reply._state = state;
        return reply;
    }

    static constexpr std::string_view Id = Command;
    std::string_view TramaID() const override { return Id; }
};
