// Somebody makes flour and bread with nothing but presses and drags, also when he is clumsy or poor.

#include "engine/ui/label.h"
#include "framework/storage/key_value.h"
#include "framework/storage/secured_key_value.h"
#include "framework/texts/translation.h"
#include "framework/time/time_utils.h"
#include "game/farm/barn/buy_something_m_pop_up.h"
#include "game/farm/builder_manager.h"
#include "game/farm/factory/factory_piece_item.h"
#include "game/farm/factory/factory_pop_up.h"
#include "game/farm/factory/factory_route.h"
#include "game/farm/growth/experience_manager.h"
#include "game/farm/map/draggable_icons_scroll_view.h"
#include "game/farm/rules_manager.h"
#include "game/player/api.h"
#include "game/player/api_user_id.h"
#include "game/player/player.h"
#include "game/scenes/pop_up_background.h"
#include "game/scenes/pop_up_holder.h"
#include "game/scenes/scene_test.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/shops/crystals_manager.h"
#include "game/shops/not_enough_crystals_pop_up.h"

#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int Mill = 0;
constexpr int Wheat = 1;
constexpr int Corn = 2;
constexpr int Flour = 8;
constexpr int Bread = 9;

class FactoryPopUpTest : public SceneTest {
public:
    FactoryPopUpTest() {
        KeyValue::setPrefix("tillowmere");
        SecuredKeyValue::init(ApiUserId::getUserDeviceId());
        player().builder.farmLevel = 6;
        player().builder.barn.addProduct(Wheat, 7);
        player().builder.barn.addProduct(Corn, 1);
        player().crystals = 100;
        CrystalsManager::Instance().init();
        ExperienceManager::Instance().init();
        BuilderManager::Instance().init();
        open();
    }

    void open() {
        isLeft = false;
        scene().route<FactoryRoute>().showFactoryPopUp(Mill, [this] { isLeft = true; });
        arrive();
    }
    void close() {
        click(*popUp().popUpBackground->object().findChild("close"));
        arrive();
    }

    Player& player() { return Api::Instance().playerBypassingActions(); }
    const PlayerFactory& mill() { return *player().builder.getFactory(Mill); }
    int inBarn(int product) { return player().builder.barn.getProductQuantity(product); }

    FactoryPopUp& popUp() { return *Object::findAnywhere<FactoryPopUp>(); }
    Object& part(std::string_view path) {
        return *popUp().popUpHolder->object().findChild("content")->findChild(path);
    }
    bool shows(std::string_view path) { return part(path).isActiveInTree(); }

    Object& icon(int product) {
        for (auto* icon : popUp().object().findAllInChildren<ProductDraggableIcon>()) {
            if (icon->item().product->id == product) {
                return icon->object();
            }
        }
        throw std::out_of_range("The mill doesn't offer this product");
    }
    void pull(int product, std::string_view onto) {
        Vec2 from = pixelOf(icon(product));
        Vec2 to = pixelOf(part(onto));
        press(from);
        for (int way = 1; way <= 10; ++way) {
            drag(from + (to - from) * (static_cast<float>(way) / 10));
        }
        step();
        release(to);
    }
    // The game goes on meanwhile, and looks once in a while.
    void wait(double seconds) {
        for (; seconds > 0; seconds -= 1) {
            step(1);
        }
        play(1);
    }

    bool isLeft = false;
};

TEST_F(FactoryPopUpTest, AFingerGrindsAndBakes) {
    pull(Flour, "machine");
    play(1);
    EXPECT_EQ(mill().activeProductId, Flour);
    EXPECT_TRUE(part("rumble").isActive());
    wait(15 * 60);
    EXPECT_THAT(mill().shelfContent, ElementsAre(Flour));
    EXPECT_FALSE(part("rumble").isActive()) << "it rumbles only while it works";
    click(part("shelves/1"));
    play(1);
    EXPECT_EQ(inBarn(Flour), 1);

    pull(Bread, "boxes/4");
    play(1);
    click(part("works/speedUp"));
    EXPECT_EQ(player().crystals, 86);
    click(part("shelves/1"));
    click(part("shelves/1"));
    play(1);
    EXPECT_EQ(inBarn(Bread), 1);
    EXPECT_EQ(player().experience, 12);
    close();
    EXPECT_TRUE(isLeft);
}

TEST_F(FactoryPopUpTest, OnlyWhatIsPulledIntoTheMillIsMade) {
    click(icon(Flour));
    pull(Flour, "ingredients");
    Vec2 from = pixelOf(icon(Flour));
    press(from);
    drag(from + Vec2{200, 14}); // scrolls
    drag(from + Vec2{0, 300});
    Object& screen = popUp().object();
    screen.setActive(false); // a call comes
    screen.setActive(true);
    release(from + Vec2{0, 300});
    play(1);
    EXPECT_EQ(inBarn(Wheat), 7);
    EXPECT_THAT(mill().boxContent, IsEmpty());
}

TEST_F(FactoryPopUpTest, AFullQueueSellsNothingAndSaysSo) {
    player().builder.barn.addProduct(Wheat, 2);
    for (int i = 0; i < 3; ++i) {
        pull(Flour, "machine");
        play(1);
    }
    EXPECT_THAT(mill().boxContent, ElementsAre(Flour, Flour));
    Vec2 from = pixelOf(icon(Flour));
    press(from);
    drag(from + Vec2{0, 100});
    drag(from + Vec2{0, 300});
    step();
    EXPECT_TRUE(shows("full"));
    release(from + Vec2{0, 300});
    arrive();
    EXPECT_FALSE(shows("full"));
    EXPECT_EQ(find<BuySomethingMPopUp>(), nullptr) << "although there is no wheat left";
}

TEST_F(FactoryPopUpTest, SaysThatNoShelfIsFreeUnlessAProductIsPulled) {
    const FactoryInfo& rules = RulesManager::Instance().rules().factories.front();
    player().builder.getFactory(Mill)->shelfContent.assign(
        static_cast<std::size_t>(rules.shelves.available(0)), Flour);
    pull(Flour, "machine");
    play(1);
    EXPECT_FALSE(shows("full"));
    wait(15 * 60);
    EXPECT_TRUE(shows("full"));
    press(pixelOf(icon(Flour)));
    step();
    EXPECT_FALSE(shows("full")) << "it lies over the mill";
    release(pixelOf(icon(Flour)));
    step();
    EXPECT_TRUE(shows("full"));
    click(part("shelves/1"));
    play(1);
    EXPECT_FALSE(shows("full"));
}

TEST_F(FactoryPopUpTest, WhatIsMissingIsOfferedOnce) {
    pull(Bread, "machine"); // flour is missing
    auto buy = [&]() -> Object& {
        return *shown<BuySomethingMPopUp>().popUpHolder->object().findChild("content/buy");
    };
    EXPECT_EQ(
        buy().parent()->findChild("text")->find<Label>()->text(),
        Translation::_("You do not have enough product. Would you like to buy missing part?"));
    shown<BuySomethingMPopUp>().hideInitiated();
    arrive();
    EXPECT_THAT(mill().boxContent, IsEmpty());

    pull(Bread, "machine");
    Vec2 button = pixelOf(buy());
    click(button);
    click(button);
    arrive();
    EXPECT_EQ(mill().activeProductId, Bread);
    EXPECT_EQ(player().crystals, 90);
    EXPECT_EQ(inBarn(Flour), 0);
    EXPECT_EQ(inBarn(Corn), 0);
}

TEST_F(FactoryPopUpTest, ASecondPressBuysNothingMore) {
    const std::vector<int>& prices =
        RulesManager::Instance().rules().factories.front().boxes.prices;
    int before = player().crystals = 1000;
    Api::Instance().notifyPlayerUpdated();
    Vec2 box = pixelOf(part("boxes/3"));
    click(box);
    click(box);
    click(part("boxes/4"));
    EXPECT_EQ(mill().boxUpgrades, 1);
    EXPECT_EQ(player().crystals, before - prices[0]);
    play(1.5f);
    click(part("boxes/4"));
    EXPECT_EQ(mill().boxUpgrades, 2);
    EXPECT_EQ(player().crystals, before - prices[0] - prices[1]);
}

TEST_F(FactoryPopUpTest, WithoutCrystalsItIsSaidWhereTheyComeFromAndNothingIsLost) {
    player().crystals = 0;
    Api::Instance().notifyPlayerUpdated();
    pull(Flour, "machine");
    play(1);
    click(part("works/speedUp"));
    shown<NotEnoughCrystalsMPopUp>().hideInitiated();
    arrive();
    EXPECT_EQ(mill().activeProductId, Flour);
    EXPECT_THAT(mill().shelfContent, IsEmpty());
}

TEST_F(FactoryPopUpTest, CanBeLeftAtAnyMoment) {
    pull(Flour, "machine");
    close();
    EXPECT_TRUE(isLeft);
    EXPECT_EQ(mill().activeProductId, Flour);
    clock.pass(15 * 60);
    open();
    EXPECT_THAT(mill().shelfContent, ElementsAre(Flour));
    click(part("shelves/1"));
    close(); // while it flies
    EXPECT_EQ(inBarn(Flour), 1);
}

TEST_F(FactoryPopUpTest, WorksOnWhileTheComputerSleeps) {
    pull(Flour, "machine");
    play(1);
    pull(Flour, "machine");
    play(1);
    clock.pass(TimeUtilsMS::hours(8) / 1000.0);
    play(1);
    EXPECT_THAT(mill().shelfContent, ElementsAre(Flour, Flour));
    EXPECT_EQ(mill().activeProductId, 0);
}

TEST_F(FactoryPopUpTest, AFullBarnLeavesTheProductOnItsShelf) {
    player().builder.getFactory(Mill)->shelfContent = {Flour};
    player().builder.barn.addProduct(Corn, 100);
    Api::Instance().notifyPlayerUpdated();
    click(part("shelves/1"));
    arrive();
    EXPECT_THAT(mill().shelfContent, ElementsAre(Flour));
}

} // namespace
