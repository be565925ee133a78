/*
 * Starts sound, texts, messages and picture loading in one world and follows a message all the way
 * round. The bus hands Ping to LoopBack, which has it send itself; that delivers a Pong to the
 * subscribers, and Screen passes its picture's name to the loader below it. The test ends by
 * asking for a loaded picture and an empty log.
 */
#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/InitLanguages.h"
#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "engine/assets/Assets.h"
#include "engine/core/ContentPath.h"
#include "engine/core/World.h"
#include "engine/scene/SceneFile.h"
#include "support/LogCapture.h"

#include <gtest/gtest.h>

namespace {

// Bears the same id as the request, because Screen subscribes by that id and tells the type apart
// afterwards.
struct Pong : Qelm_AbstractIncomingTrama {
    explicit Pong(std::string picture) : picture(std::move(picture)) {}
    std::string_view TramaID() const override { return "Ping"; }
    std::string picture;
};
struct Ping : Qelm_AbstractTrama {
    std::string_view TramaID() const override { return "Ping"; }
    void Send() const override {
        // The Pong is a temporary that ends with this statement, so a receiver has to take what it
        // needs during the call.
        Qelm_Multiuser::Instance().DeliverTramaToSuscribers(Pong("Icon_Home"));
    }
};

// Answers every request itself, inside the call that sends it.
struct LoopBack : engine::Component, IMultiuser {
    void SetInstanceMultiuser(IMultiuser*) override {}
    void Send(const Qelm_AbstractTrama& trama) override { trama.Send(); }
    void Connect(const Qelm_ConnectMultiuserParams&, ConnectCallback) override {}
    bool Disconnect() override { return true; }
    bool ReConnect() override { return true; }
    Qelm_ConnectionState GetConnectionState() const override {
        return Qelm_ConnectionState::CONNECTED;
    }
    void SetConnectionState(Qelm_ConnectionState) override {}
};

// Shows what the server says.
struct Screen : engine::Component, IReceiveTrama {
    void OnStarted() override { Qelm_Multiuser::Instance().Suscribe(this, "Ping"); }
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override {
        if (const auto* pong = trama.As<Pong>()) {
            object().GetComponentBelow<Load2DObject>()->Load(pong->picture);
        }
    }
};

} // namespace

// All managers together, without a window, a sound card or a server.
TEST(Framework, StartsHeadlessAndShowsWhatTheServerSends) {
    // Comes before everything else, so that the empty log at the end speaks for the whole start.
    LogCapture log;
    Qelm_PersistentDataManager::OpenInMemory();
    engine::World world;
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    Qelm_Language::RemoveLanguage("DE"); // another test may have loaded its own texts
    InitLanguages::Load(engine::ContentPath("language"));
    Qelm_Language::SetCurrentLanguage("DE");
    EXPECT_EQ(Qelm_Language::GetTextByKey("generic.label.yes"), "Ja");

    auto& bus = Qelm_Multiuser::Instance();
    bus.SetInstanceMultiuser(&world.AddObject("server").AddComponent<LoopBack>());
    auto& screen = world.AddObject("screen").AddComponent<Screen>();
    // Hangs below the screen's object, where ReceiveTrama looks for the loader.
    auto& picture = engine::Instantiate(world, "templates/LoadedPicture.xml", &screen.object());
    // Screen subscribes in OnStarted, so a frame has to pass before the Ping; sent earlier, it
    // would find no receiver.
    world.Step(1 / 30.0f);
    bus.Send(Ping());
    // Wait lets the requested files finish, and the step after it gives the components a frame to
    // take them up.
    for (int frame = 0; frame < 5; ++frame) {
        world.System<engine::Assets>().Wait();
        world.Step(1 / 30.0f);
    }
    EXPECT_TRUE(picture.GetComponent<Load2DObject>()->isLoaded());
    // The message is only built when the check fails, so front() isn't called on an empty list.
    EXPECT_TRUE(log.lines.empty()) << log.lines.front();
}
