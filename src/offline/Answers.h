#pragma once

#include "protocol/Deliver.h"

#include <initializer_list>
#include <string_view>
#include <utility>

// How the built-in server answers one command. The files in answers/ register theirs by theme:
//
//     static void Buy(const OutputCatalogBuyItem& request) { … Deliver(…); }
//
//     static const bool registered = Answers::Add({On<Buy>, Echo<OutputMoveObject,
//     IncomingMoveObject>});
struct Answers {
    using Answer = void (*)(const Qelm_AbstractTrama& request);
    using Entry = std::pair<std::string_view, Answer>;

    static bool Add(std::initializer_list<Entry> answers);
    static Answer Find(std::string_view command); // null: it stays unanswered
};

template<class Request>
Request RequestOf(void (*)(const Request&));

// By a function of the request. Another class under its name is not answered.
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

// Everyone hears what was asked for, as it was asked.
template<class Request, class Reply>
constexpr Answers::Entry Echo = On<SayBack<Request, Reply>>;
