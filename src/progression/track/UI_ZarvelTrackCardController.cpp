/*
 * Draws a step of the track on a pooled card and, for the step just reached, plays the opening of
 * its lock. SetUpCard resets what an earlier animation changed, redraws the card through
 * UpdateData, and starts Unlock if the step's status is SELECTED. Unlock is a timed routine that
 * ends by handing the step to the track's manager, which later calls ShowCheckAnimation on the
 * same card.
 */
#include "progression/track/UI_ZarvelTrackCardController.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "data/ConfigWithClient.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/ui/CanvasTweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "progression/track/UI_ZarvelTrackColStkTexController.h"
#include "progression/track/UI_ZarvelTrackManager.h"

#include <algorithm>

ENGINE_COMPONENT(UI_ZarvelTrackCardController);
ENGINE_COMPONENT(UI_ZarvelTrackCardPool);

using engine::Ease;
using engine::Seconds;
using engine::Vec2;
using engine::Vec3;

namespace {

// The scale of a step's picture on its card, since pictures are drawn in different sizes.
float GetCardScaleFactor(const ZarvelTrackCatalogItem& step) {
    struct Factor {
        ZarvelTrackType type;
        RewardType reward;
        float factor;
    };
    using enum RewardType;
    constexpr auto Level = ZarvelTrackType::UNLOCK_LEVEL;
    constexpr auto Item = ZarvelTrackType::NEW_ITEM;
    static constexpr Factor Factors[] = {
        {Level, OBJECT_LEVEL, 0.8f},  {Level, COLOR_LEVEL, 0.95f}, {Level, STICKER_LEVEL, 0.9f},
        {Level, TEXTURE_LEVEL, 0.9f}, {Item, GOLD, 1.5f},          {Item, SILVER, 1.5f},
        {Item, OBJECTS, 1.05f},       {Item, BODY_PARTS, 1.2f},    {Item, EMOJI, 0.8f},
        {Item, ANIMATIONS, 0.7f},
    };
    // Type and reward must both match: a NEW_ITEM step that gives GOLD is drawn at 1.5.
    for (const Factor& each : Factors) {
        if (each.type == step.zarvelTrackType && each.reward == step.rewardType) return each.factor;
    }
    // Steps that aren't in the table get 1 if they open a level, give an item or are the welcome,
    // and 0.8 otherwise.
    const bool isOther = step.zarvelTrackType == Level || step.zarvelTrackType == Item ||
                         step.zarvelTrackType == ZarvelTrackType::WELOCOME;
    return isOther ? 1 : 0.8f;
}

// The picture to show until the server has chosen what the player gets.
std::string_view PictureOfKind(RewardType reward) {
    if (reward == RewardType::COLORS) return "Bag_Icon_Colors";
    if (reward == RewardType::STICKERS) return "Bag_Icon_Stickers";
    if (reward == RewardType::TEXTURES) return "Bag_Icon_Textures";
    return {};
}

} // namespace

void UI_ZarvelTrackCardController::Fields(engine::FieldList& f) {
    Qelm_UI_Card::Fields(f);
    f("_txtLevel", _txtLevel)("_txtDesc", _txtDesc)("_txtWelcome", _txtWelcome);
    f("_cardLocked", _cardLocked)("_cardChecked", _cardChecked)("_cardSelected", _cardSelected);
    f("_imgLock", _imgLock)("_imgLockOpen", _imgLockOpen)("_imgChequed", _imgChequed);
    f("_imgStar", _imgStar)("_txtStar", _txtStar)("_wayDone", _wayDone);
    f("_load2dObject", _load2dObject);
    f("_zarvelTrackColStkTexController", _zarvelTrackColStkTexController);
}

void UI_ZarvelTrackCardController::OnCreated() {
    Qelm_UI_AbstractCardController::OnCreated();
    _lockOpenRect = _imgLockOpen->GetComponent<engine::RectTransform>();
    // Recorded once, before Unlock first moves the lock, so that SetUpCard can put it back there.
    _lockOpenRest = _lockOpenRect->anchoredPosition();
}

void UI_ZarvelTrackCardController::MouseDown() {
    PlaySound(AUDIO_CLIPS::ITEM_SELECT);
    Qelm_UI_AbstractCardController::MouseDown();
}

void UI_ZarvelTrackCardController::SetUpCard(const std::shared_ptr<ZarvelTrackBagItem>& step,
                                             CardCallback callback) {
    Qelm_UI_AbstractCardController::SetUpCard(step, std::move(callback));
    // The card may have been used before, and an unlock that ran or was cut short leaves the locks
    // turned, enlarged, moved or faded.
    for (engine::SceneObject* lock : {_imgLock.get(), &_imgLockOpen->object()}) {
        lock->SetLocalEuler(Vec3(0));
        lock->SetLocalScale(Vec3(1));
    }
    _lockOpenRect->SetAnchoredPosition(_lockOpenRest);
    _imgLockOpen->SetOpacity(1);
    UpdateData();
    // Unlock changes the status to UNLOCKED, so both UpdateData and this flag have to read it
    // before the routine starts.
    _flagUnlockCard = step->zarvelTrackStatus == ZarvelTrackStatus::SELECTED;
    if (_flagUnlockCard) _unlocking = StartRoutine(Unlock());
}

void UI_ZarvelTrackCardController::OnReturnToPool() {
    // An Unlock still under way would otherwise go on animating a card that now shows another
    // step, and ask for a reward.
    StopAllRoutines();
    _load2dObject->Cancel();
    _zarvelTrackColStkTexController->Cancel();
}

// --- What the step gives ---

void UI_ZarvelTrackCardController::UpdateData() {
    const ZarvelTrackBagItem& step = *itemData();
    const ZarvelTrackStatus status = step.zarvelTrackStatus;
    // The first level is the welcome step: it shows a text in place of a check mark and a reward
    // picture.
    const bool isWelcome = step.objCat->level == 1;
    _cardLocked->SetActive(status == ZarvelTrackStatus::LOCKED);
    _imgLock->SetActive(status == ZarvelTrackStatus::LOCKED);
    _cardChecked->SetActive(status == ZarvelTrackStatus::UNLOCKED);
    _imgChequed->SetActive(status == ZarvelTrackStatus::UNLOCKED && !isWelcome);
    // ShowCheckAnimation may have left the check mark enlarged.
    _imgChequed->SetLocalScale(Vec3(1));
    _cardSelected->SetActive(status == ZarvelTrackStatus::SELECTED);
    _imgLockOpen->object().SetActive(false);

    _txtLevel->SetText(std::to_string(step.objCat->level));
    const bool opensLevel = step.objCat->zarvelTrackType == ZarvelTrackType::UNLOCK_LEVEL;
    _imgStar->SetActive(opensLevel);
    if (opensLevel) _txtStar->SetText(std::to_string(step.objCat->levelToUnlock));
    _txtWelcome->object().SetActive(isWelcome);
    if (isWelcome) _txtWelcome->SetText(Qelm_Language::GetTextByKey("zarveltrack.level1.message"));
    UpdateWay();
    ShowReward();
    SetTextDescription();
}

// A card's part of the line begins halfway from the last level, and ends halfway to the next.
void UI_ZarvelTrackCardController::UpdateWay() {
    const UserInformation& user = GameData::userInformation();
    const int full = GameData::configWithClient().GetExperienceToLevelUpFromLevel(user.level);
    // The divisor is at least 1, so a level that needs no experience doesn't lead to a division by
    // zero.
    const float toNextLevel =
        static_cast<float>(user.experience) / static_cast<float>(std::max(full, 1));
    // The distance in levels from this card's level to the player's progress. At level 4 with 70
    // of 100 points, the card of level 5 gets -0.3 and is filled up to 0.2, the card of level 4
    // gets 0.7 and is filled completely, and the card of level 6 gets -1.3 and shows no line.
    const float come = static_cast<float>(user.level - itemData()->objCat->level) +
                       std::clamp(toNextLevel, 0.0f, 1.0f);
    _wayDone->SetAnchorMax({std::clamp(come + 0.5f, 0.0f, 1.0f), 1});
    _wayDone->object().SetActive(come > -0.5f); // without a width it would still be a thin line
}

void UI_ZarvelTrackCardController::ShowReward() {
    const ZarvelTrackBagItem& step = *itemData();
    const std::string_view kind = PictureOfKind(step.objCat->rewardType);
    const bool isPaint = step.objCat->zarvelTrackType == ZarvelTrackType::NEW_ITEM && !kind.empty();
    // SetData is called just for colours, stickers and textures, and returns false until one of
    // the step's items can be drawn. The picture of the kind then takes its place below.
    const bool isSwatch = isPaint && _zarvelTrackColStkTexController->SetData(step);
    _zarvelTrackColStkTexController->object().SetActive(isSwatch);

    std::string key = step.objCat->GetSnapshotName(step.structItemData);
    if (key.empty()) key = kind;
    // The swatch comes first, so the two ways to show a reward are never both active. With neither
    // a snapshot nor a picture for the kind, the card shows no picture.
    const bool isPicture = !isSwatch && !key.empty() && step.objCat->level != 1;
    _load2dObject->object().SetActive(isPicture);
    _load2dObject->object().SetLocalScale(Vec3(GetCardScaleFactor(*step.objCat)));
    if (isPicture) _load2dObject->Load(key);
}

void UI_ZarvelTrackCardController::SetTextDescription() {
    const std::string text = itemData()->objCat->GetTextDescription();
    _txtDesc->object().SetActive(!text.empty());
    _txtDesc->SetText(text);
}

// --- A new level ---

void UI_ZarvelTrackCardController::StopUnlocking() {
    // The flag stays set, so IsUnlockCard keeps finding this card until its next SetUpCard.
    StopRoutine(_unlocking);
}

engine::Routine UI_ZarvelTrackCardController::Unlock() {
    // Holding the step itself keeps it alive through the waits, and the reward asked for at the
    // end is that of the step whose lock was opened.
    const std::shared_ptr<ZarvelTrackBagItem> step = itemData();
    // Changed before the animation rather than after it, so that a card set up again for this step
    // doesn't play it a second time.
    step->zarvelTrackStatus = ZarvelTrackStatus::UNLOCKED;
    // UpdateData hid the closed lock, since the status was SELECTED and not LOCKED.
    _imgLock->SetActive(true);
    co_await Seconds(1.2f);

    PlaySound(AUDIO_CLIPS::AVATAR_OPEN);
    engine::ScaleTo(*_imgLock, Vec3(1.3f), 1).SetEase(Ease::OutExpo);
    co_await Seconds(1);

    PlaySound(AUDIO_CLIPS::ZARVEL_TRACK_UNLOCKED);
    _imgLock->SetActive(false);
    engine::SceneObject& open = _imgLockOpen->object();
    open.SetActive(true);
    // The open lock takes over at the size the closed one has grown to, so the swap doesn't jump.
    open.SetLocalScale(Vec3(1.3f));
    engine::RotateTo(open, {0, 0, -30}, 0.25f).SetEase(Ease::OutExpo);
    co_await Seconds(0.25f);
    engine::RotateTo(open, {0, 0, -20}, 0.15f).SetEase(Ease::InExpo);
    co_await Seconds(0.2f);

    // The lock hops off the card, and falls.
    engine::SlideTo(*_lockOpenRect, _lockOpenRest + Vec2(15, 50), 0.2f);
    co_await Seconds(0.2f);
    // The hop went 50 up from the rest position, and the fall ends 100 below it. The fade takes
    // 0.7 s, so the wait of 0.8 s outlasts both tweens.
    engine::SlideTo(*_lockOpenRect, _lockOpenRest + Vec2(30, -100), 0.6f).SetEase(Ease::InQuad);
    engine::FadeTo(*_imgLockOpen, 0, 0.7f).SetEase(Ease::InCirc);
    co_await Seconds(0.8f);
    // The reward is asked for only when the lock has gone. The manager is set by
    // SetZarvelTrackManager, and without one the routine just ends.
    if (_zarvelTrackManager) _zarvelTrackManager->ShowReward(*step);
}

void UI_ZarvelTrackCardController::ShowCheckAnimation() {
    PlaySound(AUDIO_CLIPS::ZARVEL_TRACK_MARK_OK);
    // The card was drawn while the step was still SELECTED, so its check mark is off although the
    // status has changed since.
    _imgChequed->SetActive(true);
    _imgChequed->SetLocalScale(Vec3(1.5f));
    engine::ScaleTo(*_imgChequed, Vec3(1), 0.8f).SetEase(Ease::OutExpo);
}
