/*
 * Checks which language the Translation singleton settles on, how it looks up and fills texts, and
 * how tables are read from CSV or JSON. The fixture's constructor gives the singleton its
 * languages, their synonyms and a small table. Tests then change the device locale, the saved
 * language or a preference and have the singleton choose again through init() or resetLanguage()
 * before they look at texts. The last test does without the fixture and holds the real table to
 * its rules.
 */
#include "framework/texts/translation.h"

#include "engine/services/device.h"
#include "engine/services/platform.h"
#include "engine/services/preferences.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "framework/loading/loading_task_list.h"
#include "framework/loading/loading_task_runner.h"
#include "framework/texts/json_translations.h"
#include "framework/texts/localisation_csv.h"
#include "framework/texts/time_format.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <regex>
#include <set>

namespace framework {
namespace {

using testing::ElementsAre;

class TranslationTest : public EngineTest {
public:
    TranslationTest() {
        Translation& translation = Translation::Instance();
        translation.setSupportedLanguages(
            {"en", "ru", "de", "fr", "es", "pt", "it", "ja", "zh_CN"});
        translation.setLanguageSynonims(
            {{"ca", "es"}, {"zh_TW", "zh_CN"}, {"zh", "zh_CN"}, {"uk", "ru"}});
        // Both empty cells matter: "Level {count}" has no English text and "Play" no German one,
        // so a lookup can be seen to fall back to the key.
        platform().resources->replace("localisation.csv", "KEY,en,de\n"
                                                          "Level {count},,Stufe {count}\n"
                                                          "Play,Play!,\n");
        // Member initialisers run before this body, so the device exists although it is declared
        // below. The fixture keeps its own pointer to change the locale later.
        platform().device = device;
    }
    std::shared_ptr<ScriptedDevice> device = std::make_shared<ScriptedDevice>();
};

TEST_F(TranslationTest, SpeaksTheLanguageOfThePlayerOrElseOfTheDevice) {
    struct Case {
        std::string chosen;
        Locale device;
        std::string language;
    };
    // A saved "r" doesn't match ru by its beginning, so the device's de wins, while "pt_BR" loses
    // its region and gives pt. Synonyms lead a device set to uk to ru, but a saved "uk_UA" ends at
    // en.
    for (const Case& c : std::initializer_list<Case>{
             {"ru", {"de", "DE"}, "ru"},
             {"r", {"de", "DE"}, "de"},
             {"", {"pt", "BR"}, "pt"},
             {"pt_BR", {}, "pt"},
             {"", {"uk", "UA"}, "ru"},
             {"uk_UA", {}, "en"},
             {"", {"ca", "ES"}, "es"},
             {"", {"zh", "TW"}, "zh_CN"},
             {"", {"zh", ""}, "zh_CN"},
             {"", {"ko", "KR"}, "en"},
             {"", {"", ""}, "en"},
         }) {
        SCOPED_TRACE(c.chosen + "/" + c.device.language + "_" + c.device.region);
        // Both inputs are set before resetLanguage(), so language() has to choose from this case's
        // values and not from those of the case before.
        device->deviceLocale = c.device;
        Translation::saveLanguage(c.chosen);
        Translation::resetLanguage();
        EXPECT_EQ(Translation::language(), c.language);
    }
}

TEST_F(TranslationTest, FillsThePlaceholdersOneAfterTheOther) {
    EXPECT_EQ(Translation::_("Level {count}", {{"count", "7"}}), "Level 7");
    device->deviceLocale = {"de", "AT"};
    Translation::Instance().init();
    EXPECT_EQ(Translation::_("Level {count}"), "Stufe {count}");
    EXPECT_EQ(Translation::_("Level {count}", {{"count", "7"}}), "Stufe 7");
    // Inserted text is searched for the later names but not again for its own: count gives "Stufe
    // {count}{name}", then name gives "Stufe {count}3". Searching again for {count} would go on
    // without end.
    EXPECT_EQ(Translation::_("Level {count}", {{"count", "{count}{name}"}, {"name", "3"}}),
              "Stufe {count}3");
}

TEST_F(TranslationTest, WhatHasNoTranslationReadsAsItsKey) {
    device->deviceLocale = {"de", "DE"};
    Translation::Instance().init();
    LogCapture log;
    // The German cell is empty, so the key comes back and not the English "Play!". A known key
    // without a text isn't logged, an unknown one is, once for both lookups.
    EXPECT_EQ(Translation::_("Play"), "Play");
    EXPECT_TRUE(log.lines().empty());
    EXPECT_EQ(Translation::_("Unheard of"), "Unheard of");
    EXPECT_EQ(Translation::_("Unheard of"), "Unheard of");
    EXPECT_EQ(log.count("Unheard of"), 1);
}

TEST_F(TranslationTest, DebugModeReversesTextsThatComeFromHere) {
    platform().preferences->writeInt("translationsDebug", 1);
    LogCapture log;
    Translation::Instance().init();
    // The text is filled first and reversed afterwards, hence "21". The é takes two bytes in UTF-8
    // and must be moved as one character.
    EXPECT_EQ(Translation::_("Fée {count}", {{"count", "12"}}), "21 eéF");
}

TEST_F(TranslationTest, LoadsJsonResourcesInsteadOfTheTable) {
    // Texts belong to keys by their place in the list. The empty German text in the last place
    // therefore makes "Go" read as its key.
    platform().resources->replace("translations/keys.json",
                                  R"({"values":["",  "Play","Stop","Go"]})");
    platform().resources->replace("translations/de.json", R"({"values":["", "Los","Halt",""]})");
    platform().resources->replace("translations/ru.json", R"({"values":["", "short"]})");
    Translation& translation = Translation::Instance();
    translation.setStorageEngine(Translation::StorageEngine::JsonStorage);
    LogCapture log;
    auto load = [&](const char* language) {
        Translation::saveLanguage(language);
        Translation::resetLanguage();
        // Until the loading task has run, the key is shown, even for German the second time.
        EXPECT_EQ(Translation::_("Play"), "Play");
        LoadingTaskExecutor::execute(translation.getLoadingTask());
        settle();
        return Translation::_("Play") + Translation::_("Stop") + Translation::_("Go");
    };
    EXPECT_EQ(load("de"), "LosHaltGo");
    EXPECT_EQ(load("ru"), "PlayStopGo"); // its list doesn't fit the keys
    EXPECT_EQ(load("fr"), "PlayStopGo"); // it has none
    EXPECT_EQ(load("de"), "LosHaltGo");
    // One of these lines is for the keys, which are read once for all four calls.
    EXPECT_EQ(log.count("load language:"), 4);
    EXPECT_EQ(log.count("load language:keys"), 1);
}

TEST_F(TranslationTest, KeepsNoTextsUnderAnEmptyLanguage) {
    TranslationStorage storage;
    int finished = 0;
    // The caller still hears that loading has finished, or whoever waits for it would wait
    // forever.
    LoadingTaskExecutor::execute(
        LoadingTasksExtensions::toV1(storage.getLoadingTaskV2("", [&] { ++finished; })));
    settle();
    EXPECT_EQ(finished, 1);
    EXPECT_FALSE(storage.getLanguage(""));
}

TEST_F(TranslationTest, ReadsQuotedCells) {
    // Inside quotes, commas and line breaks belong to the cell and a doubled quote stands for one.
    // A blank line gives no row, and the last row needs no line break.
    EXPECT_THAT(LocalisationCsv::parse("a,\"b,\r\n\"\"c\"\"\",\r\n\n,d"),
                ElementsAre(ElementsAre("a", "b,\r\n\"c\"", ""), ElementsAre("", "d")));
}

// The shipped table. Russian is kept complete, so that one language always shows what is missing.
TEST(LocalisationTable, TranslatesEachKeyWithItsPlaceholders) {
    OptionalText table = Resources().read("localisation.csv");
    ASSERT_TRUE(table);
    auto placeholders = [](const std::string& text) {
        static const std::regex placeholder("\\{[^}]*\\}");
        // A multiset ignores the order, which differs between languages, but notices a placeholder
        // that is used twice in one text and once in the other. The regex is static because the
        // iterators point to it.
        return std::multiset<std::string>(
            std::sregex_token_iterator(text.begin(), text.end(), placeholder), {});
    };
    std::vector<LocalisationCsv::Row> rows = LocalisationCsv::parse(*table);
    EXPECT_THAT(rows.front(),
                ElementsAre("KEY", "en", "ru", "de", "fr", "es", "pt", "it", "ja", "zh_CN"));
    std::set<std::string> keys;
    for (const LocalisationCsv::Row& row : rows) {
        SCOPED_TRACE(row.front());
        EXPECT_TRUE(keys.insert(row.front()).second) << "twice";
        // Stops the test at a row of the wrong length, before cells are read by index. Index 2 is
        // the Russian column.
        ASSERT_EQ(row.size(), rows.front().size());
        EXPECT_NE(row[2], "");
        for (const std::string& text : row) {
            EXPECT_TRUE(text.empty() || placeholders(text) == placeholders(row.front())) << text;
        }
    }
}

} // namespace
} // namespace framework
