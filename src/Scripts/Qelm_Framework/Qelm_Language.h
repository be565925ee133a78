#pragma once

#include "engine/core/Callback.h"

#include <string>
#include <string_view>

namespace engine {
class Label;
}

// Every text that the player reads, by key, in the current language. A missing key shows an error
// text; no other language stands in for it.
class Qelm_Language {
public:
    // Registers a language from its table: elements <item key="" value=""/> at any depth. The first
    // registered one becomes current; a code that is known already keeps its table.
    static void AddLanguageFromXMLString(std::string_view lang, std::string_view text);
    static bool RemoveLanguage(std::string_view lang);

    static bool SetCurrentLanguage(std::string_view lang);
    static const std::string& GetCurrentLanguage(); // empty: none
    inline static engine::Event<> Changed;          // raised when another language becomes current

    static std::string GetTextByKey(std::string_view key);
    static void SetTextByKey(engine::Label& label, std::string_view key);
    static bool ContainsKey(std::string_view key);
};
