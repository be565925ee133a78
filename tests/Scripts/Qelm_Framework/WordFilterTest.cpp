/*
 * Runs phrases through the word filter and compares both the verdict and the text that would be
 * shown. Denied words are replaced by three dots together with the spaces or signs inside them,
 * while the rest of the phrase stays as typed. Phrases that merely resemble a denied word must
 * pass.
 */
#include "Scripts/Qelm_Framework/WordFilter.h"

#include <gtest/gtest.h>

using Status = WordFilter::PHRASE_RESULT_STATUS;

TEST(WordFilterTest, FindsWordsBehindEveryDisguise) {
    const WordFilter filter;
    struct Case {
        const char* phrase;
        Status status;
        const char* shown;
    };
    for (const Case& each : {
             Case{"Hola, ¿qué tal?", Status::PASS, "Hola, ¿qué tal?"},
             Case{"", Status::PASS, ""},
             Case{"heeello  you", Status::PASS, "heeello  you"},
             Case{"La sexta, vale", Status::PASS, "La sexta, vale"}, // on the white list
             Case{"hola SEX amigo", Status::DENY, "hola ... amigo"},
             Case{"f.u.c.k", Status::DENY, "..."},
             Case{"so p0rn", Status::DENY, "so ..."},
             Case{"fuuuuck off", Status::DENY, "... off"},
             Case{"s e x", Status::DENY, "..."},
             Case{"oh, fu - ck", Status::DENY, "..."},
             Case{"fuc k", Status::DENY, "..."},
             Case{"concha de tu madre", Status::DENY, "..."},
             Case{"Put a lamp here", Status::PASS, "Put a lamp here"}, // "puta", but by chance
             Case{"What happened?", Status::PASS, "What happened?"},   // on the white list
             Case{"Yes, exactly", Status::PASS, "Yes, exactly"}, // "sex", but across two words
             Case{"CABRÓN", Status::DENY, "..."},
             Case{"\xff\xfe broken", Status::PASS, "\uFFFD\uFFFD broken"},
         }) {
        const auto result = filter.FilterPhrase(each.phrase);
        EXPECT_EQ(result.status, each.status) << each.phrase;
        // A passed phrase keeps its doubled letters and spaces, so the filter must not return the
        // simplified form it compares. Only bytes that are not valid UTF-8 change, each into one
        // replacement character.
        EXPECT_EQ(result.finalPhrase, each.shown);
    }
}
