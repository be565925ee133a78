#pragma once

#include <string>
#include <string_view>

struct LangKeys {
    // A label for a claim button: one of eight cheers.
    static std::string GetRandomClaimText();

    // The text key of the current language's own name.
    static std::string_view GetLabelCurrenLanguage();
};
