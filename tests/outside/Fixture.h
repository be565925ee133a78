/*
 * Base for tests that play in the forest: the constructor enters it with the wanted seasons, and a
 * test then steps the world, delivers answers by hand and counts requests with Asked. It takes the
 * place of the multiuser connection itself, so what the game sends arrives in Send, which keeps
 * the station commands back and passes the others on.
 */
#pragma once

#include "rooms/scene/Fixture.h"

#include "Scripts/Qelm_Framework/InitLanguages.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "avatars/AvatarsManager.h"
#include "data/SeasonalManager.h"
#include "engine/core/ContentPath.h"
#include "engine/navigation/Navigation.h"
#include "outside/ForestController.h"
#include "protocol/Deliver.h"
#include "protocol/room/RoomUsers.h"
#include "rooms/scene/OutsideManager.h"
#include "support/AnalyticsCapture.h"
#include "support/Pictures.h"
#include "support/SilentServer.h"

#include <cstdlib>

// The forest, with a server that notes what it is asked at the stations, and leaves the answers to
// the tests. OUTSIDE_PICTURES=/tmp saves the pictures that they take.
class ForestTest : public RoomSceneTest, public engine::Trackable, public SilentServer {
protected:
    explicit ForestTest(const std::vector<SeasonalEventId>& seasons = {}) {
        if (Pictures()) TestDevice();
        InitLanguages::Load(engine::ContentPath("language"));
        Qelm_Language::SetCurrentLanguage("EN");
        // Has to come before Enter, which builds the forest for the seasons set by then.
        GameData::seasonalManager().SetSeasonal(seasons);
        // Also before Enter, because the forest asks about its first bird while this constructor
        // runs, and that question has to be counted.
        Qelm_Multiuser::Instance().SetInstanceMultiuser(this);
        Enter(RoomInformation::Forest, TypeScene::Outside);
        // Without the finished navigation mesh, avatars could not find their way.
        world.System<engine::Navigation>().Wait();
        Step(0.1f);
    }

    static const char* Pictures() { return std::getenv("OUTSIDE_PICTURES"); }
    void TakePicture(const std::string& name) {
        if (Pictures()) SavePicture(world, std::string(Pictures()) + "/" + name + ".png");
    }

    // Takes pictures on three shapes of screen. `show` opens what they should show.
    template<class Show>
    void TakePictures(const std::string& name, Show show) {
        // Without a folder `show` is not called either, so no expectation may rely on what it
        // opens.
        if (!Pictures()) return;
        for (const ScreenShape& shape : ScreenShapes) {
            shape.Apply(world);
            show();
            Step(1);
            TakePicture(std::string(shape.name) + "_" + name);
        }
    }

    ForestController& forest() {
        // Throws std::bad_cast if the room's outside controller is of another kind.
        return dynamic_cast<ForestController&>(*room().outsideManager()->GetOutsideController());
    }
    AbstractAvatarController& me() { return *room().avatarsManager()->myAvatarController(); }

    // How often a command was sent.
    auto Asked(std::string_view command) const { return std::ranges::count(asked, command); }
    // Nothing here clears it, so the counts run over the whole test, setup included.
    std::vector<std::string> asked;

private:
    void Send(const Qelm_AbstractTrama& trama) override {
        static const std::set<std::string, std::less<>> stations{
            "BirdGetStatus",     "BirdFlyOut",
            "BirdCollectReward", "GetBubbleStatus",
            "templeEyesStatus",  "BubbleComponentCollection",
            "secretCode",        "TreeComponentCollection",
            "dropItemCollect",   "dropSystemNpcReward"};
        // Other commands still get their answers from the local server, which the room needs to
        // work.
        if (!stations.contains(trama.TramaID())) return LocalMultiuser::Instance().Send(trama);
        asked.emplace_back(trama.TramaID());
    }
};
