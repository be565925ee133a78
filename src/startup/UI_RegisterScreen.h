#pragma once

#include "data/players/UserInformation.h"
#include "startup/RegisterPhase.h"
#include "startup/UI_AbstractSignInScreen.h"

namespace engine {
class Button;
}
class BirdControllerZaredoZaded;
class UI_ChooseAvatarInputUsername;

// Where a player whom the game server does not know yet chooses a nick. If it is taken, he stays
// here to choose another.
class UI_RegisterScreen : public UI_AbstractSignInScreen {
public:
    // The provider with which the new account has signed in; set before the screen opens.
    static void SetProviderType(ProviderType providerType) { _providerType = providerType; }
    // False after the sign-in screen has been shown: it has started the music already.
    static void SetCanPlayMusic(bool canPlayMusic) { _canPlayMusic = canPlayMusic; }

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::ZAREDO_ZADED_REGISTER; }
    ZaredoZadedScreenType screenType() const override { return ZaredoZadedScreenType::REGISTER; }

protected:
    void OnStarted() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void OnRegisterUser(const std::string& userName);
    void RegisterPhaseComplete(const EventPhaseResult& phaseResult);
    void GoBack();

    static ProviderType _providerType;
    static bool _canPlayMusic;

    engine::Ref<UI_ChooseAvatarInputUsername> _chooseAvatarInputUsername;
    engine::Ref<BirdControllerZaredoZaded> _birdController;
    engine::Ref<engine::Button> _btnBack;
    std::unique_ptr<RegisterPhase> _register;
};
