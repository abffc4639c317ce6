#include "framework/ui/prefabs.h"

#include "engine/components.h"
#include "engine/objects/field_kinds.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/ui/label.h"
#include "framework/components.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace framework {
namespace {

class Slots final : public Component {
public:
    static void describe(ComponentClass& c) {
        c.required("icon", &Slots::icon);
        c.required("templates", &Slots::templates);
    }
    ChildPrefab icon;
    Ref<PrefabDictionaryBuilder_Object> templates;
};

class PrefabsTest : public EngineTest {
public:
    PrefabsTest() {
        registerEngineComponents();
        registerFrameworkComponents();
        registerComponents<Slots>();
        platform().resources->replace("layouts/Badge.json", R"({"Widget": {"width": 5}})");
        platform().resources->replace("layouts/Page.json", R"({
            "Slots": {"icon": {"parent": "place", "prefab": "Badge"}, "templates": "table"},
            "children": [
                {"name": "place", "position": [30, 0], "Widget": {"width": 200, "height": 40}},
                {"name": "table", "PrefabDictionaryBuilder_Object":
                    {"dictionary": {"second": "Badge", "first": "Badge"}}}]})");
    }
};

TEST_F(PrefabsTest, ATemplateFillsThePlaceThatALayoutGivesIt) {
    auto& slots = Template::named("Page").create<Slots>();
    Widget* badge = slots.icon.create<Widget>();
    ASSERT_TRUE(badge);
    EXPECT_EQ(badge->object().parent(), &slots.icon.parent->object());
    EXPECT_EQ(badge->width(), 200);
    EXPECT_EQ(badge->height(), 40);
    EXPECT_EQ(slots.icon.create<Label>(), nullptr);
    EXPECT_THAT(slots.templates->getKeys(), testing::ElementsAre("second", "first"));

    PrefabUtils::setDefaultAnchor(AnchorUpdate::Always);
    Widget* follower = slots.icon.create<Widget>();
    step();
    slots.icon.parent->setWidth(300);
    step();
    EXPECT_EQ(badge->width(), 200);
    EXPECT_EQ(follower->width(), 300);

    slots.icon.prefab = {};
    EXPECT_EQ(slots.icon.create<Widget>(), nullptr);
}

} // namespace
} // namespace framework
