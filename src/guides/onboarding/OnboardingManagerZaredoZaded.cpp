/*
 * Points the player to the right exit of the hub. Whenever the hub's room is ready during the
 * onboarding, the handler looks for the current step in two lists, then leaves one button enabled
 * and, for one of the steps, has the presenter speak.
 */
#include "guides/onboarding/OnboardingManagerZaredoZaded.h"

#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "guides/Presenter.h"
#include "startup/UI_ZaredoZadedReferences.h"
#include "tutorials/TutorialStatusId.h"

#include <algorithm>

ENGINE_COMPONENT(OnboardingManagerZaredoZaded);

void OnboardingManagerZaredoZaded::OnStarted() {
    UI_ZaredoZadedScreen::OnZaredoZadedRoomReady +=
        {this, &OnboardingManagerZaredoZaded::OnZaredoZadedRoomReady};
}

// Leaves the buttons alone during steps that aren't listed: these can go on anywhere.
void OnboardingManagerZaredoZaded::OnZaredoZadedRoomReady(int) {
    if (!TutorialStatusId::OnboardingRunning()) return;
    constexpr std::string_view atHome[] = {"publicRoomWelcome", "homePackReward",
                                           "placeFirstItems",   "buyItem",
                                           "placeItemBought",   "placeItemCrafted"};
    constexpr std::string_view inForest[] = {"collectWood", "collectBubble", "collectBird",
                                             "craftItem"};
    const std::string& step = GameData::userInformation().onboardingStatus.onboardingID;
    // "craftItem" is found in inForest and leads to FOREST; "buyItem" is found only in atHome and
    // leads to MY_ROOMS.
    const bool isForest = std::ranges::count(inForest, step) > 0;
    if (!isForest && std::ranges::count(atHome, step) == 0) return;
    auto& references = *GetComponent<UI_ZaredoZadedReferences>();
    // All go off first: in the other order this call would switch off the chosen button too.
    references.DisableButtons();
    references.EnableButton(isForest ? ZaredoZadedButtons::FOREST : ZaredoZadedButtons::MY_ROOMS);
    // Said again at each return to the hub while this step lasts.
    if (step == "homePackReward")
        Presenter::Say("onboarding.zaredoZaded.welcome.msg1", "Presenting 2");
}
