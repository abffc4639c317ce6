// He wants his carrots now, has no crystals, and buys some. Meanwhile the server answers.
#include "engine/services/phone.h"
#include "framework/time/time_utils.h"
#include "game/farm/animals/animal_house_manager.h"
#include "game/farm/animals/animal_house_pop_up.h"
#include "game/farm/animals/animal_item.h"
#include "game/farm/animals/animal_speed_up_pop_up.h"
#include "game/farm/builder_manager.h"
#include "game/farm/factory/factory_piece_item.h"
#include "game/farm/factory/factory_pop_up.h"
#include "game/farm/factory/factory_route.h"
#include "game/farm/farm_hub.h"
#include "game/farm/fields/field_building.h"
#include "game/scenes/messages/message_pop_up.h"
#include "game/scenes/tutorial/lesson_step.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/shops/coins_pop_up_one_row.h"
#include "game/shops/crystals_manager.h"
#include "game/shops/crystals_pop_up.h"
#include "game/shops/payments_manager.h"

#include <functional>

namespace game {
namespace {

constexpr int Flour = 8;

class FinishForCrystals : public FarmHub {
public:
    static Player& player() { return Api::Instance().playerBypassingActions(); }
    template <class T> Object& part(const Object& of) { return of.findInChildren<T>()->object(); }

    // Each purchase brings an answer of the server, in which something has changed.
    struct AnsweringStore : Store {
        std::function<void(PlayerBuilder&)> change;
        bool isAvailable() override { return true; }
        Task<OptionalText> purchase(std::string) override {
            co_await nextFrame();
            player().crystals = 500;
            change(player().builder);
            Api::Instance().notifyPlayerUpdated();
            co_return "paid";
        }
    };
    std::shared_ptr<AnsweringStore> store = std::make_shared<AnsweringStore>();

    void openWithoutCrystals() {
        player().crystals = 0;
        CrystalsManager::Instance().init();
        BuilderManager::Instance().init();
        platform().store = std::make_shared<Store>();
        open(20);
        platform().store = store;
        Template::named("GlobalIconStorage").create(&scene().object());
    }
    void buyCrystals() {
        ASSERT_TRUE(find<CrystalsPopUp>());
        click(part<CandyButton>(part<CoinsPopUpOneRow>(shown<CrystalsPopUp>().object())));
        for (int i = 0; i < 5; ++i) {
            arrive();
            if (auto* told = find<MessagePopUp>()) {
                told->hideInitiated();
            }
        }
    }
};

struct Place {
    const char* name;
    void (*begin)(PlayerBuilder& farm);
    std::int64_t& (*begunAt)(PlayerBuilder& farm);
    void (*finish)(FinishForCrystals& t);
};

const Place Places[]{
    {"field", [](PlayerBuilder& farm) { farm.getField(0)->product = BarnProductId::Wheat; },
     [](PlayerBuilder& farm) -> std::int64_t& { return farm.getField(0)->time; },
     [](FinishForCrystals& t) {
         const Object& field = t.map().getIsoById("field-0")->objectTransform->object();
         t.map().setActiveBuilding(field.find<FieldBuilding>(), BuildingUIType::FieldSpeedUp);
         t.arrive();
         t.click(t.part<CandyButton>(t.map().activeBuildingUI()->object()));
     }},
    {"cowshed", [](PlayerBuilder& farm) { farm.getAnimalHouse(0)->setAnimalTime(0, 1); },
     [](PlayerBuilder& farm) -> std::int64_t& { return farm.getAnimalHouse(0)->times[0]; },
     [](FinishForCrystals& t) {
         AnimalHousePopUp::createPopUp(t.scene(),
                                       AnimalHouseManager::Instance().getAnimalHouseInfo(0));
         const Object& shed = t.shown<AnimalHousePopUp>().object();
         t.click(t.part<AnimalItem>(shed));
         t.arrive();
         t.click(t.part<CandyButton>(t.part<AnimalSpeedUpPopUp>(shed)));
     }},
    {"mill", [](PlayerBuilder& farm) { farm.getFactory(0)->activeProductId = Flour; },
     [](PlayerBuilder& farm) -> std::int64_t& { return farm.getFactory(0)->activeProductTime; },
     [](FinishForCrystals& t) {
         t.scene().route<FactoryRoute>().showFactoryPopUp(0, [] {});
         t.click(*findButton(t.shown<FactoryPopUp>(), "speedUp"));
     }},
};

TEST_F(FinishForCrystals, WhatHePressedIsFinishedAfterTheShopAndNothingElse) {
    PaymentsManager::Instance().init();
    for (const Place& place : Places) {
        for (bool isAnother : {false, true}) {
            SCOPED_TRACE(place.name);
            SCOPED_TRACE(isAnother);
            player().builder = {};
            player().builder.farmLevel = 20;
            place.begin(player().builder);
            place.begunAt(player().builder) = TimeUtilsMS::Now();
            store->change = [&](PlayerBuilder& farm) {
                place.begunAt(farm) += isAnother ? TimeUtilsMS::minutes(30) : 20;
            };
            openWithoutCrystals();
            place.finish(*this);
            buyCrystals();
            EXPECT_EQ(player().crystals < 500, !isAnother);
        }
    }
}

// Another device has bought the place that he wants, and the next one costs five times as much.
TEST_F(FinishForCrystals, WhatIsHisByThenIsNotFollowedByADearerOne) {
    PaymentsManager::Instance().init();
    player().builder.farmLevel = 20;
    openWithoutCrystals();
    AnimalHousePopUp::createPopUp(scene(), AnimalHouseManager::Instance().getAnimalHouseInfo(0));
    click(shown<AnimalHousePopUp>().object().findAllInChildren<AnimalItem>().at(2)->object());
    store->change = [](PlayerBuilder& farm) { ++farm.getAnimalHouse(0)->animalUpgrades; };
    buyCrystals();
    EXPECT_EQ(player().crystals, 500);
    openWithoutCrystals();
    scene().route<FactoryRoute>().showFactoryPopUp(0, [] {});
    click(shown<FactoryPopUp>().box(2).button().object());
    store->change = [](PlayerBuilder& farm) { ++farm.getFactory(0)->boxUpgrades; };
    buyCrystals();
    EXPECT_EQ(player().crystals, 500);
}

} // namespace
} // namespace game
