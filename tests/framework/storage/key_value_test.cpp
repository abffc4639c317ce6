/*
 * Checks how numbers and switches are stored as preferences and read back, and what a pause of the
 * application saves. KeyValue puts the fixture's prefix and a dot before a key, so "lives" is kept
 * as "farm.lives". Tests that go through storage() use the full key and see what is really stored.
 */
#include "framework/storage/key_value.h"

#include "engine/services/files.h"
#include "engine/services/platform.h"
#include "engine/services/preferences.h"
#include "engine/values/log.h"
#include "framework/time/each_second.h"
#include "support/engine_test.h"

#include <limits>
#include <stdexcept>

namespace framework {
namespace {

class KeyValueTest : public EngineTest {
public:
    KeyValueTest() { KeyValue::setPrefix("farm"); }
    Preferences& storage() { return *platform().preferences; }
};

TEST_F(KeyValueTest, KeepsLongNumbersAsDecimalText) {
    // The smallest value is the hard one: without its sign, 9223372036854775808 is one too large
    // for the type, so it can't be read as a positive number and then negated.
    KeyValue::writeLong("lives", std::numeric_limits<std::int64_t>::min());
    EXPECT_EQ(storage().readText("farm.lives"), "-9223372036854775808");
    EXPECT_EQ(KeyValue::readLong("lives", 5), std::numeric_limits<std::int64_t>::min());

    struct Case {
        std::string stored;
        std::int64_t read;
    };
    // White space around the number and a single sign are accepted. Anything else gives the
    // default 5, including the last case, which is one above the largest value.
    for (const Case& c : std::initializer_list<Case>{{" +12\n", 12},
                                                     {"12abc", 5},
                                                     {"", 5},
                                                     {" ", 5},
                                                     {"+-1", 5},
                                                     {"9223372036854775808", 5}}) {
        SCOPED_TRACE(c.stored);
        KeyValue::writeString("lives", c.stored);
        EXPECT_EQ(KeyValue::readLong("lives", 5), c.read);
    }
    KeyValue::deleteKey("lives");
    EXPECT_EQ(KeyValue::readLong("lives", 5), 5);
}

TEST_F(KeyValueTest, DevelopersSwitchesHaveNoPrefixAndTakeNegativeNumbersForFalse) {
    // These are two entries, "switch" and "farm.switch". The same -1 reads as false through the
    // first reader and as true through the second.
    storage().writeInt("switch", -1);
    KeyValue::writeInt("switch", -1);
    EXPECT_FALSE(GameTestReaderBool("switch").value());
    EXPECT_TRUE(KeyValueReaderBool("switch").value());
    GameTestReaderBool("switch").setValue(true);
    EXPECT_EQ(storage().readInt("switch"), 1);
}

TEST_F(KeyValueTest, AReaderRemembersItsValueUntilRefreshed) {
    KeyValueReaderInt reader("level");
    reader.setValue(3);
    KeyValue::writeInt("level", 4);
    reader.setValue(3); // unchanged, so not written
    EXPECT_EQ(reader.value(), 3);
    // Had the repeated setValue(3) been written, it would have replaced the stored 4, and this
    // refresh would find 3.
    reader.refresh();
    EXPECT_EQ(reader.value(), 4);
}

TEST_F(KeyValueTest, APauseSavesWhatIsWrittenByTheLastListenerAlthoughAnotherFails) {
    LogCapture log;
    auto files = std::make_shared<MemoryFiles>();
    platform().preferences = std::make_shared<Preferences>(files, "preferences");
    EachSecond& driver = EachSecond::Instance();
    driver.signalOnPause.AddListener([] { KeyValue::writeInt("listener", 1); });
    driver.signalOnPause.AddListener([] { throw std::runtime_error("broken listener"); });
    // What is written here must still be part of the save, so the signal has to be raised before
    // the preferences go to the files. An exception from it is logged and doesn't prevent the
    // save.
    KeyValue::signalFinishWrites().AddListener([] {
        KeyValue::writeInt("on its way", 2);
        throw std::runtime_error("broken write");
    });
    step();
    pauseApplication(true);

    // A second Preferences over the same files knows only what was saved, not what the first still
    // holds in memory.
    Preferences afterRestart(files, "preferences");
    EXPECT_EQ(afterRestart.readInt("farm.listener"), 1);
    EXPECT_EQ(afterRestart.readInt("farm.on its way"), 2);
    EXPECT_TRUE(log.has("broken listener"));
    EXPECT_TRUE(log.has("broken write"));
}

} // namespace
} // namespace framework
