#pragma once

#include "engine/core/Tween.h"

#include <string_view>

// What the presenter says and the player has to answer before anything goes on. Whatever opens
// meanwhile closes the message; then it comes back. It ends with this.
class Question : public engine::Trackable {
public:
    Question(std::string_view textKey, std::string_view pose, engine::Callback<void()> answered);

private:
    void Ask();
    void Answer();

    std::string_view _textKey, _pose;
    engine::Callback<void()> _answered;
};
