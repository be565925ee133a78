#pragma once

#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"

#include <string_view>

// The figure that tells newcomers what comes next. It stands beside the text in the message pop-up.
// In the text, {0} is the player's name.
struct Presenter {
    using Answered = UI_MsgPanelManager::ResultCallback; // called when the button is pressed
    using Anchor = UI_MsgPanelManager::AnchorPanel;

    // The poses are the states of content/controllers/Presenter_Controller.xml.
    static void Say(std::string_view textKey, std::string_view pose, Answered answered = {},
                    Anchor anchor = Anchor::UPPER_RIGHT, bool showFadePanel = false);

    // Shows a hint without the figure.
    static void Note(std::string_view textKey, Answered answered = {},
                     Anchor anchor = Anchor::MIDDLE_CENTER);
};
