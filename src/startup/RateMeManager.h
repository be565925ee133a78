#pragma once

#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "business/RateMeConfig.h"
#include "services/cloud/Result.h"

#include <optional>

namespace engine {
class Button;
class Label;
} // namespace engine

// Asks players to rate the game when they are likely to be pleased: when the hub has opened a few
// times, and after a new level. Remote configuration says when exactly. The phone's store asks with
// its own sheet; where there is none but the game has a page, a prompt leads there. Whoever has
// rated, or doesn't want to, is never asked again on this device.
class RateMeManager : public Qelm_Singleton<RateMeManager> {
public:
    static bool CanRate();  // the game has a page in a store
    static void RateGame(); // opens that page

    void Fields(engine::FieldList& f) override;
    void Initialize() override;

    void RequestReview();
    void Show(); // the game's own prompt
    void Hide();

private:
    engine::Routine SetRateMeConfig();
    void OnZaredoZadedRoomReady(int impression);
    void OnZarvelTrackClose(int level);

    void TicketCame(const services::Result<std::string>& result);
    void SheetClosed(const services::Result<services::Done>& result);
    void Answer(const char* status, const char* event);
    void OnButtonRatePressDown();
    void OnButtonLaterPressDown();
    void OnButtonDoNotAskAgainPressDown();

    engine::Ref<engine::SceneObject> _container, _popUp;
    engine::Ref<engine::Label> _txtTitle, _txtDesc;
    engine::Ref<engine::Label> _txtBtnGo, _txtBtnLater, _txtBtnDoNotAskAgain;
    engine::Ref<engine::Button> _btnGo, _btnLater, _btnDoNotAskAgain;
    std::optional<RateMeConfig> _rateMeConfig; // empty until it has been fetched
    bool _isAsking = false;                    // the store's sheet has been requested or is open
};
