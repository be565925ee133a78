/*
 * Checks the stored settings and the language tables, which InitLanguages::Load brings together:
 * it reads the language files of a folder and takes the current language from the store or the
 * device. Store and tables are static and outlive a single test, so the tests open a new store or
 * remove languages to keep their cases apart.
 */
#include "Scripts/Qelm_Framework/InitLanguages.h"
#include "Scripts/Qelm_Framework/LangKeys.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "support/LogCapture.h"
#include "support/OwnFolder.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>

using Store = Qelm_PersistentDataManager;

TEST(StoredSettings, AMissingKeyTakesItsDefault) {
    Store::OpenInMemory();
    EXPECT_TRUE(Store::GetBoolean("on", true));
    // Reading with a default also stores it: true was saved as 1 by the line above, so the 7 is
    // not used.
    EXPECT_EQ(Store::GetInteger("on", 7), 1);
    Store::SaveInteger("on", 2);
    EXPECT_FALSE(Store::GetBoolean("on", true)) << "only 1 is yes";
    EXPECT_EQ(Store::GetString("Qelm_RateStatus", "Nothing"), "Nothing");
    EXPECT_EQ(Store::GetString("Qelm_RateStatus"), "Nothing");
}

TEST(StoredSettings, RunsAreCounted) {
    const OwnFolder folder;
    for (int run : {0, 1, 2}) {
        Store::Open(folder / "settings.db");
        EXPECT_EQ(Store::GetSessionNumber(), run);
        // Asking again does not count again; the number grows by one with each opening of the same
        // file.
        EXPECT_EQ(Store::GetSessionNumber(), run);
    }
    // Takes the store off the file before folder is destroyed at the end of the test.
    Store::OpenInMemory();
}

TEST(Language, LooksTextsUpInTheCurrentTableOnly) {
    // Items are found at any depth, and a later one replaces an earlier one with the same key. In
    // the value, |n stands for a line break.
    Qelm_Language::AddLanguageFromXMLString(
        "XA", R"(<a><item key="k" value="old"/><b><item key="k" value="a|n&lt;b&gt;"/></b></a>)");
    Qelm_Language::AddLanguageFromXMLString("XB", R"(<a><item key="other" value="x"/></a>)");
    // A table for this code already exists, so the new text is ignored as a whole.
    Qelm_Language::AddLanguageFromXMLString("XA", R"(<a><item key="k" value="ignored"/></a>)");
    EXPECT_TRUE(Qelm_Language::SetCurrentLanguage("XA"));
    EXPECT_FALSE(Qelm_Language::SetCurrentLanguage("XC"));
    EXPECT_EQ(Qelm_Language::GetTextByKey("k"), "a\n<b>");
    EXPECT_EQ(Qelm_Language::GetTextByKey("other"), "Error Key: other does not exist");

    LogCapture log;
    // Broken XML adds no language, so the code stays unknown.
    Qelm_Language::AddLanguageFromXMLString("XC", "<a><item");
    EXPECT_FALSE(Qelm_Language::SetCurrentLanguage("XC"));
    // Removing the current language leaves none selected, which gives a different error text from
    // that of an unknown key.
    EXPECT_TRUE(Qelm_Language::RemoveLanguage("XA"));
    EXPECT_EQ(Qelm_Language::GetTextByKey("k"), "Error Key: Not set a default language");
    EXPECT_TRUE(Qelm_Language::RemoveLanguage("XB"));
}

TEST(Language, IsTheStoredOneElseTheDevices) {
    const OwnFolder folder;
    for (const char* name : {"fil", "id", "sv", "it", "de", "fr", "pt", "en", "es"}) {
        std::ofstream(folder / (std::string("lang_") + name + ".xml")) << "<a/>";
    }
    // Replaces the file with one whose second line holds a byte that is not valid UTF-8. The
    // escape ends after E4 because n is no hex digit.
    std::ofstream(folder / "lang_de.xml") << "<a>\n<item key='k' value='l\xE4ngsten'/></a>";
    LogCapture log;
    struct Case {
        const char* stored;
        const char* device;
        const char* current;
        const char* kept;
    };
    // A Filipino device gets EN although lang_fil.xml exists. The stored IT beats the Swedish
    // device, and the unknown XX leads to EN but stays in the store.
    for (const Case& c : {Case{"", "sv_SE.UTF-8", "SV", "SV"},
                          {"", "fil_PH.UTF-8", "EN", "EN"},
                          {"IT", "sv_SE.UTF-8", "IT", "IT"},
                          {"XX", "de_DE.UTF-8", "EN", "XX"}}) {
        SCOPED_TRACE(c.current);
        // Adding a language that is already there has no effect, so the tables of the previous
        // case must go before the files are read again.
        for (const char* code : {"FIL", "ID", "SV", "IT", "DE", "FR", "PT", "EN", "ES"}) {
            Qelm_Language::RemoveLanguage(code);
        }
        Store::OpenInMemory();
        Store::SaveString("currentLanguage", c.stored);
        // The 1 replaces a LANG that is already set. LANGUAGE is removed because gettext gives it
        // precedence over LANG.
        setenv("LANG", c.device, 1);
        unsetenv("LANGUAGE");
        InitLanguages::Load(folder);
        EXPECT_EQ(Qelm_Language::GetCurrentLanguage(), c.current);
        EXPECT_EQ(Store::GetString("currentLanguage"), c.kept);
        EXPECT_TRUE(log.Has("lang_de.xml:2: save the file as UTF-8"));
    }
}
