#include "game/farm/animals/animal_house_pop_up.h"

#include "engine/drawing/screen.h"
#include "framework/storage/key_value.h"
#include "game/farm/animals/animal_house_manager.h"
#include "game/farm/animals/animal_item.h"
#include "game/farm/animals/animal_speed_up_pop_up.h"
#include "game/farm/growth/farm_level_manager.h"
#include "game/farm/rules.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/scenes/scene_test.h"
#include "game/scenes/tutorial/tutorial.h"
#include "game/scenes/widgets/backward_timer.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/shops/crystals_manager.h"

namespace {

using namespace game;
using State = AnimalHousePieceInfo::State;

constexpr int Cowshed = 0;
constexpr int HenHouse = 1;
constexpr int Feed = 7;
constexpr int Milk = 11;

// Somebody with a finger in the cowshed, where two cows stand and a third is for sale.
class AnimalHousePopUpTest : public SceneTest {
public:
    AnimalHousePopUpTest() {
        KeyValue::setPrefix("tillowmere");
        change([](Player& player) {
            player.builder.farmLevel = 10;
            player.builder.barn.addProduct(Feed, 2);
        });
        CrystalsManager::Instance().init();
        FarmLevelManager::Instance().init();
        houses.init();
        open();
    }

    Player& player() { return Api::Instance().playerBypassingActions(); }
    template <class Change> void change(Change change) {
        change(player());
        Api::Instance().notifyPlayerUpdated();
    }
    int stored(int product) { return player().builder.barn.getProductQuantity(product); }

    void open(int house = Cowshed) {
        AnimalHousePopUp::createPopUp(scene(), houses.getAnimalHouseInfo(house));
        arrive();
    }
    template <class T> T& part(std::size_t index = 0) {
        AnimalHousePopUp& popUp = *Ref<AnimalHousePopUp>(Object::findAnywhere<AnimalHousePopUp>());
        return *popUp.object().findAllInChildren<T>(Search::All).at(index);
    }
    Vec2 cow(std::size_t index) { return pixelOf(part<AnimalItem>(index).object()); }
    void pullFeedTo(Vec2 aim) {
        Vec2 feed = pixelOf(part<ProductDraggableIcon>().object());
        press(feed);
        drag(feed + Vec2{0, 40});
        drag(aim);
        drag(aim);
        release(aim);
        arrive();
    }
    State state(std::size_t animal) { return houses.getAnimalStates(Cowshed).at(animal).state; }

    AnimalHouseManager& houses = AnimalHouseManager::Instance();
    const AnimalHouseInfo& shed = *houses.getAnimalHouseInfo(Cowshed);
};

TEST_F(AnimalHousePopUpTest, FeedFollowsTheFingerToTheFarthestCow) {
    Vec2 feed = pixelOf(part<ProductDraggableIcon>().object());
    press(feed);
    drag(feed + Vec2{40, 0});
    EXPECT_TRUE(part<ProductDraggableIcon>().isDragging());
}

TEST_F(AnimalHousePopUpTest, ACowIsFedAndMilked) {
    pullFeedTo(cow(1));
    EXPECT_EQ(state(1), State::Producing);
    pullFeedTo(cow(1));
    pullFeedTo(cow(2)); // isn't his yet
    EXPECT_EQ(stored(Feed), 1) << "nobody else was hungry there";

    clock.pass(static_cast<double>(shed.productionTime) / 1000);
    play(1.5f);
    click(cow(1));
    click(cow(1));
    EXPECT_EQ(stored(Milk), 1);
    EXPECT_EQ(state(1), State::Free);
}

TEST_F(AnimalHousePopUpTest, FeedStaysInTheHandWhenTheWindowIsTurned) {
    constexpr int last = 5;
    change([](Player& player) { player.builder.getAnimalHouse(Cowshed)->animalUpgrades = 4; });
    for (Vec2 size : {Vec2{720, 1280}, Vec2{1280, 720}}) {
        change([](Player& player) { player.builder.getAnimalHouse(Cowshed)->times = {}; });
        Vec2 feed = pixelOf(part<ProductDraggableIcon>().object());
        press(feed);
        drag(feed + Vec2{0, 40});
        screen().resize(size);
        play(0.1f);
        drag(cow(last));
        play(0.1f);
        release(cow(last));
        arrive();
        EXPECT_EQ(state(last), State::Producing) << size.x;
    }
}

// On a new device he may come to them first.
TEST_F(AnimalHousePopUpTest, NobodyIsTaughtToFeedCowsAmongHens) {
    EXPECT_TRUE(find<Tutorial>());
    shown<AnimalHousePopUp>().hide();
    arrive();
    KeyValue::writeInt("animalHouseTutorialStep", 0);
    open(HenHouse);
    EXPECT_FALSE(find<Tutorial>());
}

TEST_F(AnimalHousePopUpTest, CrystalsEndTheMeal) {
    change([](Player& player) { player.crystals = 100; });
    pullFeedTo(cow(0));
    click(cow(0));
    play(0.5f);
    auto& panel = part<AnimalSpeedUpPopUp>();
    ASSERT_TRUE(panel.object().isActive());
    EXPECT_FALSE(part<AnimalItem>().object().findInChildren<BackwardTimer>()) << "it says the same";
    Vec2 button = pixelOf(panel.object().findInChildren<CandyButton>()->object());
    click(button);
    click(button);
    arrive();
    EXPECT_EQ(stored(Milk), 1);
    EXPECT_LT(player().crystals, 100);
    EXPECT_FALSE(panel.object().isActive());

    pullFeedTo(cow(0));
    EXPECT_TRUE(part<AnimalItem>().object().findInChildren<BackwardTimer>());
}

TEST_F(AnimalHousePopUpTest, TwoPressesBuyOneAnimal) {
    change([](Player& player) { player.crystals = 10'000; });
    int price = houses.getExtensionPrice(shed).purchasePrice;
    click(cow(2));
    click(cow(2));
    EXPECT_EQ(player().crystals, 10'000 - price);
    EXPECT_EQ(state(2), State::Free);
}

TEST_F(AnimalHousePopUpTest, APressOnThePriceBuysToo) {
    change([](Player& player) { player.crystals = 100; });
    click(pixelOf(part<AnimalItem>(2).object().findInChildren<CandyButton>()->object()));
    EXPECT_EQ(state(2), State::Free);
}

TEST_F(AnimalHousePopUpTest, ACowMayGoWhileHeLooksAtHerTime) {
    change([](Player& player) { player.builder.getAnimalHouse(Cowshed)->animalUpgrades = 2; });
    pullFeedTo(cow(3));
    click(cow(3));
    ASSERT_TRUE(part<AnimalSpeedUpPopUp>().object().isActive());
    change([](Player& player) { player.builder.animalHouses = {}; }); // as the server has it
    EXPECT_FALSE(part<AnimalSpeedUpPopUp>().object().isActive());
}

TEST_F(AnimalHousePopUpTest, AFullBarnLeavesTheMilkWithTheCow) {
    pullFeedTo(cow(0));
    clock.pass(static_cast<double>(shed.productionTime) / 1000);
    change([](Player& player) { player.builder.barn.addProduct(Feed, 1000); });
    play(1.5f);
    click(cow(0));
    arrive();
    EXPECT_EQ(state(0), State::FinishedProducing);
    EXPECT_EQ(stored(Milk), 0);
}

} // namespace
