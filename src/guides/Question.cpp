/*
 * Keeps a message before the player by polling: Ask shows it whenever none of the listed elements
 * is open, then schedules itself again.
 */
#include "guides/Question.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "guides/Presenter.h"

#include <algorithm>

Question::Question(std::string_view textKey, std::string_view pose,
                   engine::Callback<void()> answered)
    : _textKey(textKey), _pose(pose), _answered(std::move(answered)) {
    Ask();
}

void Question::Ask() {
    using enum UI_ElementType;
    // An empty callback ends the polling; Answer leaves it so.
    if (!_answered) return;
    const bool isFree = std::ranges::none_of(
        std::array{MSG_PANEL, REWARD_PANEL_AURA, LEAVES_EFFECT, ZARVEL_TRACK},
        [](UI_ElementType type) { return UI_SystemManager::Instance().IsElementOpen(type); });
    if (isFree) Presenter::Say(_textKey, _pose, {this, [this](auto) { Answer(); }});
    engine::CallLater(*this, 1, {this, &Question::Ask});
}

// Calls back last: the callback may destroy this object.
void Question::Answer() {
    // Emptying the member stops Ask, and the local copy stays valid even if the call destroys this
    // object.
    const auto answered = std::exchange(_answered, {});
    answered();
}
