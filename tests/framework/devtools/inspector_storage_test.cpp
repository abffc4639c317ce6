/*
 * Reads, writes and removes entries of a key-value table that a component takes from a layout
 * resource, and numbers schema names from a pattern. The fixture puts a layout with three items in
 * place, creates the component from it and hands the tests a pointer to its table. Dropping the
 * cache between steps shows which changes reached the stored items.
 */
#include "framework/devtools/inspector_storage.h"

#include "engine/scenes/template.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "framework/devtools/game_build_settings.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace framework {
namespace {

using testing::ElementsAre;

struct Prices final : Component {
    static void describe(ComponentClass& c) { c.required("table", &Prices::table); }
    InspectorStorage<std::string, int> table;
};

class InspectorStorageTest : public EngineTest {
public:
    InspectorStorageTest() {
        registerComponents<Prices>();
        platform().resources->replace("layouts/Prices.json", R"({"Prices": {"table": {"items": [
            {"name": "corn", "value": 1}, {"name": "milk", "value": 2}, {"name": "corn", "value": 3}]}}})");
        table = &Template::named("Prices").create<Prices>().table;
    }
    InspectorStorage<std::string, int>* table;
    LogCapture log;
};

TEST_F(InspectorStorageTest, FindsWhatALayoutHolds) {
    EXPECT_EQ(table->get("corn"), 3);
    EXPECT_EQ(table->get("egg"), std::nullopt);
    EXPECT_TRUE(log.has("Key is missing egg"));
    table->set("egg", 4);
    table->set("egg", 5);
    // The repeated corn still counts, and the second egg replaced the first: 3 items and 1.
    EXPECT_EQ(table->textures().size(), 4u);
    table->resetCache();
    EXPECT_EQ(table->get("egg"), 5);
}

TEST_F(InspectorStorageTest, ForgetsAValueOnlyUntilItIsReadAfresh) {
    // Only the cached entry goes; the item from the layout stays and is read again after
    // resetCache().
    EXPECT_TRUE(table->tryRemoveValue("milk"));
    EXPECT_FALSE(table->hasKey("milk"));
    table->resetCache();
    EXPECT_TRUE(table->hasKey("milk"));
    EXPECT_FALSE(table->tryRemoveValue(std::nullopt));
    EXPECT_TRUE(log.has("[Caught][InspectorStorage] key is null"));
}

TEST(GameBuildSettingsTest, NumbersTheSchemas) {
    EXPECT_THAT(GameBuildSettings::generateSchemaList("farm{index}-{index}", 1, 2),
                ElementsAre("farm1-1", "farm2-2"));
    // Both ends count, so 3 to 1 is an empty range.
    EXPECT_THAT(GameBuildSettings::generateSchemaList("farm{index}", 3, 1), ElementsAre());
}

} // namespace
} // namespace framework
