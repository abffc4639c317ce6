/*
 * Checks a store of encrypted JSON records: who can read them, which write wins, and what pauses,
 * failed saves and unreadable data leave behind. The place of a record and its password are both
 * built from its key and the device given to init, each with an ending of its own. This lets the
 * fixture go around SecuredKeyValue and put spoiled text at place with storeText, while wheat
 * shows what a normal read makes of it. Asynchronous writes are finished by settle.
 */
#include "framework/storage/secured_key_value.h"

#include "engine/frame/thread_pool.h"
#include "engine/services/files.h"
#include "engine/services/platform.h"
#include "engine/services/preferences.h"
#include "framework/storage/crypto.h"
#include "framework/storage/key_value.h"
#include "framework/time/each_second.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace framework {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Barn : JSONSupport {
    std::int64_t wheat = 0;

    // The constructor is implicit so that a plain number can stand for a Barn, as in
    // std::vector<Barn>{1, 2}.
    Barn(std::int64_t wheat = 0) : wheat(wheat) {}
    JSONObject toJSON() const override {
        JSONObject json;
        json.set("wheat", wheat);
        return json;
    }
    void fromJSON(const JSONObject& json) override { wheat = json.getLong("wheat"); }
};

class SecuredKeyValueTest : public EngineTest {
public:
    // The device must be "device", since place and the password in storeText are spelled out for
    // it and for a record without an owner.
    SecuredKeyValueTest() {
        KeyValue::setPrefix("tillowmere");
        SecuredKeyValue::init("device");
    }
    // A missing record stays distinct from one that holds 0 wheat.
    std::optional<std::int64_t> wheat() {
        std::optional<Barn> barn = SecuredKeyValue::read<Barn>("barn");
        return barn ? std::optional(barn->wheat) : std::nullopt;
    }
    // Where and how the record "barn" is stored.
    std::string place = Crypto::hash64("barndevicekV$w7");
    void storeText(const std::string& text) {
        KeyValue::writeString(place, Crypto::encode(text, "barndeviceuQ.4"));
    }
};

TEST_F(SecuredKeyValueTest, KeepsRecordsForTheirOwnerOnly) {
    EXPECT_EQ(wheat(), std::nullopt);
    SecuredKeyValue::write("barn", Barn(5));
    SecuredKeyValue::write("barn", Barn(6), "friend");
    SecuredKeyValue::writeArray("barns", std::vector<Barn>{1, 2});
    EXPECT_EQ(wheat(), 5);
    EXPECT_EQ(SecuredKeyValue::read<Barn>("barn", {}, "friend")->wheat, 6);
    EXPECT_EQ(SecuredKeyValue::readArray<Barn>("barns").size(), 2u);

    // On another device the record isn't found, so the default 7 is returned. Going back to the
    // first device makes the old record reachable again.
    SecuredKeyValue::init("another device");
    EXPECT_EQ(SecuredKeyValue::read<Barn>("barn", Barn(7))->wheat, 7);
    SecuredKeyValue::init("device");
    SecuredKeyValue::deleteKey("barn");
    EXPECT_EQ(wheat(), std::nullopt);
    EXPECT_THAT(SecuredKeyValue::readArray<Barn>("none"), IsEmpty());
}

TEST_F(SecuredKeyValueTest, KeepsPlainTextsToo) {
    // The unclosed brace shows that a simple string is not parsed as JSON on its way back.
    SecuredKeyValue::writeSimpleString("token", "half {a record");
    SecuredKeyValue::writeSimpleString("token", "of a friend", "friend");
    EXPECT_EQ(SecuredKeyValue::readSimpleString("token"), "half {a record");
    EXPECT_EQ(SecuredKeyValue::readSimpleString("token", "none", "friend"), "of a friend");
    // An empty text reads as a missing one, so the default is returned.
    SecuredKeyValue::writeSimpleString("token", "");
    EXPECT_EQ(SecuredKeyValue::readSimpleString("token", "none"), "none");
}

TEST_F(SecuredKeyValueTest, TheNewestWriteWins) {
    struct Case {
        const char* name;
        // Runs after two queued writes of 1 and 2; left is what must remain once everything has
        // settled.
        std::function<void()> last;
        std::optional<std::int64_t> left;
    };
    for (const Case& c : std::initializer_list<Case>{
             {"asynchronous", [] { SecuredKeyValue::writeAsyncLater("barn", Barn(3)); }, 3},
             {"at once", [] { SecuredKeyValue::write("barn", Barn(3)); }, 3},
             {"asynchronous nothing", [] { SecuredKeyValue::writeAsync("barn", std::nullopt); },
              std::nullopt},
             {"deleted", [] { SecuredKeyValue::deleteKey("barn"); }, std::nullopt},
         }) {
        SCOPED_TRACE(c.name);
        SecuredKeyValue::writeAsyncLater("barn", Barn(1));
        SecuredKeyValue::writeAsyncLater("barn", Barn(2));
        // The queued writes may still be unfinished here. When they end, they must not bring back
        // 1 or 2 over a later write or deletion.
        c.last();
        settle();
        EXPECT_EQ(wheat(), c.left);
    }
}

TEST_F(SecuredKeyValueTest, AWriteIsAwaitedUntilItIsStored) {
    // The record isn't stored until settle has run, so a read before that has to be answered from
    // the pending write.
    Task<> writing = SecuredKeyValue::writeAsync("barn", Barn(4).toJSON());
    EXPECT_FALSE(writing.isDone());
    EXPECT_EQ(wheat(), 4) << "whoever reads it doesn't wait";
    settle();
    EXPECT_TRUE(writing.isDone());
    EXPECT_EQ(wheat(), 4);
}

TEST_F(SecuredKeyValueTest, APauseSavesWhatIsOnItsWayAndWhatListenersWrite) {
    auto files = std::make_shared<MemoryFiles>();
    platform().preferences = std::make_shared<Preferences>(files, "preferences");
    // This write begins during the pause itself, so the save has to wait for writes started by
    // listeners as well as for those already on their way. The listener that throws next must not
    // get in between.
    EachSecond::Instance().signalOnPause.AddListener(
        [] { SecuredKeyValue::writeAsyncLater("listener", Barn(2)); });
    EachSecond::Instance().signalOnPause.AddListener([] { throw std::runtime_error("no wheat"); });
    step();
    SecuredKeyValue::writeAsyncLater("barn", Barn(1));
    LogCapture log;
    pauseApplication(true);

    // Reading the files anew, as after a restart, shows what the pause really saved.
    platform().preferences = std::make_shared<Preferences>(files, "preferences");
    EXPECT_EQ(wheat(), 1);
    EXPECT_EQ(SecuredKeyValue::read<Barn>("listener")->wheat, 2);
}

TEST_F(SecuredKeyValueTest, ASaveThatFailsAnywhereLeavesTheOldRecordOrTheNew) {
    bool saved = false;
    // Each round lets one more change to the files succeed before the disk fails: 0, then 1, then
    // 2, until a save gets through. This breaks the save at each of its steps in turn. The limit
    // of 20 ends the loop should no save ever succeed.
    for (int changes = 0; !saved; ++changes) {
        SCOPED_TRACE(changes);
        ASSERT_LT(changes, 20);
        auto files = std::make_shared<MemoryFiles>();
        // Repairs the disk and loads the preferences again from the files, so nothing held in
        // memory can hide a loss.
        auto start = [&] {
            files->workAgain();
            platform().preferences = std::make_shared<Preferences>(files, "preferences");
        };
        start();
        // Two saves come first, so the old record is 2, and falling back as far as 1 would also
        // fail the test.
        for (std::int64_t before : {1, 2}) {
            SecuredKeyValue::write("barn", Barn(before));
            SecuredKeyValue::flush();
        }
        SecuredKeyValue::write("barn", Barn(3));
        files->failAfter(changes);
        LogCapture log;
        saved = platform().preferences->save();
        start();
        // A reported success must have stored 3. After a reported failure either record will do,
        // as the disk may have failed when the new one was already in place.
        EXPECT_TRUE(wheat() == 3 || (wheat() == 2 && !saved));
    }
}

TEST_F(SecuredKeyValueTest, AnUnreadableRecordIsKeptAsideAndReadsAsMissing) {
    struct Case {
        const char* name;
        std::function<void()> spoil;
    };
    // The cases fail at successive stages: Base64, the password, parsing the JSON, the kind of the
    // whole value, and the kind of one field. Each must read as missing and name the record in the
    // log.
    for (const Case& c : std::initializer_list<Case>{
             {"no Base64", [&] { KeyValue::writeString(place, "?"); }},
             {"another password",
              [&] { KeyValue::writeString(place, Crypto::encode(R"({"wheat":1})", "x")); }},
             {"half a record", [&] { storeText(R"({"wheat":1)"); }},
             {"an array", [&] { storeText("[1]"); }},
             {"a value of another kind", [&] { storeText(R"({"wheat":{}})"); }},
         }) {
        SCOPED_TRACE(c.name);
        c.spoil();
        std::string spoiled = KeyValue::readString(place);
        LogCapture log;
        EXPECT_EQ(wheat(), std::nullopt);
        EXPECT_TRUE(log.has("barn"));
        SecuredKeyValue::write("barn", Barn(2));
        // The spoiled text outlives the new record because it was put under a key of its own, the
        // place followed by ".unread".
        EXPECT_EQ(KeyValue::readString(place + ".unread"), spoiled);
        // An unread text already kept is not replaced, so without this the next case would find
        // the copy of this one.
        KeyValue::deleteKey(place + ".unread");
    }
}

TEST_F(SecuredKeyValueTest, TheFirstUnreadableTextStays) {
    LogCapture log;
    KeyValue::writeString(place, "first");
    // Reading is what puts the text aside, so the result is of no interest here. The second read
    // finds the ".unread" key taken and leaves it alone.
    wheat();
    KeyValue::writeString(place, "second");
    wheat();
    EXPECT_EQ(KeyValue::readString(place + ".unread"), "first");
}

TEST_F(SecuredKeyValueTest, WhatIsWrittenWhileARecordIsReadIsNotTakenForUnreadable) {
    // An array can't be read as a Barn, and 4000 letters make the text large enough for its
    // reading to last into the next frame. That leaves room for a write in between.
    storeText("[\"" + std::string(4000, 'x') + "\"]");
    std::string spoiled = KeyValue::readString(place);
    LogCapture log;
    Task<std::optional<Barn>> reading = SecuredKeyValue::readAsync<Barn>("barn");
    // The reading already has the old text in hand. What it puts aside must be that text, not the
    // good record that now stands in its place.
    SecuredKeyValue::write("barn", Barn(2));
    step();
    EXPECT_EQ(reading.result(), std::nullopt);
    EXPECT_EQ(KeyValue::readString(place + ".unread"), spoiled);
}

TEST_F(SecuredKeyValueTest, ALargeRecordTakesOneFrameMore) {
    // Up to 2287 bytes fill 3072 characters.
    for (auto [size, isLarge] : {std::pair(2287, false), std::pair(2288, true)}) {
        // A head of 16 bytes and at least one byte of padding are added. 2287 bytes become 2288 +
        // 16 = 2304, which is 3072 characters in Base64; one byte more needs another block, so
        // 2320 bytes and 3096 characters.
        std::string text = R"({"wheat":1,"x":"")";
        // Puts letters between the last two quotes and leaves one byte for the brace added below.
        // For 2287 that is 2287 - 17 - 1 = 2269 letters.
        text.insert(text.size() - 1, static_cast<std::size_t>(size) - text.size() - 1, 'x');
        storeText(text + "}");
        SCOPED_TRACE(KeyValue::readString(place).size());
        Task<std::optional<Barn>> reading = SecuredKeyValue::readAsync<Barn>("barn");
        // A text within the limit is read during the call itself, a longer one only after the
        // step.
        EXPECT_EQ(reading.isDone(), !isLarge);
        step();
        EXPECT_EQ(reading.result()->wheat, 1);
    }
}

TEST_F(SecuredKeyValueTest, HandsARecordOverInALaterFrame) {
    SecuredKeyValue::write("barn", Barn(5));
    std::vector<std::int64_t> received;
    GenericCallback<std::optional<Barn>> receive = [&](std::optional<Barn> barn) {
        // The value is there in both calls: the first finds the stored 5, the second gets its
        // default 9.
        received.push_back(barn->wheat);
    };
    SecuredKeyValue::readAsyncUiThread<Barn>("barn", {}, "", receive);
    SecuredKeyValue::readAsyncUiThread<Barn>("none", Barn(9), "", receive);
    // Nothing arrives during the call, not even a default that needs no reading, so a caller can
    // rely on its own code finishing first.
    EXPECT_THAT(received, IsEmpty());
    play(0.2f);
    EXPECT_THAT(received, ElementsAre(5, 9));
    // A missing callback is refused at once and not in the later frame.
    EXPECT_THROW(SecuredKeyValue::readAsyncUiThread<Barn>("barn", {}, "", nullptr),
                 std::invalid_argument);
}

TEST_F(SecuredKeyValueTest, MovesARecordIntoAFile) {
    auto files = std::make_shared<MemoryFiles>();
    // Without an existing folder there would be no place for the files.
    files->createFolder("data");
    platform().files = files;
    platform().dataFolder = "data";
    LogCapture log;
    EXPECT_FALSE(SecuredKeyValue::readFromFileMigrating<Barn>("barn"));
    SecuredKeyValue::write("barn", Barn(5));
    // The first migrating read finds the record in the preferences, writes it to a file and
    // deletes the original. Afterwards wheat finds nothing, while readFromFile returns the 5.
    EXPECT_EQ(SecuredKeyValue::readFromFileMigrating<Barn>("barn")->wheat, 5);
    EXPECT_EQ(wheat(), std::nullopt);
    EXPECT_EQ(SecuredKeyValue::readFromFile<Barn>("barn")->wheat, 5);
    SecuredKeyValue::writeArrayToFile("barns", std::vector<Barn>{1, 2});
    EXPECT_EQ(SecuredKeyValue::readArrayFromFile<Barn>("barns").size(), 2u);

    // Unreadable, on a disk that takes no copy of it.
    struct Ruin : JSONSupport {
        // This is valid JSON, so writing succeeds; only reading it as a Barn fails, because wheat
        // is an object and not a number.
        JSONObject toJSON() const override { return JSONObject(R"({"wheat":{}})"); }
    };
    SecuredKeyValue::writeToFile("barn", Ruin());
    files->failAfter(0);
    // The unreadable text can't be put aside on this disk, and the read must still answer that
    // there is no record instead of failing.
    EXPECT_FALSE(SecuredKeyValue::readFromFile<Barn>("barn"));
}

} // namespace
} // namespace framework
