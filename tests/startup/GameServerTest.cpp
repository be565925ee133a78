#include "startup/Fixture.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "engine/ui/TextEntry.h"
#include "startup/UI_LostConnectionScreen.h"
#include "tools/playedserver/PlayedServer.h"

#include <unistd.h>

#include <chrono>
#include <fstream>
#include <thread>

using enum ZaredoZadedScreenType;

// The whole road into the game, over the network.
class GameServer : public StartUpTest {
protected:
    GameServer() { GameSettings::SetOwnFile(settings); }
    ~GameServer() override {
        GameSettings::SetOwnFile({});
        std::filesystem::remove(settings);
    }

    // As with the client's option --settings.
    void LaunchAgainst(int port) {
        std::ofstream(settings) << R"({"multiplayerMode": "MULTIPLAYER", "ip": "127.0.0.1",)"
                                << R"("port": )" << port << "}";
        Launch();
    }

    // The server's thread needs its time too.
    bool PlayUntil(const std::function<bool()>& condition, float seconds = 20) {
        for (float passed = 0; passed < seconds && !condition(); passed += Frame) {
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
            world.Step(Frame);
        }
        return condition();
    }
    bool PlayUntil(ZaredoZadedScreenType screen) {
        return PlayUntil([&] { return IsAt(screen) && router()->currentScreen()->isOpen(); });
    }

    void Register(std::string_view nick) {
        In<engine::TextEntry>("_inputField")->SetText(nick);
        Tap("_btnRegister");
    }

    const std::filesystem::path settings =
        std::filesystem::temp_directory_path() / ("settings" + std::to_string(getpid()));
    PlayedServer server;
};

TEST_F(GameServer, NewGuestChoosesANickAndIsKnownTheNextTime) {
    LaunchAgainst(server.port());
    ASSERT_TRUE(PlayUntil(LOGIN));
    Tap("_btnPlay");
    ASSERT_TRUE(PlayUntil(REGISTER));
    Step(1);
    Register(PlayedServer::FirstNick);
    ASSERT_TRUE(PlayUntil([&] { return IsSeen("_txtUsernameAlreadyExist"); }));
    EXPECT_FALSE(IsSeen("UI_LoaderScreen/container"));
    Register("Bela");
    ASSERT_TRUE(PlayUntil(ZAREDO_ZADED)) << int(UI_LostConnectionScreen::errorState());
    EXPECT_EQ(GameData::userInformation().userName, "Bela");
}
