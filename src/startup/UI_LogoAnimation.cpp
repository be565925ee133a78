/*
 * Plays a timed logo sequence when the element opens, or skips it, and both ways end in Complete,
 * which tells the listeners and then closes the element. The sequence is a coroutine whose waits,
 * not its tweens, decide when the next step starts. A static flag, set once the sequence has run
 * to its end, makes later openings skip it.
 */
#include "startup/UI_LogoAnimation.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "business/GameSettings.h"
#include "engine/core/Tween.h"
#include "engine/ui/Label.h"

ENGINE_COMPONENT(UI_LogoAnimation);

using engine::Ease;
using engine::Vec3;

bool UI_LogoAnimation::hasShown = false;

void UI_LogoAnimation::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_logoGame", _logoGame)("_txtVersion", _txtVersion);
}

void UI_LogoAnimation::OnOpen() {
    _txtVersion->object().SetActive(false);
    if (hasShown || !GameSettings::Instance().GameSettingsData().showLogo) return Complete();
    StartRoutine(Play());
}

engine::Routine UI_LogoAnimation::Play() {
    isComplete = false;
    _logoGame->SetActive(false);
    _txtVersion->object().SetActive(true);
    _txtVersion->SetText(" v(" + std::string(Qelm_Utils::GetApplicationVersion()) + ") ");
    co_await engine::EndOfFrame();

    auto& audio = AudioManager::Instance();
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_screen_show_logo");
    audio.Play(AUDIO_CLIPS::INTRO_LOGO_STRINGS);
    co_await engine::Seconds(1);

    _logoGame->SetActive(true);
    _logoGame->SetLocalScale(Vec3(0.1f, 0.1f, 1));
    engine::ScaleTo(*_logoGame, Vec3(0.8f), 0.6f).SetEase(Ease::Linear);
    audio.Play(AUDIO_CLIPS::INTRO_LOGO_IN);
    co_await engine::Seconds(0.6f);

    engine::ScaleTo(*_logoGame, Vec3(0.9f), 0.8f).SetEase(Ease::Linear);
    co_await engine::Seconds(0.8f);

    // The logo vanishes before the zoom has ended.
    audio.Play(AUDIO_CLIPS::INTRO_LOGO_OUT);
    // The cubic ease has covered (0.5 / 0.8)³, about 0.24 of the way, when the wait below ends, so
    // the logo is hidden at a scale of roughly 0.9 + 14.9 × 0.24 = 4.5, not at 15.8.
    engine::ScaleTo(*_logoGame, Vec3(15.8f), 0.8f).SetEase(Ease::InCubic);
    co_await engine::Seconds(0.5f);
    _logoGame->SetActive(false);
    co_await engine::EndOfFrame();

    hasShown = true;
    Complete();
}

// The flag is set before the event, so a listener that reads isComplete already finds it true.
void UI_LogoAnimation::Complete() {
    isComplete = true;
    if (OnLogoAnimationComplete.empty()) return;
    OnLogoAnimationComplete.Invoke();
    Close();
}
