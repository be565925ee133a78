/*
 * Keeps one table of texts per language and a pointer to the current one. XML is parsed into a new
 * table, and lookups go through the pointer alone. MakeCurrent is the one place that changes the
 * current language; it raises Changed, so that listeners can read their texts again.
 */
#include "Scripts/Qelm_Framework/Qelm_Language.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "engine/core/LineOf.h"
#include "engine/ui/Label.h"

#include <pugixml.hpp>

#include <functional>
#include <map>
#include <unordered_map>

namespace {

// is_transparent, together with std::equal_to<>, lets find and contains take a string_view without
// building a std::string.
struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
};
using Table = std::unordered_map<std::string, std::string, Hash, std::equal_to<>>;

// A std::map leaves its other entries in place when one is added or removed, which keeps
// currentLanguage valid.
std::map<std::string, Table, std::less<>> languages;
const Table* currentLanguage = nullptr;
std::string currentLanguageKey;

// "|n" stands for a line break.
std::string WithLineBreaks(std::string text) {
    // The search goes on behind the inserted break: in "a|nb" the mark is at 1, and the next
    // search starts at 2, the "b".
    for (auto at = text.find("|n"); at != text.npos; at = text.find("|n", at + 1)) {
        text.replace(at, 2, "\n");
    }
    return text;
}

struct ItemReader : pugi::xml_tree_walker {
    explicit ItemReader(Table& table) : table(table) {}
    bool for_each(pugi::xml_node& node) override {
        if (std::string_view(node.name()) == "item") {
            // A key that occurs twice keeps its last value; a missing attribute reads as empty
            // text.
            table.insert_or_assign(node.attribute("key").value(),
                                   WithLineBreaks(node.attribute("value").value()));
        }
        return true;
    }
    Table& table;
};

void MakeCurrent(std::string_view key, const Table* table) {
    // Key and table are both set before the event, so listeners already read the new language.
    currentLanguageKey = key;
    currentLanguage = table;
    Qelm_Language::Changed.Invoke();
}

} // namespace

void Qelm_Language::AddLanguageFromXMLString(std::string_view lang, std::string_view text) {
    if (languages.contains(lang)) return;
    pugi::xml_document document;
    const auto result = document.load_buffer(text.data(), text.size());
    // Checked before the table is created: a faulty text leaves no empty language behind, and the
    // same code can be registered again.
    if (!result) {
        const auto line = std::to_string(engine::LineOf(text, result.offset));
        return Qelm_DebugConsole::ErrorLog("Qelm_Language:AddLanguageFromXMLString", lang,
                                           "line " + line + ": " + result.description());
    }
    Table& table = languages[std::string(lang)];
    ItemReader reader(table);
    document.traverse(reader);
    if (!currentLanguage) MakeCurrent(lang, &table);
}

bool Qelm_Language::RemoveLanguage(std::string_view lang) {
    const auto found = languages.find(lang);
    if (found == languages.end()) return false;
    // The pointer has to go before its table does. No other language takes over.
    if (currentLanguage == &found->second) MakeCurrent({}, nullptr);
    languages.erase(found);
    return true;
}

bool Qelm_Language::SetCurrentLanguage(std::string_view lang) {
    const auto found = languages.find(lang);
    if (found == languages.end()) return false;
    // Raises Changed even if this language is current already.
    MakeCurrent(lang, &found->second);
    return true;
}

const std::string& Qelm_Language::GetCurrentLanguage() {
    return currentLanguageKey;
}

std::string Qelm_Language::GetTextByKey(std::string_view key) {
    if (!currentLanguage) return "Error Key: Not set a default language";
    const auto found = currentLanguage->find(key);
    if (found != currentLanguage->end()) return found->second;
    return "Error Key: " + std::string(key) + " does not exist";
}

void Qelm_Language::SetTextByKey(engine::Label& label, std::string_view key) {
    label.SetText(GetTextByKey(key));
}

bool Qelm_Language::ContainsKey(std::string_view key) {
    return currentLanguage && currentLanguage->contains(key);
}
