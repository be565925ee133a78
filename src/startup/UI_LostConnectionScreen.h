#pragma once

#include "business/RemoteConfigManager.h"
#include "startup/UI_AbstractZaredoZadedScreen.h"

namespace engine {
class Button;
class Label;
} // namespace engine

// Says why the player cannot go on: a start-up step that failed, a lost connection, a problem with
// his stored game, a ban, or the configuration's offline message. What it shows is set before it
// opens, also from another scene, and stays until the next time.
class UI_LostConnectionScreen : public UI_AbstractZaredoZadedScreen {
public:
    static void SetErrorState(ErrorID value) { _errorState = value; }
    static ErrorID errorState() { return _errorState; }
    static void SetOfflineMessageState(OfflineMessageData offlineMessageData);

    // What a moderator wrote with a ban. It isn't shown: the screen has its own words.
    static void SetReportMsg(std::string value) { _reportMsg = std::move(value); }
    static void SetReportType(int value) { _reportType = value; }
    static void SetReportHours(int value) { _hours = value; }

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override {
        return UI_ElementType::ZAREDO_ZADED_CONNECTION_LOST;
    }
    ZaredoZadedScreenType screenType() const override {
        return ZaredoZadedScreenType::CONNECTION_LOST;
    }

protected:
    void OnStarted() override;
    void OnOpen() override;

private:
    void ShowOfflineMessage();
    void OnButtonPress();

    static ErrorID _errorState;
    static OfflineMessageData _offlineMessageData;
    static std::string _reportMsg;
    static int _reportType, _hours;

    engine::Ref<engine::Button> _btnReconnect;
    engine::Ref<engine::Label> _txtButton, _textDescription;
    ZaredoZadedScreenType _whereToGo = ZaredoZadedScreenType::LOGIN;
};
