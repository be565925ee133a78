/*
 * Checks how Qelm_Multiuser routes messages by their id, inward to subscribers and outward through
 * a transport. Listeners, the outgoing message and the transport append to one shared list, so a
 * single comparison proves both who was called and in which order. Heard() empties that list as it
 * reads it, so a check sees only what happened since the one before.
 */
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"

#include "engine/core/World.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <functional>
#include <memory>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::vector<std::string> heard;
std::vector<std::string> Heard() {
    return std::exchange(heard, {});
}

struct Incoming : Qelm_AbstractIncomingTrama {
    std::string_view TramaID() const override { return "MoveObject"; }
};
struct Output : Qelm_AbstractTrama {
    std::string_view TramaID() const override { return "MoveObject"; }
    void Send() const override { heard.push_back("written"); }
};

// Records its name on delivery and then runs the function a test may have set, which allows
// changes to the bus in the middle of a delivery.
struct Listener : engine::Component, IReceiveTrama, ISendTramaCallback {
    void ReceiveTrama(const Qelm_AbstractIncomingTrama&) override {
        heard.push_back(name);
        if (then) then();
    }
    void SendTramaCallback(const Qelm_AbstractTrama&) override { heard.push_back(name + " sends"); }
    // Removes the very callback that is running, so the bus has to cope with a list that shrinks
    // during a delivery.
    void Once(const Qelm_AbstractIncomingTrama& trama) {
        heard.push_back(name + " once");
        Qelm_Multiuser::Instance().Unsuscribe(trama.TramaID(), {this, &Listener::Once});
    }
    std::string name;
    std::function<void()> then;
};

struct Transport : IMultiuser {
    void SetInstanceMultiuser(IMultiuser*) override { heard.push_back("reset"); }
    void Send(const Qelm_AbstractTrama& trama) override { trama.Send(); }
    void Connect(const Qelm_ConnectMultiuserParams&, ConnectCallback) override {}
    bool Disconnect() override { return true; }
    bool ReConnect() override { return true; }
    Qelm_ConnectionState GetConnectionState() const override { return state; }
    void SetConnectionState(Qelm_ConnectionState next) override { state = next; }
    Qelm_ConnectionState state = Qelm_ConnectionState::CONNECTED;
};

class Bus : public testing::Test {
protected:
    // The list is global and would otherwise carry entries from one test into the next.
    void SetUp() override { heard.clear(); }
    Listener& Add(std::string name) {
        auto& listener = world.AddObject(name).AddComponent<Listener>();
        listener.name = std::move(name);
        return listener;
    }
    engine::World world;
    Qelm_Multiuser& bus = Qelm_Multiuser::Instance();
    Listener& a = Add("a");
    Listener& b = Add("b");
};

} // namespace

TEST_F(Bus, CallsSubscribersThenCallbacksAndAnswersWhatChanged) {
    EXPECT_FALSE(bus.Unsuscribe(&a, "MoveObject"));
    EXPECT_TRUE(bus.Suscribe("MoveObject", {&b, &Listener::Once}));
    EXPECT_TRUE(bus.Suscribe(&a, {"MoveObject", "Other"}));
    EXPECT_TRUE(bus.Suscribe(&b, "MoveObject"));
    // The repeated subscription is accepted and makes the bus call a twice. The callback of b was
    // registered first but still comes last, after the subscribers.
    EXPECT_TRUE(bus.Suscribe(&a, "MoveObject"));
    bus.DeliverTramaToSuscribers(Incoming());
    EXPECT_THAT(Heard(), ElementsAre("a", "b", "a", "b once"));

    // One call removes both entries of a, so the next returns false. The call with two ids returns
    // true again because Other was still there to remove.
    EXPECT_TRUE(bus.Unsuscribe(&a, "MoveObject"));
    EXPECT_FALSE(bus.Unsuscribe(&a, "MoveObject"));
    EXPECT_TRUE(bus.Unsuscribe(&a, {"MoveObject", "Other"}));
    bus.DeliverTramaToSuscribers(Incoming());
    EXPECT_THAT(Heard(), ElementsAre("b")) << "the callback took itself off";
}

TEST_F(Bus, ADeliveryWalksTheListAsItWas) {
    Listener& late = Add("late");
    Listener& gone = Add("gone");
    // While a handles the message, b leaves, late joins and gone is destroyed. The running
    // delivery still reaches b, leaves out late and skips the destroyed listener; the second one
    // uses the new list. Clearing a.then keeps these changes from being made twice.
    a.then = [&] {
        bus.Unsuscribe(&b, "MoveObject");
        bus.Suscribe(&late, "MoveObject");
        gone.object().DestroyNow();
        a.then = nullptr;
    };
    for (Listener* each : {&a, &b, &gone}) {
        bus.Suscribe(each, "MoveObject");
    }
    bus.DeliverTramaToSuscribers(Incoming());
    EXPECT_THAT(Heard(), ElementsAre("a", "b"));
    bus.DeliverTramaToSuscribers(Incoming());
    EXPECT_THAT(Heard(), ElementsAre("a", "late"));
}

TEST_F(Bus, WithoutATransportNothingLeaves) {
    bus.SuscribeSendTrama(&a, "MoveObject");
    // Without a transport even the send callback of a stays silent.
    bus.Send(Output());
    EXPECT_THAT(Heard(), IsEmpty());
    EXPECT_FALSE(bus.ReConnect());

    auto transport = std::make_unique<Transport>();
    bus.SetInstanceMultiuser(transport.get());
    bus.Send(Output());
    // The new transport is called back first, and the send callback is heard before the message is
    // written.
    EXPECT_THAT(Heard(), ElementsAre("reset", "a sends", "written"));
    EXPECT_EQ(bus.GetConnectionState(), Qelm_ConnectionState::CONNECTED);

    // Nobody tells the bus that its transport is gone; it has to notice this itself and report
    // NONE.
    transport.reset();
    EXPECT_EQ(bus.GetConnectionState(), Qelm_ConnectionState::NONE);
}
