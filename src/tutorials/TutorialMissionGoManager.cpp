/*
 * Chooses the steps of a tutorial mission, runs them as a guide and decides when it ends. Each
 * world has one Running, which keeps the mission's id apart from the guide itself: the guide goes
 * with its scene, while the id stays so that ChangeScene can start it again. A restart begins at
 * the top of the list, and TutorialMissionGoGenericGo passes over the steps that are done. A guide
 * ends by its own result, which goes to the callback and then to the event, or is stopped without
 * one, for example by a message from the server.
 */
#include "tutorials/TutorialMissionGoManager.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "data/bags/TaskBag.h"
#include "data/bags/TaskBagItem.h"
#include "data/players/UserInformation.h"
#include "engine/core/World.h"
#include "protocol/store/Purchases.h"
#include "protocol/tasks/Tasks.h"
#include "tutorials/TutorialStatusId.h"

#include <map>

using Id = TutotialMissionGoId;

namespace {

TutorialMissionGoGenericGo::Steps StepsOf(Id id) {
    using enum TutorialMissionStepsId;
    // Static because the guide keeps only a span of its steps, which must stay valid as long as it
    // runs. The order in a list is the order of guidance: for MOVE_ITEM, a player who is at home
    // with the bag open starts at the third step, if those two count as done.
    static const std::map<Id, std::vector<TutorialMissionStepsId>> guides = {
        {Id::PLACE_ITEM, {GO_HOME, OPEN_BAG, SET_BAG_TAB_OBJECT, DRAG_ITEM_FROM_BAG}},
        {Id::PLACE_ONE_ITEM, {GO_HOME, OPEN_BAG, SET_BAG_TAB_OBJECT, DRAG_ONE_ITEM}},
        {Id::MOVE_ITEM, {GO_HOME, OPEN_BAG, MOVE_ITEM}},
        {Id::ROTATE_ITEM, {GO_HOME, OPEN_BAG, SET_BAG_TAB_OBJECT, ROTATE_ITEM}},
        {Id::REMOVE_ITEM, {GO_HOME, OPEN_BAG, SET_BAG_TAB_OBJECT, REMOVE_ITEM}},
        {Id::CHANGE_COLOR, {GO_HOME, OPEN_BAG, SET_BAG_TAB_COLORS, CHANGE_COLOR}},
        {Id::CHANGE_TEXTURE, {GO_HOME, OPEN_BAG, SET_BAG_TAB_TEXTURES, CHANGE_TEXTURE}},
        {Id::CHANGE_STICKER,
         {GO_HOME, CHECK_STICKER_ITEM_IN_ROOM, OPEN_BAG, SET_BAG_TAB_STICKERS, CHANGE_STICKER}},
        {Id::CHANGE_STICKER_FROM_BAG,
         {GO_HOME, OPEN_BAG, SET_BAG_TAB_OBJECT_IF_NO_STICKER, DRAG_ONE_ITEM_IF_NO_STICKER,
          SELECT_STICKER_ITEM_IN_ROOM, SET_BAG_TAB_STICKERS, CHANGE_STICKER}},
        {Id::INTERACT_WITH_ITEM, {GO_HOME, INTERACT_WITH_ITEM}},

        {Id::BUY_SOMETHING,
         {GO_TO_ANY_ROOM, OPEN_CATALOG_STEP1, OPEN_CATALOG_STEP2, OPEN_CATALOG_STEP3,
          OPEN_CATALOG_STEP4, BUY_ITEM}},
        {Id::BUY_OBJECT,
         {GO_TO_ANY_ROOM, OPEN_CATALOG, ENABLE_TAB_OBJECT_CATALOG, SET_CATALOG_TAB_OBJECT,
          BUY_ITEM}},
        {Id::CLOSE_CATALOG, {CLOSE_CATALOG}},
        {Id::CRAFT_ITEM, {GO_TO_ANY_ROOM, OPEN_CRAFT_PANEL, CRAFT_ITEM}},

        {Id::SEND_EMOJI, {GO_TO_ANY_ROOM, OPEN_EMOJI, SEND_EMOJI}},
        {Id::SEND_ANIMATION, {GO_TO_ANY_ROOM, OPEN_ANIMATIONS, SEND_ANIMATIONS}},
        {Id::SEND_CHAT, {GO_TO_ANY_ROOM, SEND_OPEN_CHAT}},
        {Id::LOVE_A_ROOM, {GO_NEIGHBOUR, OPEN_HEART_PANEL}},

        {Id::GO_HOME, {GO_HOME}},
        {Id::GO_TO_FOREST, {GO_TO_FOREST}},
        {Id::VISIT_THE_DISCO, {GO_TO_DISCO}},
        {Id::VISIT_THE_LAB, {GO_TO_LAB}},
        {Id::PLAY_MINIGAME, {GO_TO_PARK, CLICK_STAR_MINIGAME}},
        {Id::COLLECT_WOOD, {GO_TO_FOREST, COLLECT_WOOD}},
        {Id::COLLECT_RIVER, {GO_TO_FOREST, COLLECT_RIVER}},
        {Id::COLLECT_BIRD, {GO_TO_FOREST, COLLECT_BIRD}},

        {Id::RUN_FIRST_ONBOARDING_TASK,
         {GO_TO_ANY_ROOM, OPEN_TASK_ONBOARDING_PANEL, RUN_FIRST_ONBOARDING_TASK}},
        {Id::RUN_FIRST_TUTORIAL_MISSION_TASK,
         {GO_TO_ANY_ROOM, OPEN_TASK_TUTORIAL_MISSIONS, RUN_FIRST_TUTORIAL_MISSIONS_TASK}},
        {Id::COLLECT_ONBOARDING_REWARD,
         {GO_TO_ANY_ROOM, OPEN_TASK_ONBOARDING_PANEL, COLLECT_FIRST_ONBOARDING_TASK}},
    };
    const auto found = guides.find(id);
    // An id without a list, such as NONE, gives an empty span, which RunTutorialGo takes as
    // nothing to run. Otherwise the span points into the map.
    return found == guides.end() ? TutorialMissionGoGenericGo::Steps() : found->second;
}

// The guide that runs in a world, and ends with it.
struct Running : engine::Trackable, IReceiveTrama {
    // Can be set while mission is null: between two scenes, after a purchase, or when the id has
    // no steps.
    Id id = Id::NONE;
    std::unique_ptr<TutorialMissionGoGenericGo> mission;
    TutorialMissionGoManager::EndCallback callback;

    // The steps belong to the scene, and end with it.
    explicit Running(engine::World& world) {
        // Only the guide is dropped. The id stays for ChangeScene.
        world.SceneUnloaded += {this, [this](const std::string&) { mission.reset(); }};
        // This message arrives through ReceiveTrama, the other two through the methods named with
        // them.
        Qelm_Multiuser::Instance().Suscribe(this, IncomingTutorialMissionToCollect::Id);
        Qelm_Multiuser::Instance().Suscribe(OutputCatalogBuyItem::Id, {this, &Running::OnBought});
        Qelm_Multiuser::Instance().Suscribe(IncomingTutorialMissionComplete::Id,
                                            {this, &Running::OnCollected});
    }

    // The player has completed a mission: his guide ends, wherever he is.
    void ReceiveTrama(const Qelm_AbstractIncomingTrama&) override {
        // Doesn't compare the completed mission with the id: whichever guide is running stops, and
        // its callback isn't called.
        TutorialMissionGoManager::StopMission();
    }

    // Stops pointing, but keeps the id: no guide starts until the server has counted the purchase.
    void OnBought(const Qelm_AbstractIncomingTrama& trama) {
        const bool isLedToBuy = id == Id::BUY_SOMETHING || id == Id::BUY_OBJECT;
        // After a purchase that failed the guide stays, so the player can try again.
        if (isLedToBuy && trama.state() == Qelm_TramaResult::OPERATION_SUCCEED) mission.reset();
    }

    // Ends the way to the first missions with the last of their prizes, even if the player has left
    // the list before the answer.
    void OnCollected(const Qelm_AbstractIncomingTrama&) {
        if (id == Id::RUN_FIRST_TUTORIAL_MISSION_TASK &&
            !TutorialStatusId::FirstOpenTutorialMission())
            TutorialMissionGoManager::StopMission();
    }

    void OnMissionComplete(StepResult result) {
        // The members are emptied before anybody is told, so the callback may start another guide
        // without having it wiped here. The local variable keeps the old guide, from whose code
        // this is called, until the callback and the event are through.
        const auto ended = std::exchange(mission, nullptr);
        const Id endedId = std::exchange(id, Id::NONE);
        std::exchange(callback, {})(endedId, result);
        // Passes the saved id, as the member may already belong to a guide that the callback has
        // started.
        TutorialMissionGoManager::OnEventMissionComplete.Invoke(endedId, result);
    }
};

// Asks the current world each time. A reference kept from an earlier call could outlast its world.
Running& Now() {
    return engine::World::Current().System<Running>();
}

} // namespace

void TutorialMissionGoManager::RunTutorialGo(Id id, EndCallback callback) {
    Running& now = Now();
    // A guide that is still running is dropped without a result, and its callback is replaced
    // unheard.
    now.mission.reset();
    now.callback = std::move(callback);
    now.id = id;
    const auto steps = StepsOf(id);
    // The id stays set even though nothing runs, so GetTutorialMissionGoId still returns it.
    if (steps.empty()) return;
    now.mission = std::make_unique<TutorialMissionGoGenericGo>(
        steps, TutorialMissionGoGenericGo::ResultCallback{&now, &Running::OnMissionComplete});
    // May report before it returns, if every step is done already. The id and the mission are then
    // cleared by OnMissionComplete, so nothing here may rely on them afterwards.
    now.mission->Go();
}

Id TutorialMissionGoManager::GetTutorialMissionGoId() {
    return Now().id;
}

void TutorialMissionGoManager::DestroyCurrentMission() {
    // Destroying the guide destroys its current step and everything it holds, which undoes what
    // was locked, highlighted or shown. The id is kept, unlike in StopMission.
    Now().mission.reset();
}

void TutorialMissionGoManager::StopMission() {
    DestroyCurrentMission();
    Now().id = Id::NONE;
}

// Continues the guide in the new scene, except in a room where the context tutorial runs: that
// starts its guide again by itself. If the connection was lost, the mission may be done already.
void TutorialMissionGoManager::ChangeScene() {
    DestroyCurrentMission();
    const ContextTutorialId step = GameData::userInformation().onboardingStatus.contextTutorialID;
    const bool isRoom = engine::World::Current().sceneName() == "RoomScene";
    if (isRoom && TutorialStatusId::CanRunContextTutorial(step)) {
        // Any other mission keeps its id here, but has no guide for now.
        if (Now().id == Id::GO_HOME) StopMission(); // the guide only had to bring him here
        return;
    }
    // The id's number is also the task's id in the bag, so the two numberings must agree. A
    // mission that the bag doesn't have counts as not done.
    const auto mission = GameData::tutorialMissionsBag().GetItemByTaskId(int(Now().id));
    // A mission whose prize is still to be collected counts as done too.
    const bool isDone = mission && (mission->complete || mission->taskToCollect);
    // With the id NONE this ends in RunTutorialGo, which finds no steps and starts nothing.
    isDone ? StopMission() : RunTutorialGo(Now().id);
}
