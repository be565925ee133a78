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
// Beside it, in the .cpp: how the fields travel (data/RecordKeys.h), and the command's description
// (Commands.h), from which follows how it is sent and answered.
//
// A reply gives the player its prizes: its fields are a PrizeBundleData, or have `prizeBundleData`,
// `prizeStruct` or `listPrizeBundleData`. What else changes for him, their `void Apply()` does.
// Both happen when the reply is read (Deliver.h), whoever hears of it then.

// A command's name, for the angle brackets.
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
    explicit Reply(Fields fields = {}) : Fields(std::move(fields)) {}

    // One that tells of a failure; `fields` then hold what is known, mostly nothing.
    static Reply Failed(int state = Qelm_TramaResult::OPERATION_ERROR, Fields fields = {}) {
        Reply reply(std::move(fields));
        reply._state = state;
        return reply;
    }

    static constexpr std::string_view Id = Command;
    std::string_view TramaID() const override { return Id; }
};
