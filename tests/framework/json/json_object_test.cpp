/*
 * Pins down how JSON values are converted, defaulted, shared, written and read back. The tests
 * build objects and arrays from text or by setters, then compare what the getters or the written
 * text give. Objects and arrays are handles to shared data, so a change to a child shows in its
 * parent and a deep copy needs a test of its own. Records take part through toJSON() and
 * fromJSON().
 */
#include "engine/values/log.h"
#include "framework/json/json_extensions.h"

#include <gmock/gmock.h>

namespace framework {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

// The default level of 1 differs from the 0 that getInt() gives for a missing key, so a test can
// tell an untouched record from one read from an empty object.
struct Crop : JSONSupport {
    std::int32_t level = 1;
    OptionalText name;

    JSONObject toJSON() const override {
        JSONObject json;
        json.set("level", level);
        json.set("name", name);
        return json;
    }
    void fromJSON(const JSONObject& json) override {
        level = json.getInt("level");
        name = json.getString("name");
    }
};

TEST(JSONObject, ConvertsWhatIsStoredToTheKindAskedFor) {
    struct Case {
        const char* stored;
        std::int32_t asInt;
        std::optional<std::int64_t> asLong; // nothing: raises
        std::optional<bool> asBool;
    };
    // Halves round to the even neighbour: 12.5 gives 12, 13.5 gives 14. 3000000000 is beyond 32
    // bits, so getInt() gives 0 while getLong() holds it; 1e30 is beyond 64 bits as well and makes
    // getLong() raise. Texts are trimmed and may carry one sign, but a fraction in a text is no
    // integer, and a number in a text is no bool.
    for (const Case& c : std::initializer_list<Case>{
             {"null", 0, 0, false},
             {"true", 1, 1, true},
             {"5", 5, 5, true},
             {"5.0", 5, 5, true},
             {"12.5", 12, 12, true},
             {"13.5", 14, 14, true},
             {"-2.5", -2, -2, true},
             {"0.0", 0, 0, false},
             {"3000000000", 0, 3000000000, true},
             {"1e30", 0, {}, true},
             {"\" +12 \"", 12, 12, {}},
             {"\"12.5\"", 0, {}, {}},
             {"\"+-3\"", 0, {}, {}},
             {"\"\"", 0, {}, {}},
             {"\" True \"", 0, {}, true},
             {"\"FALSE\"", 0, {}, false},
             {"{}", 0, {}, {}},
             {"[1]", 0, {}, {}},
         }) {
        SCOPED_TRACE(c.stored);
        JSONObject json("{\"v\":" + std::string(c.stored) + "}");
        EXPECT_EQ(json.getInt("v"), c.asInt);
        if (c.asLong) {
            EXPECT_EQ(json.getLong("v"), *c.asLong);
        } else {
            EXPECT_THROW(json.getLong("v"), JSONConversionError);
        }
        if (c.asBool) {
            EXPECT_EQ(json.getBool("v"), *c.asBool);
        } else {
            EXPECT_THROW(json.getBool("v"), JSONConversionError);
        }
    }
    EXPECT_EQ(JSONObject(R"({"v":" 0.5 "})").getFloat("v"), 0.5f);
    EXPECT_THROW(JSONObject(R"({"v":"half"})").getFloat("v"), JSONConversionError);
}

TEST(JSONObject, MissingKeysAndElementsGiveDefaults) {
    JSONObject json(R"({"number":5,"none":null})");
    EXPECT_EQ(json.getString("number"), std::nullopt);
    EXPECT_EQ(json.getString("none"), std::nullopt);
    EXPECT_TRUE(json.hasKey("none"));
    // A stored null is still an element, unlike a missing key.
    EXPECT_TRUE(json.get("none"));
    EXPECT_FALSE(json.get("missing"));
    EXPECT_EQ(json.getFloat("missing"), 0);
    EXPECT_FALSE(json.getObject("number"));

    JSONArray array("[1,null]");
    EXPECT_EQ(array.getString(1), std::nullopt);
    // Past the end the default is an empty text, whereas a stored null gives none.
    EXPECT_EQ(array.getString(2), OptionalText(""));
    EXPECT_EQ(array.getInt(-1), 0);
    EXPECT_FALSE(array.getObject(9));
}

TEST(JSONObject, MalformedTextGivesAnEmptyObjectAndALogEntry) {
    struct Case {
        const char* text;
        bool logged;
    };
    // Nesting this deep has to end as a logged error; a parser that recursed without a limit would
    // run out of stack.
    std::string deep(100000, '[');
    for (const Case& c : std::initializer_list<Case>{
             {"", false},
             {"[1]", false},
             {"nul", true},
             {"{\"a\":1", true},
             {"{\"a\":\"\\u12\"}", true},
             {"{a:1}", true},
             {deep.c_str(), true},
         }) {
        SCOPED_TRACE(std::string(c.text).substr(0, 20));
        LogCapture log;
        EXPECT_EQ(JSONObject(c.text).ToString(), "{}");
        EXPECT_EQ(!log.lines().empty(), c.logged);
    }
}

TEST(JSONObject, WritesCompactTextThatReadsBack) {
    JSONObject json;
    // The quote, backslash, line break and control character are escaped, but the slash isn't.
    // U+1F33E lies beyond 16 bits and is written as the surrogate pair d83c df3e.
    json.set("text", "a\"b\\c/\n\x01 \u00e9 \U0001F33E");
    json.set("long", 4000000000L);
    json.set("half", 0.5f);
    // Written with the digits a float needs; widened to double first, it would come out as
    // 0.10000000149011612.
    json.set("tenth", 0.1f);
    json.set("one", 1.0);
    json.set("yes", true);
    json.set("none", OptionalText());
    json.set("list", std::vector<Crop>(1));
    std::string text = json.ToString();
    EXPECT_EQ(text,
              R"({"text":"a\"b\\c/\n\u0001 \u00e9 \ud83c\udf3e","long":4000000000,"half":0.5,)"
              R"("tenth":0.1,"one":1,"yes":true,"none":null,"list":[{"level":1,"name":null}]})");
    EXPECT_EQ(JSONObject(text).ToString(), text);
    EXPECT_EQ(JSONObject(text).getString("text"), json.getString("text"));
}

TEST(JSONObject, KeysKeepTheirPlaceAndTheLastOfARepeatedKeyWins) {
    // The later 3 takes the place of the first a, and text after the closing brace is ignored
    // without emptying the object.
    JSONObject json(R"({"a":1,"b":2,"a":3} and what follows)");
    EXPECT_EQ(json.ToString(), R"({"a":3,"b":2})");
    json.set("c", "x");
    json.set("a", false);
    EXPECT_EQ(json.ToString(), R"({"a":false,"b":2,"c":"x"})");
}

TEST(JSONObject, ChildrenAreSharedWithTheirParents) {
    JSONObject parent, child;
    JSONArray list;
    parent.set("child", child);
    parent.set("list", list);
    // Set after the child was stored, yet visible from the parent, since set() keeps the same data
    // and not a snapshot.
    child.set("late", 1);
    list.Add(child);
    EXPECT_EQ(parent.ToString(), R"({"child":{"late":1},"list":[{"late":1}]})");
    parent.getObject("child")->set("late", 2);
    EXPECT_EQ(child.getInt("late"), 2);
}

TEST(JSONArray, DictionariesTravelAsPairs) {
    EXPECT_EQ(JSONArray::toArrayDictionary(OrderedMap<std::int32_t, std::int32_t>{{3, 7}, {5, 1}})
                  .ToString(),
              "[[3,7],[5,1]]");
    // [1] is too short and 5 is no array, so both are skipped; the 9 of [5,1,9] is ignored. The
    // second 3 overwrites 7 with 8.
    EXPECT_THAT(JSONArray::readDictionaryFromInts(JSONArray("[[3,7],[1],5,[5,1,9],[3,8]]")),
                ElementsAre(Pair(3, 8), Pair(5, 1)));
    // 7 is no text, so its pair is dropped instead of getting a converted key.
    EXPECT_THAT(JSONArray::readDictionaryFromStringsFloats(JSONArray(R"([["a",0.5],[7,1]])")),
                ElementsAre(Pair("a", 0.5f)));
    EXPECT_THAT(JSONArray::readDictionaryFromStrings(std::nullopt), IsEmpty());

    // Here a key gathers its values, so 1 gets 5 and 7, and an element must have exactly two
    // parts: [1,2,3] is dropped, not cut short.
    auto lists =
        JSONArray::readDictionaryFromIntPairList(JSONArray("[[1,5],[2,6],[1,7],[3],[1,2,3]]"));
    EXPECT_THAT(lists, ElementsAre(Pair(1, ElementsAre(5, 7)), Pair(2, ElementsAre(6))));
    EXPECT_EQ(JSONArray::toIntPairArrayDictionary(lists).ToString(), "[[1,5],[1,7],[2,6]]");
}

TEST(JSONArray, EnumeratorsAreWalkedOnceAndSeeLateElements) {
    JSONArray array("[1,2]");
    JsonEnumerable<std::int32_t> numbers = array.getIntEnumerator();
    std::vector<std::int32_t> seen;
    for (std::int32_t number : numbers) {
        if (number == 1) {
            // Added in mid-walk and still seen, so the end is checked against the live array.
            array.Add(3);
        }
        seen.push_back(number);
    }
    EXPECT_THAT(seen, ElementsAre(1, 2, 3));
    array.Add(4);
    // The walk is used up; the 4 added afterwards does not reopen it.
    EXPECT_TRUE(numbers.begin() == numbers.end());
}

TEST(JsonExtensions, RecordsUnderAKey) {
    JSONObject json(R"({"crop":{"level":4,"name":"Wheat"},"crops":[{"level":2},7],"number":1})");
    EXPECT_EQ(JsonExtensions::readKey<Crop>(json, "crop").name, "Wheat");
    // A number is no object, so the record keeps its default level of 1; reading it from an empty
    // object would have given 0.
    EXPECT_EQ(JsonExtensions::readKey<Crop>(json, "number").level, 1);
    EXPECT_FALSE(JsonExtensions::readOptionalKey<Crop>(json, "number"));

    // An element that is no object still gives a record, which read from an empty one.
    std::vector<Crop> crops = JsonExtensions::readArray<Crop>(json, "crops");
    ASSERT_EQ(crops.size(), 2u);
    EXPECT_EQ(crops[0].level, 2);
    EXPECT_EQ(crops[1].level, 0);

    // An empty optional leaves the old value in place: the level is still 4.
    JsonExtensions::set(json, "crop", std::optional<Crop>());
    EXPECT_EQ(JsonExtensions::readKey<Crop>(json, "crop").level, 4);
    JsonExtensions::set(json, "crop", Crop());
    EXPECT_EQ(JsonExtensions::readKey<Crop>(json, "crop").level, 1);
}

TEST(JsonExtensions, ADeepCopySharesNothing) {
    // Both methods pass the same handle on, so a plain copy of the record would share its crops
    // with the original.
    struct Field : JSONSupport {
        JSONObject crops;
        JSONObject toJSON() const override { return crops; }
        void fromJSON(const JSONObject& json) override { crops = json; }
    };
    Field field;
    field.crops.set("wheat", 1);
    Field copy = Clonner::DeepClone(field);
    field.crops.set("wheat", 2);
    EXPECT_EQ(copy.crops.getInt("wheat"), 1);
}

TEST(JsonExtensions, ReadsEveryFormOfAGuid) {
    constexpr const char* written = "0123abcd-4567-89ef-0123-456789abcdef";
    for (const char* form :
         {written, "{0123ABCD-4567-89EF-0123-456789ABCDEF}",
          "(0123abcd-4567-89ef-0123-456789abcdef)", "0123abcd456789ef0123456789abcdef",
          "{0123abcd456789ef0123456789abcdef}"}) {
        EXPECT_EQ(JsonExtensions::stringToGuid(form).toString(), written) << form;
    }
    // A digit too few, a digit that isn't hexadecimal, unmatched brackets and wrong separators
    // give the zero GUID; nothing is raised.
    for (const char* wrong :
         {"", "{", "0123abcd-4567-89ef-0123-456789abcde", "0123abcd-4567-89ef-0123-456789abcdeg",
          "{0123abcd-4567-89ef-0123-456789abcdef)", "0123abcd+4567+89ef+0123+456789abcdef"}) {
        EXPECT_TRUE(JsonExtensions::stringToGuid(wrong).isZero()) << wrong;
    }
    JSONObject json;
    Guid guid = Guid::make();
    JsonExtensions::set(json, "id", guid);
    EXPECT_EQ(JsonExtensions::getGuid(json, "id"), guid);
    EXPECT_FALSE(guid == Guid::make());
}

// The servers' readers tell floats from integers by the point.
TEST(JSONObject, WritesRoundFloatsInFull) {
    JSONObject json;
    json.set("a", 100000.0f);
    json.set("b", 1e-7);
    json.set("c", 1e300);
    EXPECT_EQ(json.ToString(), R"({"a":100000,"b":0.0000001,"c":1.0e+300})");
}

} // namespace
} // namespace framework
