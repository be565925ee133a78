#pragma once

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"

#include <string>

// Short forms of calls that all screens need.
inline void PlayClick() {
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
}

inline std::string Text(std::string_view key) {
    return Qelm_Language::GetTextByKey(key);
}
