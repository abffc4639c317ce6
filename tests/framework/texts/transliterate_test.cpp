/*
 * Pins how names are rewritten: one letter may become several (Ж gives Zh), Ó becomes a small o
 * and Θ the digit 8, while Chinese characters and emoji stay as they are.
 */
#include "framework/texts/transliterate.h"

#include <gmock/gmock.h>

namespace framework {
namespace {

TEST(Transliterate, WritesNamesInPlainLatinLetters) {
    for (auto [name, latin] : std::initializer_list<std::pair<const char*, const char*>>{
             {"", ""},
             {"Жанна", "Zhanna"},
             {"Щука", "Shuka"},
             {"Объём", "Obyom"},
             {"Ólafur", "olafur"},
             {"Ölçer", "Olcer"},
             {"Θεός", "8eos"},
             {"José ©", "Jose (c)"},
             {"農場 7 \U0001F33E!", "農場 7 \U0001F33E!"},
         }) {
        EXPECT_EQ(Transliterate::transliterate(name), latin);
    }
}

} // namespace
} // namespace framework
