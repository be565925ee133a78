#pragma once

#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"

#include <string_view>

// The figure that tells newcomers what comes next: it stands in the message pop-up, beside the text
// of that key, which may name the player: {0}.
struct Presenter {
    using Answered = UI_MsgPanelManager::ResultCallback; // its button has been pressed
    using Anchor = UI_MsgPanelManager::AnchorPanel;

    // The poses are the states of content/controllers/Presenter_Controller.xml.
    static void Say(std::string_view textKey, std::string_view pose, Answered answered = {},
                    Anchor anchor = Anchor::UPPER_RIGHT, bool showFadePanel = false);

    // A hint that nobody presents.
    static void Note(std::string_view textKey, Answered answered = {},
                     Anchor anchor = Anchor::MIDDLE_CENTER);
};
