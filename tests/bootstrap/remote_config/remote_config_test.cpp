/*
 * Checks what the RemoteConfig getters answer for what RemoteConfigManager has been given. A
 * package goes in through setRemoteConfig(), either parsed from JSON by send() or built in code
 * for the dates, and the static getters then find a value by entry key and line key. Both sides
 * meet in the manager singleton, so what a getter answers depends on the package that was set
 * before it.
 */
#include "bootstrap/remote_config/remote_config.h"

#include "bootstrap/remote_config/remote_config_manager.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace bootstrap {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class RemoteConfigTest : public EngineTest {
public:
    static void send(const char* text) {
        RemoteConfigManager::Instance().setRemoteConfig(
            JSONObject::read<RemoteConfigPackage>(JSONObject(text)));
    }
    static std::vector<std::string> entryIds() {
        std::vector<std::string> ids;
        for (const RemoteConfigEntry& entry :
             RemoteConfigManager::Instance().getRemoteConfigEntries()) {
            ids.push_back(entry.id);
        }
        return ids;
    }
};

TEST_F(RemoteConfigTest, AnswersWhatTheServerSaysAndElseTheDefault) {
    LogCapture log;
    EXPECT_EQ(RemoteConfig::getInt("spade", "price", 20), 20) << "nothing has come yet";
    EXPECT_EQ(log.count("[Remote config] Missing spade/price"), 1);
    // Asking before a package has come leaves no entry behind, unlike asking for rake at the end
    // of this test.
    EXPECT_THAT(entryIds(), IsEmpty());

    send(R"({"entries": [{"configLines": [{"key": "lost"}]}, {"key": "spade", "configLines": [
        {"key": "price", "dataType": 1, "intValue": 5}, {"key": "price", "dataType": 1, "intValue": 12},
        {"key": "gift", "dataType": 1, "intValue": 0}, {"key": "isBlue", "dataType": 1, "intValue": 1},
        {"key": "speed", "dataType": 3, "intValue": 1500},
        {"key": "name", "dataType": 2, "stringValue": "Digger"}, {"key": "nick", "dataType": 2},
        {"key": "beds", "dataType": 2, "stringValue": "a,,b"}, {"dataType": 1},
        {"key": "levels[0]", "dataType": 1, "intValue": 5}, {"key": "levels[1]", "dataType": 1},
        {"key": "levels[2]", "dataType": 1, "intValue": 7}]}]})");
    // Emptied so that the check for no lines further down covers just the reads of known keys.
    log.clear();
    // Of two lines with the same key the later one counts: 12, not 5.
    EXPECT_EQ(RemoteConfig::getInt("spade", "price", 20), 12);
    // An integer of 0 counts as not set, so the default wins.
    EXPECT_EQ(RemoteConfig::getInt("spade", "gift", 3), 3);
    // Fractions travel as thousandths in intValue: 1500 is 1.5.
    EXPECT_EQ(RemoteConfig::getFloat("spade", "speed"), 1.5f);
    EXPECT_EQ(RemoteConfig::getString("spade", "name"), "Digger");
    EXPECT_EQ(RemoteConfig::getString("spade", "nick", "Spade"), "Spade");
    EXPECT_TRUE(RemoteConfig::getBool("spade", "isBlue"));
    // The array ends at the first index without a value, so the 7 at levels[2] is not reached.
    EXPECT_THAT(RemoteConfig::getIntEntryArray("spade", "levels"), ElementsAre(5));
    EXPECT_THAT(RemoteConfig::readStringCommaSeparatedArray("spade", "beds"),
                ElementsAre("a", "", "b"));
    // A line without text gives no elements, while "a,,b" keeps its empty middle one.
    EXPECT_THAT(RemoteConfig::readStringCommaSeparatedArray("spade", "nick"), IsEmpty());
    EXPECT_THAT(log.lines(), IsEmpty());

    EXPECT_EQ(RemoteConfig::getFloat("spade", "price", 0.5f), 0.5f) << "it is an integer";
    EXPECT_FALSE(RemoteConfig::getBool("rake", "isBlue"));
    // One for price, whose line has another type than the one asked for, and one for rake, which
    // the package doesn't have.
    EXPECT_EQ(log.count("[Remote config] Missing"), 2);
    EXPECT_THAT(entryIds(), ElementsAre("spade", "rake"));
}

TEST_F(RemoteConfigTest, DatesAreThePlayersOwnUnlessTheyNameAZone) {
    // The player is three hours ahead of UTC. A date without a zone stays 07:00, 23:30 with Z
    // becomes 02:30 on the next day, and 07:00 at -02:30 is 09:30 UTC and so 12:30 for him.
    clock.setZoneSeconds(3 * 3600);
    struct Case {
        std::string sent;
        std::string shown;
    };
    for (const Case& c : std::initializer_list<Case>{
             {"2026-05-13T07:00:00.0000000", "2026-05-13 07:00 (DateTime)"},
             {"2026-05-13T23:30:00.1230000Z", "2026-05-14 02:30 (DateTime)"},
             {"2026-05-13T07:00:00.0000000-02:30", "2026-05-13 12:30 (DateTime)"},
             {"2026-02-30T07:00:00.0000000", ""},
             {"2026-05-13", ""},
         }) {
        SCOPED_TRACE(c.sent);
        RemoteConfigPackage package;
        RemoteConfigLine line;
        line.dataType = RemoteConfigDataType::DeviceDate;
        line.stringValue = c.sent;
        package.getOrCreate("fair").configLines.set("start", line);
        RemoteConfigManager::Instance().setRemoteConfig(package);
        // An empty text marks a date that is refused, such as 30 February or a day without a time.
        // getTime() then throws and doesn't fall back to its default, while ToString() just says
        // so.
        if (c.shown.empty()) {
            EXPECT_THROW(RemoteConfig::getTime("fair", "start", {}), std::invalid_argument);
            EXPECT_TRUE(line.ToString().find("is no date") != std::string::npos);
        } else {
            EXPECT_EQ(line.ToString(), c.shown);
        }
    }
}

} // namespace
} // namespace bootstrap
