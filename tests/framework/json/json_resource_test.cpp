/*
 * Checks that records are read from JSON resources and from text in hand, either at once or as
 * tasks that end in later frames. The fixture puts two resources in place and gathers the reported
 * percents and the log. The tasks start from an existing record, so a field that the JSON doesn't
 * set carries over into the result.
 */
#include "framework/json/json_resource.h"

#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace framework {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::ThrowsMessage;

struct Rules : JSONSupport {
    std::int32_t level = 0; // known before they are read
    // The -1 tells a record that was not read from one read without the key, which gets 0.
    std::int32_t moves = -1;
    void fromJSON(const JSONObject& json) override { moves = json.getInt("moves"); }
};

class JsonResourceTest : public EngineTest {
public:
    JsonResourceTest() {
        platform().resources->replace("rules.json", R"({"moves":7})");
        platform().resources->replace("list.json", "[1,2]");
    }
    std::vector<int> reported;
    CallbackPercents percents = [this](int value) { reported.push_back(value); };
    LogCapture log;
};

TEST_F(JsonResourceTest, ReadsAtOnceIntoANewOrAnExistingRecord) {
    EXPECT_EQ(JsonResource::readResourceFromFile<Rules>("rules").moves, 7);
    Rules existing;
    JsonResource::readResourceFromFile("rules", existing);
    EXPECT_EQ(existing.moves, 7);
    // An array at the top reads as an empty object, so moves is 0 and nothing is raised.
    EXPECT_EQ(JsonResource::readResourceFromFile<Rules>("list").moves, 0);
    // There is a resource called rules, but a path with a leading slash or a step upwards raises
    // like a missing one.
    for (const char* name : {"none", "../rules", "/rules"}) {
        EXPECT_THAT([&] { JsonResource::readResourceFromFile<Rules>(name); },
                    ThrowsMessage<std::runtime_error>(HasSubstr(name)));
    }
}

TEST_F(JsonResourceTest, ReportsItsProgress) {
    for (auto read : {&JsonResource::readResourceFromFileAsync<Rules>,
                      &JsonResource::readResourceFromFileMultiThreaded<Rules>}) {
        reported.clear();
        Rules existing;
        existing.level = 3;
        Task<std::optional<Rules>> found = read("rules", percents, existing);
        settle();
        EXPECT_EQ(found.result()->moves, 7);
        EXPECT_EQ(found.result()->level, 3);
        EXPECT_THAT(reported, ElementsAre(10, 100));

        reported.clear();
        log.clear();
        // Here a missing resource raises nothing: the result is empty, no percent is reported and
        // one line is logged.
        Task<std::optional<Rules>> missing = read("none", percents, {});
        settle();
        EXPECT_FALSE(missing.result());
        EXPECT_THAT(reported, IsEmpty());
        EXPECT_EQ(log.count("Can't load Resource none"), 1);
    }
}

TEST_F(JsonResourceTest, ReadsATextInHandWithoutHoldingUpAFrame) {
    Rules existing;
    existing.level = 3;
    for (auto read :
         {&JsonResource::readJsonMainThread<Rules>, &JsonResource::readJsonNewThreadAsync<Rules>}) {
        Task<Rules> reading = read(R"({"moves":7})", existing);
        // Even a text this short isn't finished within the call.
        EXPECT_FALSE(reading.isDone());
        settle();
        EXPECT_EQ(reading.result().moves, 7);
        EXPECT_EQ(reading.result().level, 3);
    }
}

} // namespace
} // namespace framework
