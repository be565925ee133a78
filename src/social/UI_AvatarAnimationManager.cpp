/*
 * Moves a row of buttons between one shared start position and the places they had at creation.
 * OnCreated must run first, because it records those places by index and connects each button's
 * click to Chosen. ShowButtons and CloseButtons then start the slides, and closing leaves the
 * container active until HideAfterwards switches it off.
 */
#include "social/UI_AvatarAnimationManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "data/GameData.h"
#include "data/catalogs/AnimationCatalogItem.h"
#include "data/catalogs/EmojiCatalogItem.h"
#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasTweens.h"
#include "engine/ui/RectTransform.h"

ENGINE_COMPONENT(UI_AvatarAnimationManager);

static constexpr float SecondsToSlide = 0.5f;

void UI_AvatarAnimationManager::Fields(engine::FieldList& f) {
    f("buttons", buttons)("startPosition", startPosition)("_container", _container);
    f("_typeAvatarAction", _typeAvatarAction);
}

void UI_AvatarAnimationManager::OnCreated() {
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        // Ids start at 1: buttons[0] sends 1, and ShowButtons uses the same sum to ask who owns
        // what.
        const int id = static_cast<int>(i) + 1;
        buttons[i]->Clicked += {this, [this, id] { Chosen.Invoke(id); }};
        auto& rect = *buttons[i]->GetComponent<engine::RectTransform>();
        _places.push_back(rect.anchoredPosition());
        rect.SetAnchoredPosition(startPosition);
    }
}

bool UI_AvatarAnimationManager::IsOwned(int id) const {
    switch (_typeAvatarAction) {
    case TypeAvatarAction::EMOJI:
        return GameData::emojiBag().GetItemById(id) != nullptr;
    case TypeAvatarAction::ANIMATION:
        return GameData::animationBag().GetItemById(id) != nullptr;
    case TypeAvatarAction::CHAT:
        break;
    }
    return true; // everybody has all phrases
}

void UI_AvatarAnimationManager::ShowButtons() {
    // Without this, a close less than half a second ago would still hide the container under the
    // reopened buttons.
    StopRoutine(_closeCoroutine);
    _container->SetActive(true);
    AudioManager::Instance().Play(AUDIO_CLIPS::AVATAR_OPEN);
    _areButtonsVisible = true;
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        Slide(*buttons[i]->GetComponent<engine::RectTransform>(), _places[i]);
        // Checked at each opening, so an item gained in the meantime can be pressed from the next
        // opening on.
        buttons[i]->SetInteractable(IsOwned(static_cast<int>(i) + 1));
    }
}

void UI_AvatarAnimationManager::CloseButtons() {
    StopRoutine(_closeCoroutine);
    AudioManager::Instance().Play(AUDIO_CLIPS::AVATAR_CLOSE);
    _areButtonsVisible = false;
    for (const auto& button : buttons) {
        Slide(*button->GetComponent<engine::RectTransform>(), startPosition);
    }
    _closeCoroutine = StartRoutine(HideAfterwards());
}

engine::Routine UI_AvatarAnimationManager::HideAfterwards() {
    // As long as the slide, so the buttons arrive before they vanish.
    co_await engine::Seconds(SecondsToSlide);
    _container->SetActive(false);
}

void UI_AvatarAnimationManager::Slide(engine::RectTransform& rect, engine::Vec2 to) {
    // A slide still under way would pull the button towards its old target.
    engine::KillTweens(rect);
    engine::SlideTo(rect, to, SecondsToSlide).SetEase(engine::Ease::OutExpo);
}
