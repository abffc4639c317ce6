/*
 * Checks what a player sees of boosters and of prices in crystals: the flight of a booster to its
 * button, the count on that button, and a price with its icon. The fixture registers the
 * components and prepares a layout for the flight, and the tests then drive the widgets by time,
 * signals and clicks. Places are compared in the space of the parent, where 0 is the middle of the
 * root.
 */
#include "engine/scenes/template.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "engine/ui/ui_test.h"
#include "framework/tweens/tween_manager.h"
#include "game/boosters/booster_button.h"
#include "game/boosters/booster_fly_animation.h"
#include "game/boosters/booster_manager.h"
#include "game/components.h"
#include "game/scenes/widgets/gg_button.h"
#include "game/shops/crystals_price_label.h"

#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;

namespace {

class RewardsTest : public UiTest {
public:
    RewardsTest() {
        registerAllComponents();
        // The zone is ".", the object itself, so what flies becomes its child and can be found by
        // flying().
        platform().resources->replace("layouts/Flight.json", R"({
            "BoosterFlyAnimation": { "animationZone": ".", "prefabTableSprite": "BoardSprite" }
        })");
        Template::named("GlobalIconStorage").create();
    }
    Object& place(std::string name, Vec2 at) {
        Object& object = Object::create(std::move(name), &root);
        object.setLocalPosition(at);
        return object;
    }
    // What flies just now.
    std::vector<std::string> flying(const Object& zone) {
        std::vector<std::string> names;
        for (const Object* child : zone.children()) {
            // A picture that has landed may still be among the children for a while, so only those
            // alive and with a widget count.
            if (child->isAlive() && child->find<Widget>()) {
                names.push_back(child->name());
            }
        }
        return names;
    }
};

TEST_F(RewardsTest, ABoosterFliesToItsButton) {
    auto& flight = Template::named("Flight").create<BoosterFlyAnimation>(&root);
    bool arrived = false;
    flight.startFly({.sprite = std::make_shared<Sprite>("bomb", Image(4, 4)),
                     .flyTo = &place("to", {300, 0}),
                     .flyFrom = &place("from", {0, 0}),
                     .startSize = 80,
                     .onAnimationEnd = [&] { arrived = true; }});
    // Half of the way from 0 to 300 is 150, and the play(0.6f) below carries the flight past its
    // end.
    play(0.5f);
    // The test must stop here if nothing flies, because the next line uses the child without
    // asking whether it was found.
    ASSERT_THAT(flying(flight.object()), ElementsAre("bomb"));
    EXPECT_NEAR(flight.object().findChild("bomb")->localPosition().x, 150, 10);
    EXPECT_FALSE(arrived);
    play(0.6f);
    EXPECT_TRUE(arrived);
    EXPECT_THAT(flying(flight.object()), ElementsAre());
}

TEST_F(RewardsTest, ABoosterButtonTellsHowManyThereAre) {
    ChildPrefab slot{&add(root), Template::named("BoosterButton")};
    BoosterButton& button = *BoosterButton::createDynamic(slot, Booster::Start_Super);
    step();
    const Label& amount = *button.object().findInChildren<Label>(Search::All);
    EXPECT_EQ(amount.text(), "0");
    // The signal is sent by hand and names its booster; every button hears it and has to pass over
    // the others.
    auto changes = [](Booster booster, int quantity) {
        BoosterManager::Instance().signalBoosterQuantityChanged.Invoke(booster, quantity);
    };
    changes(Booster::Bomb, 7);
    EXPECT_EQ(amount.text(), "0") << "these are others";
    changes(Booster::Start_Super, 3);
    EXPECT_EQ(amount.text(), "3");
    // From here on a new quantity must not replace the sign, even though the signal still arrives.
    button.makeUnlimited();
    changes(Booster::Start_Super, 2);
    EXPECT_EQ(amount.text(), "∞");

    std::vector<Booster> clicked;
    button.signalOnClick.AddListener([&](Booster booster) { clicked.push_back(booster); });
    click(button.object());
    // Only the first of the two clicks is reported, so a disabled button sends nothing.
    button.setIsEnabled(false);
    click(button.object());
    EXPECT_THAT(clicked, ElementsAre(Booster::Start_Super));
}

TEST_F(RewardsTest, AnyPriceInCrystalsStandsInTheMiddle) {
    auto& price = Template::named("CrystalsPriceLabel").create<CrystalsPriceLabel>(&root);
    step();
    for (int crystals : {5, 12500}) {
        price.setPrice(crystals);
        const Label& label = *price.object().find<Label>();
        const Widget& icon = *price.object().findChild("crystal")->find<SpriteWidget>();
        // The label moves itself aside to make room for the icon, so its own position is the
        // middle of the text.
        float middle = price.object().localPosition().x;
        float right = middle + label.printedSize().x / 2;
        float left = boxIn(&root, icon.object(), icon.box()).left;
        // The left edge of the icon and the right edge of the text cancel out when the pair is
        // centred, for a short price as for a long one.
        EXPECT_NEAR(left + right, 0, 6) << crystals;
        EXPECT_LT(left, middle - label.printedSize().x / 2) << crystals;
    }
}

} // namespace
