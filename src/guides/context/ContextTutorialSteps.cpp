/*
 * Builds and runs the single steps of the context tutorial. GetFactory finds the id's row in Steps
 * and hands it to a plain Step or, where the row alone isn't enough, to a subclass that overrides
 * hooks such as OnReady, OnPress and OnDone. A press usually leads the player with a guide; the
 * step then ends through SendComplete, after the message that its row names, after a
 * StationLesson, or by its own decision. What a step changes outside itself, such as the avatar's
 * delay or the bag's order, is put back in its destructor.
 */
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "avatars/AvatarAnimationsTrigger.h"
#include "avatars/AvatarsManager.h"
#include "data/GameData.h"
#include "data/bags/ObjectsBag.h"
#include "data/catalogs/CraftFormulaCatalogItem.h"
#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "guides/Presenter.h"
#include "guides/Question.h"
#include "guides/StationLesson.h"
#include "guides/TutorialMissionGoStepCollect.h"
#include "guides/UI_RoomServices.h"
#include "guides/context/AbstractContextTutorialStep.h"
#include "protocol/avatar/Actions.h"
#include "protocol/room/ObjectEdits.h"
#include "protocol/room/RoomHearts.h"
#include "protocol/store/Purchases.h"
#include "rooms/hud/UI_ButtonHeart.h"
#include "rooms/scene/CameraSystem.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/UI_RoomReferences.h"
#include "tutorials/TutorialMissionGoManager.h"

#include <algorithm>
#include <map>

using Trama = Qelm_AbstractIncomingTrama;
using Type = StationLesson::Type;
using Guide = TutotialMissionGoId;

namespace {

// Goes by the room alone and doesn't read the message, so the rows that use it accept their
// message whenever the player is in his own room.
bool IsAtHome(const Trama&) {
    return CurrentRoom::Instance()->IsMyRoom();
}
// For replies that carry the user in idUser. A message of another type gives null from As and so
// doesn't count as the player's own.
template<class Reply>
bool IsOwn(const Trama& trama) {
    const auto* heard = trama.As<Reply>();
    return heard && IsPlayer(heard->idUser);
}

bool CanCraft() {
    return GameData::craftFormulaCatalog().IsAnyItemAvailableToCraft();
}

class Step : public AbstractContextTutorialStep {
public:
    using Info = AbstractContextTutorialStep::Info;
    explicit Step(const Info& info) : AbstractContextTutorialStep(info) {}
};

// The very first step. The camera comes close to see the player move; all else waits meanwhile.
class PlayAnimationStep final : public Step, public ISendTramaCallback {
public:
    explicit PlayAnimationStep(const Info& info) : Step(info) {
        Count("custom_contextTutorial_begin");
    }
    // The avatar outlives the step, so the delay set in SendTramaCallback is taken back here;
    // otherwise later animations would start late as well.
    ~PlayAnimationStep() override {
        if (AbstractAvatarController* avatar = Avatar()) avatar->timeDelayAnimation = 0;
    }

private:
    static constexpr float SecondsToCome = 1.2f;

    // Null while the room, its avatars or the player's own avatar is absent, so callers must check
    // the result each time.
    static AbstractAvatarController* Avatar() {
        const CurrentRoom* room = CurrentRoom::Instance();
        AvatarsManager* avatars = room ? room->avatarsManager() : nullptr;
        return avatars ? avatars->myAvatarController() : nullptr;
    }

    void OnReady() override {
        if (CurrentRoom::IsForest()) Presenter::Say("contextTutorial.firstMessageForest", "Hello!");
    }
    void OnPress() override {
        UI_SystemManager::Instance().HideMessage();
        // Listens to what the player sends, because the chosen animation, and with it the length
        // of the close-up, is known only from the outgoing message. OnDone ends the subscription.
        Qelm_Multiuser::Instance().SuscribeSendTrama(this, OutputUserPlayAnimation::Id);
        Step::OnPress();
    }

    void SendTramaCallback(const Qelm_AbstractTrama& trama) override {
        const auto* chosen = dynamic_cast<const OutputUserPlayAnimation*>(&trama);
        AbstractAvatarController* avatar = Avatar();
        // Without an avatar the length stays 0, and the prize then comes after the two camera
        // moves alone, 2.4 seconds.
        if (!chosen || !avatar) return;
        using Trigger = AvatarAnimationsTrigger;
        const auto trigger = Trigger::GetAnimationTriggerFromId(chosen->idAnimation);
        // The duration is in milliseconds and is kept in seconds: 3000 becomes 3. The avatar's
        // delay below is in milliseconds again, 1200, which gives the camera time to arrive before
        // the animation starts.
        _secondsOfAnimation = static_cast<float>(Trigger::GetAnimationDuration(trigger)) / 1000;
        avatar->timeDelayAnimation = static_cast<int>(SecondsToCome * 1000);
    }

    // The camera comes close in the first 1.2 seconds, stays for the animation and then goes back.
    // The player is held for all of that time. SendComplete is called at once, and
    // SecondsUntilPrize tells how long the prize has to wait.
    void OnDone() override {
        Qelm_Multiuser::Instance().UnsuscribeSendTrama(this, OutputUserPlayAnimation::Id);
        _hold = CurrentRoom::Instance()->HoldPlayer();
        if (AbstractAvatarController* avatar = Avatar()) {
            CameraSystem& camera = *CurrentRoom::Instance()->GetCameraSystem();
            camera.SetCloserCameraOn(avatar->object());
            // This call is made on the camera and not on the step, as it is the camera that has to
            // go back.
            engine::CallLater(camera, _secondsOfAnimation + SecondsToCome,
                              {&camera, &CameraSystem::SetCloserCameraOff});
        }
        engine::CallLater(*this, SecondsUntilPrize(), {this, [this] { _hold.clear(); }});
        SendComplete();
    }
    // One camera move before the animation and one after it: an animation of 3 seconds gives 3 + 2
    // * 1.2 = 5.4 seconds, while the camera starts back at 4.2.
    float SecondsUntilPrize() const override { return _secondsOfAnimation + 2 * SecondsToCome; }

    float _secondsOfAnimation = 0;
    RoomHold _hold;
};

class PlaceAnItemStep final : public Step {
public:
    // Stops a guide that has led the player here: at home he is welcomed first.
    explicit PlaceAnItemStep(const Info& info) : Step(info) {
        TutorialMissionGoManager::StopMission();
    }

private:
    void OnReady() override {
        // Away from home there is no welcome, and the hand stays as it is.
        if (!CurrentRoom::Instance()->IsMyRoom()) return;
        HideHand();
        Presenter::Say("contextTutorial.firstMessageRoom", "Hello!");
    }
    void OnPress() override {
        // The welcome is hidden first; done after the new message below, this would hide that one
        // too.
        UI_SystemManager::Instance().HideMessage();
        Step::OnPress();
        if (CurrentRoom::Instance()->IsMyRoom())
            Presenter::Say("first.room.label.msg6", "No worries");
    }
};

class PlaceStickerStep final : public Step {
public:
    using Step::Step;
    // The bag outlives the step, so the items put first for this step lose their place when it
    // ends.
    ~PlaceStickerStep() override { GameData::objectBag().listItemsToPutFirst.clear(); }

private:
    // Away from home a guide leads the player on. At home he needs an object that takes stickers,
    // in the room or in the bag. If there is none in either, he gets a note and the step shows
    // itself again, so that he can try later.
    void OnPress() override {
        if (!CurrentRoom::Instance()->IsMyRoom()) return Lead(Guide::CHANGE_STICKER);
        const bool isInRoom = !UI_RoomServices::ObjectsForStickers().empty();
        ObjectsBag& bag = GameData::objectBag();
        constexpr auto types = ObjectCatalogItem::ObjectTypesOnFloor;
        if (!isInRoom && bag.GetListOfObjectsWithStickers(types, false).empty()) {
            Presenter::Note("tutorialGo.errorMsg.noItemsWithStickersInRooms", {},
                            Presenter::Anchor::UPPER_RIGHT);
            return ShowAgain();
        }
        // Needed only when the room has nothing suitable: the player must then find such an item
        // in his bag, and it is brought to the front.
        if (!isInRoom) bag.PutStickersItemsFirstInBag();
        Lead(Guide::CHANGE_STICKER_FROM_BAG);
        Presenter::Say("contextTutorial.useStickersDescription", "whisper");
    }
};

class InteractWithObjectStep final : public Step {
public:
    // Stops a guide that has led the player here: he first looks for something himself.
    explicit InteractWithObjectStep(const Info& info) : Step(info) {
        TutorialMissionGoManager::StopMission();
    }
};

class VisitTheDiscoStep final : public Step {
public:
    using Step::Step;

private:
    // This step's row names no message to wait for. The manager makes the step anew when a room is
    // ready, so arriving in the disco is noticed here.
    void OnGo() override {
        if (CurrentRoom::IsDiscoRoom()) SendComplete();
    }
};

class CraftSomethingStep final : public Step {
public:
    using Step::Step;

private:
    void OnReady() override {
        Presenter::Say("onboarding.componentCollection.timeToCraft", "Presenting 2");
    }
    void OnPress() override {
        // The guide starts only when at least one formula can be crafted; otherwise it would lead
        // to a workshop where the player can do nothing.
        if (CanCraft()) return Step::OnPress();
        Presenter::Note("contextTutorial.notEnoughComonentsToCraft");
        ShowAgain();
    }
};

// The player gives a heart to the room that he is in: he only has to answer a question. If the
// heart brings him a new level, he isn't thanked, since that level's prizes are on the screen.
class ReceiveHeartStep final : public Step {
public:
    using Step::Step;
    ~ReceiveHeartStep() override {
        // Nothing was changed if the player wasn't asked, so there is nothing to put back.
        if (!_asked) return;
        _asked->HideTutorialStatus();
        references().EnableRoomUI();
    }

private:
    static constexpr float SecondsHeld = 5; // how long the buttons stay held after his answer

    // Null without a room or a heart button, which callers must expect.
    static UI_ButtonHeart* Heart() {
        const CurrentRoom* room = CurrentRoom::Instance();
        const auto* button = room ? room->GetRoomUIReferences()->iconHeart.get() : nullptr;
        return button ? button->GetComponent<UI_ButtonHeart>() : nullptr;
    }

    // Presses for the player, so that the question comes without a tap.
    void OnReady() override { Press(); }
    // Asks the player only if he can give a heart here and now. While the button's status is
    // loading, the method calls itself again every 0.1 seconds. In the forest it doesn't wait for
    // a status.
    void OnPress() override {
        UI_ButtonHeart* heart = Heart();
        const auto status = heart ? heart->GetHeartStatus() : UI_ButtonHeart::HEART_STATUS{};
        const bool isToCome = heart && !CurrentRoom::IsOutside(); // the forest has no hearts
        if (isToCome && status == UI_ButtonHeart::HEART_STATUS::LOADING) {
            engine::CallLater(*this, 0.1f, {this, &ReceiveHeartStep::OnPress});
            return;
        }
        const bool canGive = heart && status == UI_ButtonHeart::HEART_STATUS::NO_HEART_SENT &&
                             GameData::userInformation().heartsAvailable > 0;
        // The step mustn't get stuck on something the player can't do: if he has 0 hearts left, or
        // has already given one to this room, it completes without a question.
        if (!canGive) return SendComplete();
        _asked = heart;
        // Holds the room's buttons from the question on, so that nothing else is opened before the
        // answer; Give lets them go.
        _hold = {references().canUse.Hold()};
        _question =
            std::make_unique<Question>("onboarding.win.heart", "Lovely",
                                       engine::Callback<void()>{this, &ReceiveHeartStep::Give});
    }

    void Give() {
        _asked->ShowTutorialStatus(false);
        Qelm_Multiuser::Instance().Send(OutputRoomHeartModify({true}));
        // Counted from the answer and not from the server's reply, so the buttons come back after
        // 5 seconds even if no reply arrives.
        engine::CallLater(*this, SecondsHeld, {this, [this] { _hold.clear(); }});
    }

    void OnDone() override {
        // A second heart message mustn't start a second Thank, which would ask or complete twice.
        if (std::exchange(_isDone, true)) return;
        engine::CallLater(*this, 3, {this, &ReceiveHeartStep::Thank});
    }
    // Runs 3 seconds after the heart is confirmed, when a new level's panels have had time to
    // open. If one of them is open, the step completes at once; otherwise it completes when the
    // player answers the second question, which takes the place of the first.
    void Thank() {
        const UI_SystemManager& panels = UI_SystemManager::Instance();
        if (panels.IsElementOpen(UI_ElementType::ZARVEL_TRACK) ||
            panels.IsElementOpen(UI_ElementType::LEAVES_EFFECT))
            return SendComplete();
        _question = std::make_unique<Question>(
            "contextTutorial.collectHeartsToClimbRankings", "Hurray",
            engine::Callback<void()>{this, &ReceiveHeartStep::SendComplete});
    }

    engine::Ref<UI_ButtonHeart> _asked; // the room's button; null until the player is asked
    std::unique_ptr<Question> _question;
    bool _isDone = false;
    RoomHold _hold;
};

// --- Collecting and crafting ---

constexpr int NearTree = 605, FarTree = 203;

// Has words for the wood and the river only; for the bird it stays silent.
void Explain(Type station) {
    if (station == Type::WOOD) Presenter::Say("third.item.label.msg3", "Idea");
    if (station == Type::RIVER)
        Presenter::Say("onboarding.componentCollection.wood.msg1", "Hurray");
}

// One collection at one station.
class CollectStep final : public Step {
public:
    CollectStep(const Info& info, Type type) : Step(info), _type(type), _lesson(type, NearTree) {
        // The rows of these steps name no message, so the lesson is what ends the step. If it
        // reports that now is not the time, the step shows itself again.
        _lesson.Learnt = {this, &CollectStep::SendComplete};
        _lesson.NotNow = {this, &CollectStep::ShowAgain};
    }

private:
    void OnReady() override { Explain(_type); }
    void OnPress() override {
        // While the lesson has to wait, a press doesn't start the guide.
        if (!_lesson.IsToWait()) Step::OnPress();
    }

    Type _type;
    StationLesson _lesson;
};

// The player collects wood, then what another station gives, and crafts something in the workshop.
//
//     WOOD -> STATION -> CRAFT -> done
//
// Without the energy for a station he skips it. If he then can't craft anything, he begins anew, or
// is shown how to get energy. The stage is kept from room to room.
//
// The player goes through it twice. The second time, with the bird, less is explained.
class CollectAndCraftStep final : public Step {
public:
    CollectAndCraftStep(const Info& info, Type station)
        : Step(info), _station(station), _stage(Stages()[info.id]) {}

private:
    enum class Stage { WOOD, STATION, CRAFT };

    // Static, so that it outlives the step, which is destroyed when the room changes. References
    // into a std::map stay valid when other ids are added, which _stage relies on. Each round has
    // its own id and so its own stage.
    static std::map<ContextTutorialId, Stage>& Stages() {
        static std::map<ContextTutorialId, Stage> stages;
        return stages;
    }

    // The two rounds are told apart by their station: the river belongs to the first, the bird to
    // the second.
    bool IsFirst() const { return _station == Type::RIVER; }
    static bool HasEnergyFor(Type type) {
        return GameData::userInformation().energy >= StationLesson::EnergyFor(type);
    }

    void OnReady() override { Tell(); }
    void OnPress() override {
        // Hidden before Run, which may put up a new message of its own.
        UI_SystemManager::Instance().HideMessage();
        Run();
    }

    // Explains the stages that follow WOOD.
    void Tell() const {
        // Speaks only of what the player can do now. Without the energy for the station it says
        // nothing, since Run is about to skip that stage and will call Tell again for the next.
        if (!IsFirst()) return;
        if (_stage == Stage::STATION && HasEnergyFor(_station)) Explain(_station);
        if (_stage == Stage::CRAFT && CanCraft())
            Presenter::Say("onboarding.componentCollection.timeToCraft", "Presenting 2");
    }

    void OnDone() override {
        SendComplete();
        // The bird's round is the last of the two, so it alone counts the whole as complete.
        if (!IsFirst()) Count("custom_contextTutorial_complete");
    }
    // Names the event after the current stage, so it must be called before the stage moves on.
    std::string Event() const {
        const std::string event = "custom_contextTutorial_collect";
        if (_stage != Stage::STATION) return event + (IsFirst() ? "Wood1" : "Wood2");
        return event + (IsFirst() ? "River" : "Bird");
    }

    // Skips the stages that the player lacks energy for, then leads him to the one that remains.
    // The two checks run in this order so that one call can pass both: from WOOD with no energy at
    // all, the stage becomes STATION and then CRAFT.
    void Run() {
        const Stage before = _stage;
        if (_stage == Stage::WOOD && !HasEnergyFor(Type::WOOD)) _stage = Stage::STATION;
        if (_stage == Stage::STATION && !HasEnergyFor(_station)) _stage = Stage::CRAFT;
        if (_stage != before) {
            _hold.clear(); // this hold was for the way to the previous station
            Tell();
        }
        if (_stage == Stage::WOOD) return Collect(Type::WOOD);
        if (_stage == Stage::STATION) return Collect(_station);
        if (CanCraft()) return Lead(Guide::CRAFT_ITEM);
        // Nothing can be crafted yet. With energy for wood the round begins again at WOOD; without
        // it, the button comes back and the energy panel opens.
        if (HasEnergyFor(Type::WOOD)) {
            _stage = Stage::WOOD;
            return Collect(Type::WOOD);
        }
        ShowAgain();
        UI_SystemManager::Instance().Open(UI_ElementType::ENERGY_PANEL);
    }

    void Collect(Type type) {
        _lesson = std::make_unique<StationLesson>(type, IsFirst() ? NearTree : FarTree);
        // Both callbacks are in place before the lesson is asked whether to wait, so that a lesson
        // which waits can still report back.
        _lesson->Learnt = {this, &CollectAndCraftStep::OnCollected};
        _lesson->NotNow = {this, &CollectAndCraftStep::ShowAgain};
        TutorialMissionGoStepCollect::SetAlignCameraPos(IsFirst() ? 1 : 2);
        if (_lesson->IsToWait()) return;
        // Wood is explained here, because Tell covers only the later stages.
        if (IsFirst() && type == Type::WOOD) Explain(type);
        Lead(StationLesson::GuideOf(type));
    }

    // Waits until what was collected has flown into the bag.
    void OnCollected() {
        _lesson.reset();
        // Counted while the stage is still the one just finished: after the first wood this gives
        // custom_contextTutorial_collectWood1, but one line later in the stages it would name the
        // river.
        Count(Event());
        _hold = CurrentRoom::Instance()->HoldPlayer();
        // Goes one stage on, WOOD to STATION or STATION to CRAFT. The check keeps the cast from
        // making a value beyond CRAFT.
        if (_stage != Stage::CRAFT) _stage = Stage(int(_stage) + 1);
        engine::CallLater(*this, 3, {this, &CollectAndCraftStep::GoOn});
    }
    void GoOn() {
        _hold.clear();
        // Told before Run, which tells again only if it changes the stage, so the same words
        // aren't said twice.
        Tell();
        // Must come before the hold below: Run may still skip from STATION to CRAFT, and then
        // there is no way to the river to protect.
        Run();
        // Keeps the player from tapping other users by mistake on the way to the river.
        if (IsFirst() && _stage == Stage::STATION)
            _hold = {CurrentRoom::Instance()->GetCameraSystem()->canSelectUser.Hold()};
    }

    Type _station;
    Stage& _stage;
    std::unique_ptr<StationLesson> _lesson;
    RoomHold _hold;
};

// An added object keeps its owner inside roomObjectData, so IsOwn doesn't fit; a message without
// that data doesn't count.
bool IsOwnObject(const Trama& trama) {
    const auto* added = trama.As<IncomingAddObject>();
    return added && added->roomObjectData && IsPlayer(added->roomObjectData->userId);
}
// Taking a heart back arrives as the same message, so the flag must also say that the hearts went
// up.
bool IsOwnHeart(const Trama& trama) {
    const auto* heart = trama.As<IncomingRoomHeartModify>();
    return heart && IsPlayer(heart->userId) && heart->flagIncreaseRoomHearts;
}

// The table of steps, built on the first call and kept until the program ends. Rows are found by
// id, so their order is free, but the fields within a row are positional. Where a row has {} for
// its message, a subclass has to end the step itself, as the disco and the single collections do.
const std::vector<Step::Info>& Steps() {
    using enum ContextTutorialId;
    static const std::vector<Step::Info> steps = {
        {PLAY_ANIMATION, "contextTutorial.doAnimation", 8, "custom_contextTutorial_playAnimation",
         Guide::SEND_ANIMATION, 0, IncomingUserPlayAnimation::Id, IsOwn<IncomingUserPlayAnimation>},
        {SHOW_EMOJI, "contextTutorial.sendEmoji", 7, "custom_contextTutorial_showEmoji",
         Guide::SEND_EMOJI, 2, IncomingUserSetEmoji::Id, IsOwn<IncomingUserSetEmoji>},
        {CHAT_MSG, "contextTutorial.sayHi", 19, "custom_contextTutorial_chatMsg", Guide::SEND_CHAT,
         2, IncomingUserOpenChat::Id, IsOwn<IncomingUserOpenChat>},
        {PLACE_AN_ITEM, "contextTutorial.placeItem", 13, "custom_contextTutorial_placeItem",
         Guide::PLACE_ONE_ITEM, 0, IncomingAddObject::Id, IsOwnObject},
        {PLACE_STICKER, "contextTutorial.placeSticker", 5, "custom_contextTutorial_placeSticker",
         Guide::CHANGE_STICKER, 1, IncomingChangeStickerObject::Id, IsAtHome},
        {PLACE_TEXTURE, "contextTutorial.changePattern", 4, "custom_contextTutorial_placeTexture",
         Guide::CHANGE_TEXTURE, 2, IncomingChangeTextureObject::Id, IsAtHome},
        {PLACE_COLOR, "contextTutorial.changeColor", 2, "custom_contextTutorial_placeColor",
         Guide::CHANGE_COLOR, 1.5f, IncomingChangeColorObject::Id, IsAtHome},
        {INTERACT_WITH_OBJECT, "contextTutorial.interactWithItem", 18,
         "custom_contextTutorial_interactWithItem", Guide::INTERACT_WITH_ITEM, 1.5f,
         IncomingChangeExtraPropObject::Id, IsAtHome},
        {VISIT_THE_DISCO,
         "contextTutorial.visitDisco",
         23,
         "custom_contextTutorial_visitDisco",
         Guide::VISIT_THE_DISCO,
         0.5f,
         {}},
        {LOVE_A_ROOM, "contextTutorial.loveARoom", 20, "custom_contextTutorial_loveRoom",
         Guide::LOVE_A_ROOM, 3.5f, IncomingRoomHeartModify::Id, IsOwnHeart},
        {BUY_SOMETHING, "contextTutorial.buySomething", 16, "custom_contextTutorial_buySomething",
         Guide::BUY_SOMETHING, 3, OutputCatalogBuyItem::Id},
        {CRAFT_SOMETHING, "contextTutorial.craftItem", 17, "", Guide::CRAFT_ITEM, 5,
         IncomingCraftItem::Id},
        {COLLECT_WOOD, "contextTutorial.craftItem", 25, "", Guide::COLLECT_WOOD, 3, {}},
        {COLLECT_RIVER, "contextTutorial.craftItem", 26, "", Guide::COLLECT_RIVER, 2.5f, {}},
        {COLLECT_BIRD, "tasks.description.task19", 22, "", Guide::COLLECT_BIRD, 2, {}},
        {RECEIVE_HEART, "contextTutorial.placeSticker", 5, "custom_contextTutorial_receiveHeart",
         Guide::NONE, 0, IncomingRoomHeartModify::Id, IsOwnHeart},
        {COLLECT_RIVER_AND_CRAFT, "contextTutorial.craftItem", 17, "custom_contextTutorial_craft1",
         Guide::CRAFT_ITEM, 5, IncomingCraftItem::Id},
        {COLLECT_BIRD_AND_CRAFT, "contextTutorial.craftAnotherItem", 17,
         "custom_contextTutorial_craft2", Guide::CRAFT_ITEM, 5, IncomingCraftItem::Id},
        {ROTATE_AN_ITEM, "contextTutorial.rotateItem", 15, "custom_contextTutorial_rotateItem",
         Guide::ROTATE_ITEM, 1.5f, IncomingRotateObject::Id, IsAtHome},
    };
    return steps;
}

} // namespace

// Returns null for an id without a row, such as NONE or COMPLETE, and the caller then has no step
// to run. The row is looked up first, so a new step needs a row even if it has its own case below.
std::unique_ptr<AbstractContextTutorialStep>
AbstractContextTutorialStep::GetFactory(ContextTutorialId id) {
    using enum ContextTutorialId;
    const std::vector<Info>& steps = Steps();
    const auto info = std::ranges::find(steps, id, &Info::id);
    if (info == steps.end()) return nullptr;
    switch (id) {
    case PLAY_ANIMATION:
        return std::make_unique<PlayAnimationStep>(*info);
    case PLACE_AN_ITEM:
        return std::make_unique<PlaceAnItemStep>(*info);
    case PLACE_STICKER:
        return std::make_unique<PlaceStickerStep>(*info);
    case INTERACT_WITH_OBJECT:
        return std::make_unique<InteractWithObjectStep>(*info);
    case VISIT_THE_DISCO:
        return std::make_unique<VisitTheDiscoStep>(*info);
    case CRAFT_SOMETHING:
        return std::make_unique<CraftSomethingStep>(*info);
    case COLLECT_WOOD:
        return std::make_unique<CollectStep>(*info, Type::WOOD);
    case COLLECT_RIVER:
        return std::make_unique<CollectStep>(*info, Type::RIVER);
    case COLLECT_BIRD:
        return std::make_unique<CollectStep>(*info, Type::BIRD);
    case RECEIVE_HEART:
        return std::make_unique<ReceiveHeartStep>(*info);
    case COLLECT_RIVER_AND_CRAFT:
        return std::make_unique<CollectAndCraftStep>(*info, Type::RIVER);
    case COLLECT_BIRD_AND_CRAFT:
        return std::make_unique<CollectAndCraftStep>(*info, Type::BIRD);
    default:
        // For these the row is enough: SHOW_EMOJI, for one, needs just its text, its guide and the
        // message that ends it.
        return std::make_unique<Step>(*info);
    }
}
