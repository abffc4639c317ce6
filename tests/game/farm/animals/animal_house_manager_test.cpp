#include "game/farm/animals/animal_house_manager.h"

#include "framework/time/time_utils.h"
#include "game/farm/barn/barn_manager.h"
#include "game/farm/growth/farm_level_manager.h"
#include "game/farm/rules_manager.h"
#include "game/farm/story/task_book.h"
#include "game/farm/story/task_manager.h"
#include "game/shops/crystals_manager.h"
#include "game/shops/economy_fixture.h"

#include <gmock/gmock.h>

namespace game {
namespace {

using testing::ElementsAre;
using State = AnimalHousePieceInfo::State;

constexpr int Shed = 0;
constexpr int Feed = 7;
constexpr int Milk = 11;

// Two cows that give milk in a minute, two more for sale, and a barn for five things.
class AnimalHouseManagerTest : public EconomyTest {
public:
    AnimalHouseManagerTest() {
        RulesManager::Instance().setRules(JSONObject::read<Rules>(JSONObject(R"({
            "config": {"initialBarnCapacity": 5},
            "farmLevel": [{"level": 1}],
            "crystalsPrices": {"prices": [{"price": 5, "time": 60000}]},
            "barnProducts": [
                {"id": 7, "name": "Cow feed", "type": 3, "minLevel": 3, "buyPrice": 4},
                {"id": 11, "name": "Milk", "type": 4, "experience": 6}],
            "animalHouses": [
                {"id": 0, "name": "Cowshed", "product": 11, "ingredient": 7, "freeAnimals": 2,
                 "priceAnimal": [10, 20], "productionTime": 60000},
                {"id": 1, "name": "Chickenhed", "product": 11, "ingredient": 99}]
        })")));
        CrystalsManager::Instance().init();
        TaskManager::Instance().init();
        FarmLevelManager::Instance().init();
        houses.init();
        changePlayer([](Player& player) {
            player.crystals = 100;
            player.builder.barn.addProduct(Feed, 3);
        });
    }

    const AnimalHouseInfo& shed() { return *houses.getAnimalHouseInfo(Shed); }
    int stored(int product) { return player().builder.barn.getProductQuantity(product); }
    std::vector<State> states() {
        std::vector<State> states;
        for (const AnimalHousePieceInfo& animal : houses.getAnimalStates(Shed)) {
            states.push_back(animal.state);
        }
        return states;
    }

    AnimalHouseManager& houses = AnimalHouseManager::Instance();
};

TEST_F(AnimalHouseManagerTest, ACowEatsAndGivesMilk) {
    EXPECT_TRUE(houses.startProducing(Shed, 1));
    EXPECT_FALSE(houses.startProducing(Shed, 1)) << "dropped twice";
    EXPECT_EQ(stored(Feed), 2);

    clock.pass(59.999);
    EXPECT_THAT(states(), ElementsAre(State::Free, State::Producing, State::ForSale));
    clock.pass(0.001);
    EXPECT_THAT(states(), ElementsAre(State::Free, State::FinishedProducing, State::ForSale));

    EXPECT_TRUE(houses.collectProduct(shed(), 1, 0));
    EXPECT_FALSE(houses.collectProduct(shed(), 1, 0)) << "pressed twice";
    EXPECT_EQ(stored(Milk), 1);
    EXPECT_EQ(player().experience, 6);
    EXPECT_THAT(states(), ElementsAre(State::Free, State::Free, State::ForSale));
}

TEST_F(AnimalHouseManagerTest, FeedsNobodyWithoutFeedAndNobodyWhoIsntThere) {
    for (int animal : {-1, 2, 4, 1000}) {
        EXPECT_FALSE(houses.startProducing(Shed, animal)) << animal;
    }
    changePlayer([](Player& player) { player.builder.barn.subtractProduct(Feed, 3); });
    EXPECT_EQ(houses.getMissingIngredients(shed())->price, 4);
    EXPECT_FALSE(houses.startProducing(Shed, 0));
}

TEST_F(AnimalHouseManagerTest, CrystalsPayOnlyForWhatStillTakesTime) {
    struct Case {
        const char* what;
        double after;
        bool isBarnFull;
        int offered;
        bool isCollected;
        int paid;
    };
    for (const Case& c : std::initializer_list<Case>{
             {"paid", 10, false, 5, true, 5},
             {"paid for, which also overfills the barn", 10, true, 5, true, 5},
             {"free in a lesson", 10, false, 0, true, 0},
             {"free, but there is no room", 10, true, 0, false, 0},
             {"too dear", 10, false, 101, false, 0},
             {"finished by itself meanwhile", 60, false, 5, true, 0},
             {"finished, but there is no room", 60, true, 5, false, 0}}) {
        SCOPED_TRACE(c.what);
        changePlayer([&](Player& player) {
            player.crystals = 100;
            player.builder.animalHouses.clear();
            player.builder.barn = {};
            player.builder.barn.addProduct(Feed, c.isBarnFull ? 6 : 1);
        });
        ASSERT_TRUE(houses.startProducing(Shed, 0));
        clock.pass(c.after);
        EXPECT_EQ(houses.collectProduct(shed(), 0, c.offered), c.isCollected);
        EXPECT_EQ(stored(Milk), c.isCollected ? 1 : 0);
        EXPECT_EQ(100 - player().crystals, c.paid);
    }
}

TEST_F(AnimalHouseManagerTest, SellsOneAnimalAfterTheOther) {
    EXPECT_EQ(houses.getExtensionPrice(shed()).purchasePrice, 10);
    EXPECT_TRUE(houses.buyExtension(shed()));
    EXPECT_EQ(houses.getExtensionPrice(shed()).purchasePrice, 20);
    changePlayer([](Player& player) { player.crystals = 19; });
    EXPECT_FALSE(houses.buyExtension(shed()));
    changePlayer([](Player& player) { player.crystals = 20; });
    EXPECT_TRUE(houses.buyExtension(shed()));
    EXPECT_FALSE(houses.buyExtension(shed()));
    EXPECT_EQ(player().crystals, 0);
    EXPECT_EQ(states(), std::vector(4, State::Free));
}

TEST_F(AnimalHouseManagerTest, OpensWhenTheStoryHasBuiltIt) {
    EXPECT_FALSE(houses.isBuildingUnlocked(Shed));
    changePlayer([](Player& player) {
        player.completedTasks = {{.taskId = 114, .serverId = TaskManager::ServerID_Done}};
    });
    EXPECT_TRUE(houses.isBuildingUnlocked(Shed));
    EXPECT_FALSE(houses.isBuildingUnlocked(1));
    EXPECT_EQ(houses.getAnimalHouseInfo(1), nullptr) << "nobody knows what hens eat here";
    EXPECT_TRUE(houses.getAnimalStates(1).empty());
    EXPECT_EQ(houses.getRequiredLevel(shed()), 3);
}

} // namespace
} // namespace game
