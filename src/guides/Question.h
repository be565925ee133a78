#pragma once

#include "engine/core/Tween.h"

#include <string_view>

// A message from the presenter that the player must answer before anything goes on. If something
// else closes the message, it is shown again, until it is answered or this object is destroyed.
class Question : public engine::Trackable {
public:
    Question(std::string_view textKey, std::string_view pose, engine::Callback<void()> answered);

private:
    void Ask();
    void Answer();

    std::string_view _textKey, _pose;
    engine::Callback<void()> _answered;
};
