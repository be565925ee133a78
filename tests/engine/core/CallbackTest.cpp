/*
 * Pins down how callbacks compare, what becomes of them when their target dies, and what an Event
 * does when its list changes while it is delivering. A Listener records the values it hears and
 * can run a function afterwards, which lets a test remove, add or destroy handlers in the middle
 * of a delivery. The last test covers the conversion between enum values and their names.
 */
#include "engine/core/Callback.h"
#include "engine/core/Enum.h"

#include <gtest/gtest.h>

#include <functional>

using engine::Callback;
using engine::Event;

namespace {

struct Listener : engine::Trackable {
    std::vector<int> heard;
    std::function<void()> then;

    void Hear(int value) {
        heard.push_back(value);
        if (then) then();
    }
    // Has the same signature as Hear, so callbacks to the two differ by nothing but the method.
    void Other(int) {}
};

} // namespace

TEST(Callback, EqualByTargetAndMethodAlsoWhenFreshlyBuilt) {
    Listener a, b;
    Callback<void(int)> hearA{&a, &Listener::Hear};
    EXPECT_EQ(hearA, (Callback<void(int)>{&a, &Listener::Hear}));
    EXPECT_NE(hearA, (Callback<void(int)>{&b, &Listener::Hear}));
    EXPECT_NE(hearA, (Callback<void(int)>{&a, &Listener::Other}));
}

TEST(Callback, IsSilentOnceItsTargetIsGone) {
    auto listener = std::make_unique<Listener>();
    int calls = 0;
    Callback<void(int)> method{listener.get(), &Listener::Hear};
    // A closure is tied to a target too, although it never touches it: once the listener is gone
    // the call gives 0 and the counter stays at 1.
    Callback<int()> closure{listener.get(), [&calls] { return ++calls; }};
    EXPECT_EQ(closure(), 1);
    listener.reset();
    method(1);
    EXPECT_FALSE(method);
    EXPECT_EQ(closure(), 0);
    EXPECT_EQ(calls, 1);
}

TEST(Event, DeliveryWalksACopyOfTheListTakenAtItsStart) {
    Event<int> event;
    Listener first, removed, late;
    first.then = [&] {
        event -= {&removed, &Listener::Hear};
        event += {&late, &Listener::Hear};
        first.then = nullptr;
    };
    event += {&first, &Listener::Hear};
    event += {&removed, &Listener::Hear};

    event.Invoke(1);
    EXPECT_EQ(removed.heard, std::vector{1}) << "removed during the delivery: still called";
    EXPECT_TRUE(late.heard.empty()) << "added during the delivery: waits for the next";

    event.Invoke(2);
    EXPECT_EQ(removed.heard, std::vector{1});
    EXPECT_EQ(late.heard, std::vector{2});
}

TEST(Event, KeepsDuplicatesAndRemovesThemTogether) {
    Event<int> event;
    Listener listener;
    event += {&listener, &Listener::Hear};
    event += {&listener, &Listener::Hear};
    event.Invoke(1);
    EXPECT_EQ(listener.heard.size(), 2u);
    // One removal takes out both entries, not just the latest.
    event -= {&listener, &Listener::Hear};
    EXPECT_TRUE(event.empty());
}

TEST(Event, NeverReachesAHandlerDestroyedDuringTheDelivery) {
    Event<int> event;
    Listener first;
    auto second = std::make_unique<Listener>();
    // Unlike a handler that is merely removed, a destroyed one must be skipped even though the
    // list being walked still contains it.
    first.then = [&] { second.reset(); };
    event += {&first, &Listener::Hear};
    event += {second.get(), &Listener::Hear};
    event.Invoke(1); // the sanitizer would report a call of `second`
    EXPECT_EQ(first.heard.size(), 1u);
}

// Values count on from the last explicit one, so SAD is 6. The gap after it leaves 7 without a
// name, and its number is given as text instead.
NAMED_ENUM(Mood, CALM, HAPPY = 5, SAD, NONE = 1000);

TEST(Enum, KnowsTheNamesOfItsValues) {
    EXPECT_EQ(engine::EnumName(Mood::SAD), "SAD");
    EXPECT_EQ(static_cast<int>(Mood::SAD), 6);
    EXPECT_EQ(engine::EnumValue<Mood>("NONE"), Mood::NONE);
    EXPECT_EQ(engine::EnumValue<Mood>("LOST"), std::nullopt);
    EXPECT_EQ(engine::EnumName(static_cast<Mood>(7)), "7");
}
