#pragma once

#include "protocol/Deliver.h"

#include <initializer_list>
#include <string_view>
#include <utility>

// The answers of LocalMultiuser, one function for each command. The files in answers/ add them:
//
//     static void Buy(const OutputCatalogBuyItem& request) { … Deliver(…); }
//
//     static const bool registeredRooms = Answers::Add({On<Buy>, Echo<OutputMoveObject,
//     IncomingMoveObject>});
struct Answers {
    using Answer = void (*)(const Qelm_AbstractTrama& request);
    using Entry = std::pair<std::string_view, Answer>;

    static bool Add(std::initializer_list<Entry> answers);
    static Answer Find(std::string_view command); // null: it stays unanswered
};

template<class Request>
Request RequestOf(void (*)(const Request&));

// The entry for a function. A request of another class stays unanswered, even under the same name.
template<auto answer>
constexpr Answers::Entry On = [] {
    using Request = decltype(RequestOf(answer));
    return Answers::Entry(Request::Id, [](const Qelm_AbstractTrama& request) {
        if (const auto* typed = dynamic_cast<const Request*>(&request)) answer(*typed);
    });
}();

template<class Request, class Reply>
void SayBack(const Request& request) {
    Deliver(Reply(request));
}

// Grants a request as it is: the reply has the same contents.
template<class Request, class Reply>
constexpr Answers::Entry Echo = On<SayBack<Request, Reply>>;
