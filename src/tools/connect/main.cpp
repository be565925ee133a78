// Signs in to a game server and downloads what a player gets, without the game around it:
//
//     connect HOST PORT [HASH]
//
// It reads the sign-in id, which is as good as a password, from standard input: arguments can be
// seen by everybody on the machine.
//
// Without arguments it plays the server too, on this machine, and then lets it fail in every way
// that the game must survive.

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "data/bags/BodyPartsBagManager.h"
#include "data/bags/ObjectsBag.h"
#include "data/bags/TaskBag.h"
#include "data/bags/ZarvelTrackBag.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "engine/core/World.h"
#include "protocol/SmartfoxManager.h"
#include "protocol/bags/BagDownloads.h"
#include "protocol/catalogs/CatalogDownloads.h"
#include "protocol/connection/ConnectionLost.h"
#include "protocol/connection/Login.h"
#include "tools/playedserver/PlayedServer.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <iostream>
#include <string>
#include <thread>

namespace {

// Measured on the world's clock in Await. At 5 ms a step it comes to some 400 frames.
constexpr float Patience = 2; // seconds that an answer may take

// One request. `store` keeps the rows or items of its answer, and returns their number.
struct Download {
    // Must end with a zero byte, because Get and Await pass its data() to printf.
    std::string_view command;
    // Plain function pointers, so that the whole table of downloads can be constexpr. For the same
    // reason the lambdas that fill `store` capture nothing.
    void (*send)();
    std::size_t (*store)(const Qelm_AbstractIncomingTrama& reply);
};

template<class Output>
void Send() {
    // The request carries no fields of its own; the type of Output alone says what is asked for.
    Qelm_Multiuser::Instance().Send(Output());
}

template<class Output, class Incoming, auto Catalog>
constexpr Download CatalogOf{Output::Id, Send<Output>, [](const Qelm_AbstractIncomingTrama& trama) {
                                 const auto& rows = trama.As<Incoming>()->items;
                                 // A refused catalog is only reported. The download still counts
                                 // as done, with the number of rows received.
                                 if (!Catalog().Initialize(rows)) std::puts("  an id comes twice");
                                 return rows.size();
                             }};

template<class Output, class Incoming, auto Bag>
constexpr Download BagOf{Output::Id, Send<Output>, [](const Qelm_AbstractIncomingTrama& trama) {
                             const BagItems& items = trama.As<Incoming>()->listBagObjects;
                             // The items refer to catalog rows, so the catalog of the same kind
                             // has to be stored before.
                             Bag().Initialize(items);
                             return items.size();
                         }};

// In this order, since bags refer to catalogs, and formulas to objects and components.
using G = GameData;
// The first entry is also the request that PlayFailures repeats, so it must not depend on any
// other download.
constexpr Download Downloads[] = {
    CatalogOf<OutputGetCatalogObjects, IncomingGetCatalogObjects, G::objectCatalog>,
    CatalogOf<OutPutGetCatalogColors, IncomingGetCatalogColors, G::colorCatalog>,
    CatalogOf<OutPutGetCatalogStickers, IncomingGetCatalogStickers, G::stickerCatalog>,
    CatalogOf<OutPutGetCatalogTextures, IncomingGetCatalogTextures, G::textureCatalog>,
    CatalogOf<OutPutGetCatalogComponents, IncomingGetCatalogComponents, G::componentCatalog>,
    CatalogOf<OutPutGetCatalogTasks, IncomingGetCatalogTasks, G::taskCatalog>,
    CatalogOf<OutPutGetCatalogBankBundle, IncomingGetCatalogBankBundle, G::bankBundleCatalog>,
    CatalogOf<OutPutGetCatalogBodyParts, IncomingGetCatalogBodyParts, G::bodyPartsCatalogManager>,
    CatalogOf<OutPutGetCatalogZarvelTrack, IncomingGetCatalogZarvelTrack, G::zarvelTrackCatalog>,
    CatalogOf<OutPutGetCatalogEmoji, IncomingGetCatalogEmoji, G::emojiCatalog>,
    CatalogOf<OutPutGetCatalogAnimations, IncomingGetCatalogAnimations, G::animationCatalog>,
    CatalogOf<OutPutGetCatalogDropSystem, IncomingGetCatalogDropSystem, G::dropSystemCatalog>,
    CatalogOf<OutputGetCatalogCraftingFormulas, IncomingGetCatalogCraftingFormulas,
              G::craftFormulaCatalog>,
    BagOf<OutputGetBagObjects, IncomingGetBagObjects, G::objectBag>,
    BagOf<OutputGetBagStickers, IncomingGetBagStickers, G::stickerBag>,
    BagOf<OutputGetBagTextures, IncomingGetBagTextures, G::textureBag>,
    BagOf<OutputGetBagColors, IncomingGetBagColors, G::colorBag>,
    BagOf<OutputGetBagComponents, IncomingGetBagComponents, G::componentBag>,
    BagOf<OutputGetBagTasks, IncomingGetBagTasks, G::taskBag>,
    BagOf<OutputGetBagBankBundle, IncomingGetBagBankBundle, G::bankBundleBag>,
    BagOf<OutputGetBagBodyParts, IncomingGetBagBodyParts, G::bodyPartsBagManager>,
    BagOf<OutputGetBagTutorialMissions, IncomingGetBagTutorialMissions, G::tutorialMissionsBag>,
    BagOf<OutputGetBagZarvelTrack, IncomingGetBagZarvelTrack, G::zarvelTrackBag>,
    BagOf<OutputGetBagEmoji, IncomingGetBagEmoji, G::emojiBag>,
    BagOf<OutputGetBagAnimations, IncomingGetBagAnimations, G::animationBag>,
};

// The player's side. Every step prints how it ended.
class Player : public engine::Trackable {
public:
    // Subscribes once for the player's whole life, so a loss is noticed between requests as well
    // as during them.
    Player() {
        _bus.SetInstanceMultiuser(&SmartfoxManager::Instance());
        _bus.Suscribe(IncomingConnectionLost::Id, {this, &Player::OnConnectionLost});
    }

    bool Connect(const std::string& host, int port) {
        // The flag may still be set from an earlier connection, and Await would then give up at
        // once.
        _isLost = false;
        auto state = Qelm_ConnectionState::NONE;
        _bus.ReConnect();
        _bus.Connect({host, port},
                     {this, [&state](Qelm_ConnectionState answer) { state = answer; }});
        // The callback writes to a local variable, so this must not return before an answer has
        // come. There is no time limit of its own here.
        while (state == Qelm_ConnectionState::NONE) {
            PlayFrame(); // the client gives up on its own
        }
        const bool connected = state == Qelm_ConnectionState::CONNECTED;
        std::printf("%s:%d %s\n", host.c_str(), port,
                    connected ? "connected" : "cannot be reached");
        return connected;
    }

    // True only if the server sent the user's information. A refusal stores 0 and silence stores
    // nothing, and both come out as false.
    bool Login(const LoginFields& login) {
        const auto store = [](const Qelm_AbstractIncomingTrama& trama) {
            const auto& reply = *trama.As<IncomingLoginSmartfox>();
            if (reply.userInformation) {
                std::printf("signed in as %s\n", reply.userInformation->userName.c_str());
                // Done while the reply is being handled, so the downloads that follow already find
                // the user in GameData.
                GameData::SetUserInformation(*reply.userInformation);
            } else {
                std::printf("not signed in: %s\n", reply.errorCode.c_str());
            }
            return std::size_t{reply.userInformation.has_value()};
        };
        return Await(
                   OutputLoginSmartfox::Id, [&] { _bus.Send(OutputLoginSmartfox(login)); }, store)
            .value_or(0);
    }

    bool Get(const Download& download) {
        const auto count = Await(download.command, download.send, download.store);
        // An empty catalog or bag prints 0 and still succeeds; only a missing answer fails.
        if (count) std::printf("%-28s %5zu\n", download.command.data(), *count);
        return count.has_value();
    }

private:
    // Returns nothing, and prints why, when no answer comes.
    template<class Send, class Store>
    std::optional<std::size_t> Await(std::string_view command, Send send, Store store) {
        std::optional<std::size_t> stored;
        // Refers to locals of this call, which is why it has to be unsubscribed below before they
        // go away.
        const Qelm_Multiuser::TramaCallback receive{
            this, [&](const Qelm_AbstractIncomingTrama& reply) { stored = store(reply); }};
        // Subscribed before sending, so that even an immediate answer finds its receiver.
        _bus.Suscribe(command, receive);
        send();
        const double until = _world.time() + Patience;
        // Ends on the first of three things: the answer, a lost connection or the end of Patience.
        while (!stored && !_isLost && _world.time() < until) {
            PlayFrame();
        }
        _bus.Unsuscribe(command, receive);
        if (!stored) {
            // A lost connection and a silent server are told apart only in this message; the
            // caller gets nothing either way.
            std::printf("%-28s %s\n", command.data(),
                        _isLost ? "the connection is lost" : "no answer");
        }
        return stored;
    }

    // Both waiting loops go through here. Sleeping as long as the step keeps the world's clock
    // close to real time and spares the processor.
    void PlayFrame() {
        constexpr std::chrono::milliseconds Frame(5);
        std::this_thread::sleep_for(Frame);
        _world.Step(std::chrono::duration<float>(Frame).count());
    }

    // Only sets a flag; Await sees it after the current frame and stops waiting.
    void OnConnectionLost(const Qelm_AbstractIncomingTrama&) { _isLost = true; }

    // Taken when the player is made, so a World must exist by then and outlive the player.
    engine::World& _world = engine::World::Current();
    Qelm_Multiuser& _bus = Qelm_Multiuser::Instance();
    bool _isLost = false;
};

bool Play(Player& player, const std::string& host, int port, const LoginFields& login) {
    if (!player.Connect(host, port) || !player.Login(login)) return false;
    // Stops at the first download that gets no answer, since later ones may build on it.
    return std::ranges::all_of(Downloads, [&](const Download& each) { return player.Get(each); });
}

// The game must survive whatever the server does, and be able to connect again.
bool PlayFailures(Player& player, PlayedServer& server) {
    for (const auto& [name, failure] : PlayedServer::Failures) {
        std::printf("\nThe server %s.\n", std::string(name).c_str());
        // Connects afresh for each failure, because the one before may have closed the connection
        // or left half a frame in it.
        if (!player.Connect("127.0.0.1", server.port())) return false;
        // Ordered only after connecting, so that it hits the answer to the download below.
        server.FailNext(failure);
        // The result is ignored, since most of these failures bring no answer. What counts is that
        // the client can connect again in the next round.
        player.Get(Downloads[0]);
    }
    std::puts("\nAnd once more, as if nothing had been.");
    // The last failure is behind by now, so this time both the connection and the answer are
    // required.
    return player.Connect("127.0.0.1", server.port()) && player.Get(Downloads[0]);
}

} // namespace

int main(int argc, char** argv) {
    // A host without a port is refused; the hash may be left out.
    if (argc != 1 && argc != 3 && argc != 4) {
        std::fputs("connect [HOST PORT [HASH]]\n", stderr);
        return 2;
    }
    engine::World world;
    Player player;
    if (argc > 1) {
        // The prompt goes to the error stream, which keeps standard output for the results.
        std::fputs("Sign-in id: ", stderr);
        std::string signInId;
        std::getline(std::cin, signInId);
        const LoginFields login{signInId, argc > 3 ? argv[3] : "", SmartfoxManager::SMARTFOX_ZONE};
        return Play(player, argv[1], std::atoi(argv[2]), login) ? 0 : 1;
    }
    // Declared after the player, so the server is taken down first.
    PlayedServer server;
    const LoginFields login{PlayedServer::FirstSignInId, "hash", SmartfoxManager::SMARTFOX_ZONE};
    // The failures are played only if the plain run worked, as otherwise they would show nothing.
    return Play(player, "127.0.0.1", server.port(), login) && PlayFailures(player, server) ? 0 : 1;
}
