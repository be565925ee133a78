/*
 * Plays one step of the onboarding by running its deeds one at a time, with the server's answer
 * between the two halves. GetFactory finds the step by its id, and Go starts the deeds that come
 * before the answer. Each deed ends by calling Next, directly or from a callback bound to the
 * current Patience; when the list is empty, BeginDeed either reports the step or calls Completed.
 * ReceiveTrama keeps the reward and starts the second list, whose deeds read it. A deed that the
 * player abandons is begun again after a pause, without moving on in the list.
 */
#include "guides/onboarding/OnboardingController.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/bags/ObjectsBag.h"
#include "data/catalogs/TagUtils.h"
#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "guides/Presenter.h"
#include "guides/RoomPanels.h"
#include "guides/context/FirstItemPack.h"
#include "guides/missions/UI_TutorialMissionNotification.h"
#include "progression/UI_RewardPanelAuraManager.h"
#include "protocol/room/RoomHearts.h"
#include "protocol/store/Purchases.h"
#include "rooms/hud/UI_ButtonHeart.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/UI_RoomReferences.h"
#include "store/UI_CatalogPreviewObjectBuyPanel.h"
#include "store/UI_CatalogPreviewObjectManager.h"
#include "tutorials/TutorialMissionGoManager.h"
#include "tutorials/UI_GenericServices.h"

#include <algorithm>

using Self = OnboardingController;
using Guide = TutotialMissionGoId;
using Type = StationLesson::Type;

// The texts are views of string literals, so a Deed can be copied freely without owning them.
const std::vector<Self::Step>& Self::Steps() {
    using enum Where;
    const auto say = [](std::string_view text, std::string_view pose, Where where = ANYWHERE) {
        return Deed{&Self::Say, text, pose, Guide::NONE, 0, where};
    };
    const auto tell = [](std::string_view text, std::string_view pose, Where where = ANYWHERE) {
        return Deed{&Self::Tell, text, pose, Guide::NONE, 0, where};
    };
    const auto lead = [](Guide guide, Where where = ANYWHERE) {
        return Deed{&Self::Lead, {}, {}, guide, 0, where};
    };
    const auto note = [](int tag, std::string_view text) {
        return Deed{&Self::Note, text, {}, Guide::NONE, tag};
    };
    const auto pause = [](int seconds) { return Deed{&Self::Pause, {}, {}, Guide::NONE, seconds}; };
    // The type is stored twice: as the guide that leads to the station, and as the number from
    // which Collect makes its lesson.
    const auto collect = [](Type type) {
        return Deed{&Self::Collect, {}, {}, StationLesson::GuideOf(type), int(type)};
    };
    const Deed placeAll{&Self::PlaceAll}, prize{&Self::ShowPrize};
    const Deed collected{&Self::ShowCollected}, heart{&Self::GiveHeart}, buy{&Self::Buy};
    const Deed firstTask = lead(Guide::RUN_FIRST_ONBOARDING_TASK);
    const Deed firstPrize = lead(Guide::COLLECT_ONBOARDING_REWARD);

    // Static, because each controller keeps a reference to its step and a span over its deeds;
    // both need the table to stay where it is. The position in the table decides nothing, as steps
    // are looked up by id. That id also goes to the server, while the second string is only the
    // name of the analytics event, and the two can differ.
    static const std::vector<Step> steps = {
        {"publicRoomWelcome",
         "publicRoomWelcome",
         {Deed{&Self::Welcome, "welcome.label.msg1b", "Hello!"},
          say("welcome.label.msg5b", "Presenting")},
         {}},
        {"homePackReward",
         "homePackReward",
         {lead(Guide::GO_HOME), say("first.room.label.msg1", "Lovely"),
          say("first.room.label.msg2", "Lovely"), say("first.room.label.msg5", "Presenting 2")},
         {prize}},
        {"placeFirstItems",
         "placeFirstItems",
         {firstTask, tell("first.room.label.msg6", "Idea"), placeAll,
          note(0, "onboarding.taskMessage.placeAllYourItems")},
         {}},
        {"placeFirstItemsCollectReward", "placeFirstItemsCR", {firstPrize}, {prize}},
        {"buyItem",
         "buyItem",
         {firstTask, say("second.item.label.msg1", "Uh oh"), say("second.item.label.msg2", "Idea"),
          buy},
         {pause(2), lead(Guide::CLOSE_CATALOG)}},
        {"placeItemBought",
         "placeItemBought",
         {tell("second.item.label.msg3", "Hurray"), placeAll,
          note(2, "onboarding.taskMessage.placeAnotherItem")},
         {}},
        {"placeItemBoughtCollectReward", "placeItemBoughtCR", {firstPrize}, {prize}},
        {"collectWood",
         "collectWood",
         {lead(Guide::RUN_FIRST_ONBOARDING_TASK, ELSEWHERE),
          say("third.item.label.msg3", "No worries", ELSEWHERE), lead(Guide::GO_TO_FOREST),
          say("first.outdoors.label.msg1", "Amazed"),
          say("first.outdoors.label.msg2", "Presenting 2"), collect(Type::WOOD)},
         {collected, say("onboarding.componentCollection.wood.msg1", "Idea")}},
        {"collectBubble",
         "collectBubble",
         {collect(Type::RIVER)},
         {collected, say("onboarding.componentCollection.bubble.msg1", "Hurray")}},
        {"collectBird", "collectBird", {collect(Type::BIRD)}, {collected}},
        {"craftItem",
         "craftItem",
         {say("onboarding.componentCollection.timeToCraft", "Hurray"), lead(Guide::CRAFT_ITEM)},
         {pause(3), lead(Guide::CLOSE_CATALOG)}},
        {"placeItemCrafted",
         "placeItemCrafted",
         {tell("onboarding.place.crafted.item.label.msg1", "Thinking", IN_FOREST), placeAll,
          note(12, "onboarding.taskMessage.placeOneMoreItem")},
         {pause(1), say("onboarding.win.heart", "Lovely"), heart}},
        {"placeItemCraftedCollectReward", "placeItemCraftCR", {firstPrize}, {prize}},
        {"finalPackReward",
         "finalReward",
         {say("onboarding.finalReward.label.msg1", "Restrained"),
          say("onboarding.finalReward.label.msg2", "Idea"),
          say("onboarding.finalReward.label.msg3", "Lovely")},
         {prize, say("onboarding.finalReward.label.msg4", "Hurray")}},
    };
    return steps;
}

std::unique_ptr<Self> Self::GetFactory(std::string_view onboardingID) {
    // An unknown id gives null, so the caller has to check before it sets Completed or calls Go.
    const auto step = std::ranges::find(Steps(), onboardingID, &Step::id);
    return std::unique_ptr<Self>(step == Steps().end() ? nullptr : new Self(*step));
}

// --- One deed after the other ---

static void Count(std::string_view event) {
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_onboarding_" + std::string(event));
}

void Self::Go() {
    // Subscribed before the first deed begins, since a list whose deeds are all skipped or end at
    // once sends its report within this call.
    Qelm_Multiuser::Instance().Suscribe(this, IncomingOnboardingStepComplete::Id);
    if (_step.id == "publicRoomWelcome") Count("begin");
    if (_step.id == "finalPackReward") FirstItemPack::Preload();
    Begin(_step.before);
}

void Self::Begin(std::span<const Deed> deeds) {
    // Only a view: the deeds stay in the static table, and Next moves the start of the view
    // forward.
    _deeds = deeds;
    BeginDeed();
}

void Self::Next() {
    // Needs a current deed, as the list must not be empty here. One deed may call this only once,
    // or the following deed would be skipped.
    _deeds = _deeds.subspan(1);
    BeginDeed();
}

void Self::BeginDeed() {
    // Holds the place where the player is not. In the forest it is ELSEWHERE, so collectWood skips
    // its first two deeds there and begins with GO_TO_FOREST; outside the forest the IN_FOREST
    // deeds are skipped. ANYWHERE never equals it.
    const Where elsewhere = CurrentRoom::IsForest() ? Where::ELSEWHERE : Where::IN_FOREST;
    while (!_deeds.empty() && _deeds.front().where == elsewhere) {
        _deeds = _deeds.subspan(1);
    }
    // Replacing the old Patience drops its question and the callbacks bound to it, so a late timer
    // or guide of the previous deed can't call Next for this one.
    _patience = std::make_unique<Patience>();
    if (!_deeds.empty()) return (this->*_deeds.front().begin)(_deeds.front());
    // Both lists end here, and _isTold tells them apart: false after the first list, true after
    // the second. Completed has to stay the last action, because it may destroy this object.
    _isTold ? Completed() : SendComplete();
}

void Self::SendComplete() {
    if (_step.id == "placeItemCraftedCollectReward") Count("complete");
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_onboarding_step",
                                                  {{"step", std::string(_step.id)}});
    Count(_step.event);
    // Only the final step has a pack to choose; the others send 0.
    const int pack = _step.id == "finalPackReward" ? FirstItemPack::GetPackIndex() : 0;
    Qelm_Multiuser::Instance().Send(OutputOnboardingStepComplete({std::string(_step.id), pack}));
}

void Self::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* reward = trama.As<IncomingOnboardingStepComplete>();
    // Only the first successful answer counts. A repeated one would otherwise start the second
    // list again while it is running.
    if (!reward || _isTold || trama.state() != Qelm_TramaResult::OPERATION_SUCCEED) return;
    _isTold = true;
    // Kept as a member, because the deeds that show it run in later frames, when the message is no
    // longer at hand.
    _reward = *reward;
    // Goes on in the next frame, when the player has the prize.
    engine::CallLater(*this, 0, {this, [this] { Begin(_step.after); }});
}

// --- Words ---

void Self::Say(const Deed& deed) {
    // The question belongs to the Patience, so it goes away together with the deed.
    _patience->question = std::make_unique<Question>(
        deed.text, deed.pose, engine::Callback<void()>{_patience.get(), Then()});
}

void Self::Tell(const Deed& deed) {
    // The words are not tied to the Patience, so replacing it in Next doesn't take the question of
    // this deed away: there is none, and the next deed starts at once.
    Presenter::Say(deed.text, deed.pose);
    Next();
}

void Self::Welcome(const Deed& deed) {
    const UI_GenericServices* services = UI_GenericServices::Current();
    _patience->question = std::make_unique<Question>(
        deed.text, deed.pose, engine::Callback<void()>{_patience.get(), [this, services] {
                                                           services->HideHand();
                                                           Next();
                                                       }});
    // The hand comes after a second, if the player hasn't answered by then: Next replaces the
    // Patience and thereby drops this call.
    engine::CallLater(*_patience, 1,
                      {_patience.get(), [services] {
                           const auto* message =
                               UI_SystemManager::Instance().GetElementByElementType(
                                   UI_ElementType::MSG_PANEL);
                           services->ShowHand({message->object().FindBelow("_btnCloseCenter")});
                       }});
}

void Self::Note(const Deed& deed) {
    auto* note =
        UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::TASK_NOTIFICATION);
    // The cast relies on the element registered as TASK_NOTIFICATION being a
    // UI_TutorialMissionNotification, which returns that type itself.
    static_cast<UI_TutorialMissionNotification*>(note)->ShowCustomNotification(
        TagUtils::GetTagImageInAtlas(deed.value), Qelm_Language::GetTextByKey(deed.text));
    engine::CallLater(*_patience, 2.5f, {_patience.get(), Then()});
}

void Self::Pause(const Deed& deed) {
    engine::CallLater(*_patience, float(deed.value), {_patience.get(), Then()});
}

// --- Things to do ---

void Self::Lead(const Deed& deed) {
    // Any result but STEP_COMPLETED counts as turning away and leads to another try.
    TutorialMissionGoManager::RunTutorialGo(
        deed.guide, {_patience.get(), [this](Guide, StepResult result) {
                         result == StepResult::STEP_COMPLETED ? Next() : LeadAgainLater();
                     }});
}

void Self::LeadAgainLater() {
    // Calls BeginDeed and not Next, so the same deed stays at the front and starts over with a new
    // Patience. Its place is checked again too: a deed for ELSEWHERE is skipped if the player has
    // entered the forest in the meantime.
    engine::CallLater(*_patience, 2, {_patience.get(), [this] { BeginDeed(); }});
}

// The guide only points at the button. The deed ends when the server has confirmed the purchase.
void Self::Buy(const Deed&) {
    Qelm_Multiuser::Instance().Suscribe(
        OutputCatalogBuyItem::Id,
        {_patience.get(), [this](const Qelm_AbstractIncomingTrama& trama) {
             // A refused purchase leaves the deed as it is, and the subscription keeps waiting for
             // the next attempt.
             if (trama.state() != Qelm_TramaResult::OPERATION_SUCCEED) return;
             // Comes before Next, so that if the guide reports its end on being stopped, the retry
             // this schedules is dropped with the Patience.
             TutorialMissionGoManager::StopMission();
             // From the first purchase on, the store offers the player the coins that he lacks.
             RoomPanels::store().GetPreviewObject().GetBuyPanel().canShowGetCredits = true;
             Next();
         }});
    // The result is ignored on purpose: even a completed guide only means that the button was
    // reached, so the player is led again until the purchase arrives.
    TutorialMissionGoManager::RunTutorialGo(
        Guide::BUY_OBJECT, {_patience.get(), [this](Guide, StepResult) { LeadAgainLater(); }});
}

// Leads the player to place his objects, until the bag is empty or the room full.
void Self::PlaceAll(const Deed&) {
    const auto finish = [this] {
        UI_SystemManager::Instance().Close(UI_ElementType::BAG);
        Next();
    };
    // Also the way out of the loop below: with two objects the guide runs twice, and the third
    // pass finds the bag empty and finishes.
    if (GameData::objectBag().GetAmountItems() == 0) return finish();
    TutorialMissionGoManager::RunTutorialGo(
        Guide::PLACE_ITEM, {_patience.get(), [this, finish](Guide, StepResult result) {
                                // One object is placed. Beginning the same deed again counts the
                                // bag anew and leads to the next object.
                                if (result == StepResult::STEP_COMPLETED) return BeginDeed();
                                // A guide that ends early while the bag is still open is taken as
                                // a full room; with the bag closed, the player has turned to
                                // something else and is led back.
                                const bool isFull =
                                    UI_SystemManager::Instance().IsElementOpen(UI_ElementType::BAG);
                                isFull ? finish() : LeadAgainLater();
                            }});
}

void Self::Collect(const Deed& deed) {
    constexpr int IdTree = 105;
    // Held by the controller and not by the Patience, because ShowCollected still needs the lesson
    // after the server's answer, several deeds later.
    _lesson = std::make_unique<StationLesson>(Type(deed.value), IdTree);
    _lesson->Ask = {_patience.get(), [this] { Next(); }};
    _lesson->NotNow = {_patience.get(), [this] { LeadAgainLater(); }};
    StationLesson::CallBirdHome(); // it may be out on another flight
    TutorialMissionGoManager::RunTutorialGo(deed.guide,
                                            {_patience.get(), [this](Guide, StepResult result) {
                                                 // Completing the guide doesn't end the deed. That is
                                                 // left to the lesson, whose Ask calls Next.
                                                 if (result != StepResult::STEP_COMPLETED)
                                                     LeadAgainLater();
                                             }});
}

void Self::GiveHeart(const Deed&) {
    UI_RoomReferences& room = *CurrentRoom::Instance()->GetRoomUIReferences();
    auto* heart = room.iconHeart->GetComponent<UI_ButtonHeart>();
    heart->ShowTutorialStatus(false);
    // The heart is held as a Ref because the button may be gone when the delay is over. The room
    // is a plain reference, so it is touched only after that check; Next is called in either case.
    const auto thank = [this, heart = engine::Ref(heart), &room](const auto&...) {
        if (heart) {
            heart->HideTutorialStatus();
            room.EnableRoomUI();
        }
        Next();
    };
    // Subscribed before the request is sent, so the answer can't arrive unheard.
    Qelm_Multiuser::Instance().Suscribe(
        IncomingRoomHeartModify::Id,
        {_patience.get(), [this, thank](const Qelm_AbstractIncomingTrama&) {
             engine::CallLater(*_patience, 2.7f, {_patience.get(), thank});
         }});
    Qelm_Multiuser::Instance().Send(OutputRoomHeartModify({true}));
}

// --- What comes of it ---

void Self::ShowCollected(const Deed&) {
    // There is no lesson if this controller never ran Collect; the deed then just waits its two
    // seconds.
    if (_lesson) _lesson->Show(_reward.listStructItemData);
    _lesson.reset();
    engine::CallLater(*_patience, 2, {_patience.get(), Then()});
}

void Self::ShowPrize(const Deed&) {
    UI_RewardPanelAuraManager::OpenFromPrizeBundleData(
        {_reward}, Qelm_Language::GetTextByKey("generic.label.awesome"),
        {.callback = {_patience.get(), [this](const auto&) {
                          // The wait starts when the reward panel reports back, not when it opens,
                          // so the next deed follows 1.75 seconds after that.
                          engine::CallLater(*_patience, 1.75f, {_patience.get(), Then()});
                      }}});
}
