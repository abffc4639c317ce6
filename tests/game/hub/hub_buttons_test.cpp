#include "engine/ui/label.h"
#include "framework/time/time_utils.h"
#include "game/player/api.h"
#include "game/scenes/scene_test.h"
#include "game/scenes/widgets/hub_button.h"

namespace game {
namespace {

class EventButton final : public HubButton {
public:
    static void describe(ComponentClass& c) { HubButton::describe(c); }

    std::int64_t availableUntil() const override { return until; }
    void open(GameScene&) override { ++opened; }

    std::int64_t until = Always;
    int opened = 0;
};

TEST_F(SceneTest, AButtonOfTheHubIsThereForAsLongAsItsEvent) {
    registerComponents<EventButton>();
    write("Hub", R"({
        "template": "SceneGround", "Ground": {},
        "children": [{
            "Grid": { "cellHeight": 170, "cellsInLine": 1, "pivot": "Top" }, "HubButtons": { "room": 2 },
            "children": [
                { "name": "first", "template": "HubButton", "EventButton": {} },
                { "name": "second", "template": "HubButton", "EventButton": {} },
                { "name": "third", "template": "HubButton", "EventButton": {} }
            ]
        }]
    })");
    change("Hub");
    std::vector<EventButton*> buttons = scene().object().findAllInChildren<EventButton>();
    ASSERT_EQ(buttons.size(), 3);
    Object& column = *buttons[0]->object().parent();
    EXPECT_LT(column.localScale().x, 1) << "three stand where two have room";

    buttons[0]->until = HubButton::Never;
    buttons[1]->until = TimeUtilsMS::Now() + 5'000;
    play(2);
    EXPECT_FALSE(buttons[0]->object().isActive());
    EXPECT_EQ(buttons[1]->object().localPosition().y, 0) << "no gap is left";
    EXPECT_EQ(column.localScale().x, 1);
    EXPECT_EQ(buttons[1]->object().findChild("time")->findInChildren<Label>()->text().back(), 's');
    click(buttons[1]->object());
    EXPECT_EQ(buttons[1]->opened, 1);

    play(5);
    EXPECT_FALSE(buttons[1]->object().isActive()) << "it is over";
    buttons[0]->until = HubButton::Always;
    Api::Instance().notifyPlayerUpdated();
    EXPECT_TRUE(buttons[0]->object().isActive());
    EXPECT_FALSE(buttons[0]->object().findChild("time")->isActive());
}

} // namespace
} // namespace game
