// He wants his carrots now, has no crystals, and buys some. Meanwhile the server answers.
#include "engine/services/phone.h"
#include "framework/time/time_utils.h"
#include "game/farm/animals/animal_house_manager.h"
#include "game/farm/animals/animal_house_pop_up.h"
#include "game/farm/animals/animal_item.h"
#include "game/farm/animals/animal_speed_up_pop_up.h"
#include "game/farm/builder_manager.h"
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

namespace game {
namespace {

constexpr int Flour = 8;

class FinishForCrystals : public FarmHub {
public:
    static Player& player() { return Api::Instance().playerBypassingActions(); }
    template <class T> Object& part(const Object& of) { return of.findInChildren<T>()->object(); }

    // Each purchase brings an answer of the server, by which the record's times have moved.
    struct MovingStore : Store {
        std::int64_t& (*begunAt)(PlayerBuilder&) = nullptr;
        std::int64_t shift = 0;
        bool isAvailable() override { return true; }
        Task<OptionalText> purchase(std::string) override {
            co_await nextFrame();
            player().crystals = 500;
            begunAt(player().builder) += shift;
            Api::Instance().notifyPlayerUpdated();
            co_return "paid";
        }
    };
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
    std::shared_ptr<Store> none = platform().store;
    auto store = std::make_shared<MovingStore>();
    PaymentsManager::Instance().init();
    for (const Place& place : Places) {
        for (bool isAnother : {false, true}) {
            SCOPED_TRACE(place.name);
            SCOPED_TRACE(isAnother);
            player().crystals = 0;
            player().builder = {};
            player().builder.farmLevel = 20;
            place.begin(player().builder);
            place.begunAt(player().builder) = TimeUtilsMS::Now();
            store->begunAt = place.begunAt;
            store->shift = isAnother ? TimeUtilsMS::minutes(30) : 20;
            CrystalsManager::Instance().init();
            BuilderManager::Instance().init();
            platform().store = none;
            open(20);
            platform().store = store;
            Template::named("GlobalIconStorage").create(&scene().object());
            place.finish(*this);
            ASSERT_TRUE(find<CrystalsPopUp>());
            click(part<CandyButton>(part<CoinsPopUpOneRow>(shown<CrystalsPopUp>().object())));
            for (int i = 0; i < 5; ++i) {
                arrive();
                if (auto* told = find<MessagePopUp>()) {
                    told->hideInitiated();
                }
            }
            EXPECT_EQ(player().crystals < 500, !isAnother);
        }
    }
}

} // namespace
} // namespace game
