/*
 * Checks the language files as plain data, without a world or any manager. The first test holds
 * each translation against the English table, the second searches the sources and the content for
 * quoted keys that no English text answers. English is the measure in both.
 */
#include "engine/core/ContentPath.h"

#include <gtest/gtest.h>
#include <pugixml.hpp>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <regex>
#include <set>
#include <string>

namespace fs = std::filesystem;

using Table = std::map<std::string, std::string>;

// Reads a file into a table sorted by key. A key that stands there twice is reported and keeps its
// first text; a file that can't be read is reported and gives an empty table.
static Table TableOf(const fs::path& file) {
    Table table;
    pugi::xml_document document;
    EXPECT_TRUE(document.load_file(file.c_str())) << file;
    for (const auto& item : document.child("language").children("item")) {
        const std::string key = item.attribute("key").value();
        EXPECT_TRUE(table.emplace(key, item.attribute("value").value()).second)
            << file << ": " << key << " stands there twice";
    }
    return table;
}

// What has to survive a translation: placeholders and markup.
static std::multiset<std::string> MarksIn(const std::string& text) {
    static const std::regex mark(R"(\{\d\}|<[^>]*>)");
    const std::sregex_iterator first(text.begin(), text.end(), mark);
    std::multiset<std::string> marks;
    for (auto each = first; each != std::sregex_iterator(); ++each)
        marks.insert(each->str());
    return marks;
}

static std::string TextOf(const fs::path& file) {
    std::ifstream stream(file);
    return {std::istreambuf_iterator<char>(stream), {}};
}

TEST(LanguageContent, EveryLanguageSaysAllThatEnglishSays) {
    const Table english = TableOf(engine::ContentPath("language/lang_en.xml"));
    ASSERT_FALSE(english.empty());
    for (const auto& [key, text] : english)
        EXPECT_FALSE(text.empty()) << key;
    for (const char* code : {"es", "pt", "fr", "de", "it", "sv", "id", "fil"}) {
        const std::string name = "language/lang_" + std::string(code) + ".xml";
        // Not const, because table[key] adds a missing key with an empty text. That is what the
        // first check finds, and it means that after the loop only surplus keys can make the sizes
        // differ.
        Table table = TableOf(engine::ContentPath(name));
        for (const auto& [key, text] : english) {
            EXPECT_FALSE(table[key].empty()) << name << " lacks " << key;
            EXPECT_EQ(MarksIn(table[key]), MarksIn(text)) << name << ": " << key;
        }
        EXPECT_EQ(table.size(), english.size()) << name << " has keys that English lacks";
    }
}

// Finds the quoted words that begin like a text key. Code may complete a key with a number, or with
// more words after a dot.
TEST(LanguageContent, EveryKeyInCodeAndScreensHasAText) {
    const Table english = TableOf(engine::ContentPath("language/lang_en.xml"));
    // lower_bound gives the first key that isn't smaller, which is the key itself if it exists, or
    // else a longer one that may begin with it. "a.step" is known through "a.step1" but not
    // through "a.steps", and "a." through whatever follows the dot.
    const auto known = [&](const std::string& key) {
        const auto found = english.lower_bound(key);
        return found != english.end() && found->first.starts_with(key) &&
               (found->first.size() == key.size() || key.back() == '.' ||
                std::isdigit(found->first[key.size()]));
    };
    std::set<std::string> families; // the part of each key before its first dot
    for (const auto& [key, text] : english)
        families.insert(key.substr(0, key.find('.')));
    // The first group is the whole key, the second the part before its first dot.
    const std::regex quoted(R"re("((\w+)\.[\w.]+)")re");

    for (const fs::path& folder : {engine::ContentPath("../src"), engine::ContentPath("")}) {
        for (const auto& file : fs::recursive_directory_iterator(folder)) {
            const std::string kind = file.path().extension();
            if (kind != ".cpp" && kind != ".h" && kind != ".xml") continue;
            // The matches point into this text, so it has to outlive the loop below.
            const std::string text = TextOf(file.path());
            for (std::sregex_iterator each(text.begin(), text.end(), quoted), end; each != end;
                 ++each) {
                // File names such as "sounds.xml" fit the pattern as well. They pass as long as no
                // key begins with that first word.
                EXPECT_TRUE(!families.contains(each->str(2)) || known(each->str(1)))
                    << file.path() << ": " << each->str(1);
            }
        }
    }
}
