#include "game/farm/map/building_ui.h"

#include "engine/objects/component_class.h"
#include "game/farm/map/building_base.h"
#include "game/farm/map/building_ui_panel.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/map/world_renderer.h"
#include "game/scenes/scene_test.h"

#include <gmock/gmock.h>

#include <vector>

using namespace game;
using testing::ElementsAre;

namespace {

class Field final : public BuildingBase {
public:
    bool isSelected = false;

private:
    void setBuildingSelection(bool selected) override { isSelected = selected; }
};

class GatherUI final : public BuildingUI {
public:
    int refreshed = 0;

private:
    BuildingUIType getType() const override { return BuildingUIType::FieldGather; }
    void show() override { defaultShowAnimation(); }
    void hide() override { defaultHideAnimation(true); }
    void refresh() override { ++refreshed; }
};

class BuildingUITest : public SceneTest {
public:
    BuildingUITest() {
        map.signalHideSceneUI.AddListener([this](bool hides) { hidden.push_back(hides); });
        step();
    }

    WorldRenderer& createMap() {
        registerComponents<GatherUI>();
        write("farm/FieldSpeedUp", "{}");
        write("farm/FieldGather", R"({
            "UTweenable": {},
            "Widget": { "width": 600, "height": 200 },
            "GatherUI": { "node": ".", "widget": "." }
        })");
        return Template::named("FarmMap").create<WorldRenderer>();
    }

    WorldRenderer& map = createMap();
    Field& field = Object::create("field").add<Field>();
    std::vector<bool> hidden;
};

TEST_F(BuildingUITest, AWidgetSlidesInForTheSelectedBuildingAndOutWithATapElsewhere) {
    map.setActiveBuilding(&field, BuildingUIType::FieldGather);
    EXPECT_TRUE(field.isSelected);
    Ref<GatherUI> widget = Object::findAnywhere<GatherUI>();
    ASSERT_TRUE(widget);
    EXPECT_EQ(widget->node->getPosition().y, -710) << "below the screen";
    play(0.4f);
    EXPECT_EQ(widget->node->getPosition().y, -410) << "30 above its edge";

    map.setActiveBuilding(&field, BuildingUIType::FieldGather);
    EXPECT_EQ(widget->refreshed, 1);
    EXPECT_THAT(hidden, ElementsAre(true));

    map.input->signalUnhadledClick.Invoke();
    EXPECT_FALSE(field.isSelected);
    EXPECT_THAT(hidden, ElementsAre(true, false));
    play(0.2f);
    EXPECT_TRUE(widget);
    play(0.2f);
    EXPECT_FALSE(widget);
}

TEST_F(BuildingUITest, WithoutAWidgetTheSceneStaysWhole) {
    map.setActiveBuilding(&field, BuildingUIType::FieldSpeedUp);
    EXPECT_TRUE(field.isSelected);
    EXPECT_THAT(hidden, ElementsAre());

    map.setActiveBuilding(&field, BuildingUIType::FieldGather);
    map.setActiveBuilding(&field, BuildingUIType::FieldSpeedUp);
    EXPECT_THAT(hidden, ElementsAre(true, false));
}

TEST_F(BuildingUITest, TheMapIsCoveredAsLongAsSomebodyWantsIt) {
    BuildingUIPanel& panel = *map.builderUiRoot;
    auto isCovered = [&] { return panel.clicksInterseptor->isActive(); };
    EXPECT_FALSE(isCovered());
    Claim first = panel.lockClickInterseptor();
    Claim second = panel.lockClickInterseptor();
    first.reset();
    EXPECT_TRUE(isCovered());
    second.reset();
    EXPECT_FALSE(isCovered());
}

} // namespace
