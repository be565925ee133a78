#pragma once

#include "rooms/scene/Fixture.h"

#include "avatars/AvatarsManager.h"
#include "engine/navigation/Navigation.h"
#include "engine/render/ImageFile.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"
#include "outside/ForestController.h"
#include "outside/OutsideManager.h"
#include "protocol/Deliver.h"
#include "protocol/room/RoomUsers.h"
#include "support/AnalyticsCapture.h"
#include "support/Graphics.h"

#include <cstdlib>

// The forest, with a server that keeps to itself what it is asked at the stations.
// OUTSIDE_PICTURES=/tmp draws what the tests take pictures of.
class ForestTest : public RoomSceneTest, public engine::Trackable, public IMultiuser {
protected:
    ForestTest() {
        if (Pictures()) TestDevice();
        Qelm_Multiuser::Instance().SetInstanceMultiuser(this);
        Enter(RoomInformation::Forest, TypeScene::Outside);
        world.System<engine::Navigation>().Wait();
        Step(0.1f);
    }

    static const char* Pictures() { return std::getenv("OUTSIDE_PICTURES"); }
    void TakePicture(const std::string& name) {
        if (!Pictures()) return;
        engine::RenderTarget target(1280, 720);
        target.Clear(1, 1, 1, 1);
        world.System<engine::Screen>().Draw(target);
        target.Resolve();
        SavePng(target.Read(), std::string(Pictures()) + "/" + name + ".png");
    }

    ForestController& forest() {
        return dynamic_cast<ForestController&>(*room().outsideManager()->GetOutsideController());
    }
    AbstractAvatarController& me() { return *room().avatarsManager()->myAvatarController(); }

    // How often a command was sent.
    auto Asked(std::string_view command) const { return std::ranges::count(asked, command); }
    std::vector<std::string> asked;

private:
    void Send(const Qelm_AbstractTrama& trama) override {
        static const std::set<std::string, std::less<>> stations{
            "BirdGetStatus",     "BirdFlyOut",
            "BirdCollectReward", "GetBubbleStatus",
            "templeEyesStatus",  "BubbleComponentCollection",
            "secretCode",        "TreeComponentCollection",
            "dropItemCollect",   "dropSystemNpcReward"};
        if (!stations.contains(trama.TramaID())) return LocalMultiuser::Instance().Send(trama);
        asked.emplace_back(trama.TramaID());
    }
    void SetInstanceMultiuser(IMultiuser*) override {}
    void Connect(const Qelm_ConnectMultiuserParams&, ConnectCallback) override {}
    bool Disconnect() override { return true; }
    bool ReConnect() override { return true; }
    Qelm_ConnectionState GetConnectionState() const override { return {}; }
    void SetConnectionState(Qelm_ConnectionState) override {}
};
