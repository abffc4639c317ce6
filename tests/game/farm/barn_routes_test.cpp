#include "game/farm/barn/barn_routes.h"

#include "engine/scenes/template.h"
#include "engine/services/phone.h"
#include "framework/storage/key_value.h"
#include "framework/storage/secured_key_value.h"
#include "game/farm/barn/barn_increase_m_pop_up.h"
#include "game/farm/barn/barn_is_full_m_pop_up.h"
#include "game/farm/barn/barn_pop_up.h"
#include "game/farm/barn/barn_sell_item_m_pop_up.h"
#include "game/farm/barn/buy_something_m_pop_up.h"
#include "game/farm/farm_economy_fixture.h"
#include "game/farm/growth/farm_level_up_pop_up.h"
#include "game/farm/growth/farm_level_up_route.h"
#include "game/scenes/messages/message_pop_ups.h"
#include "game/scenes/scene_test.h"
#include "game/scenes/widgets/gg_button.h"
#include "game/shops/buy_currency_routes.h"
#include "game/shops/crystals_pop_up.h"
#include "game/shops/not_enough_crystals_pop_up.h"

#include <optional>

namespace game {
namespace {

class BarnRoutesTest : public SceneTest {
public:
    static constexpr int Wheat = 1, Corn = 2, Saw = 5, Brick = 6;

    BarnRoutesTest() {
        KeyValue::setPrefix("tillowmere");
        SecuredKeyValue::init("device");
        RulesManager::Instance().setRules(
            JSONObject::read<Rules>(JSONObject(FarmEconomyTest::rules)));
        player().crystals = 200;
        player().builder.barn.addProduct(Wheat, 5);
        CrystalsManager::Instance().init();
        ExperienceManager::Instance().init();
        BuilderManager::Instance().init();
    }

    Player& player() { return Api::Instance().playerBypassingActions(); }
    int inBarn(int id) { return player().builder.barn.getProductQuantity(id); }
    template <class T> void press(const std::string& button) {
        shown<T>()
            .object()
            .findChild("holder/content/" + button)
            ->template find<GGButton>()
            ->onClick();
    }
    std::optional<bool> answer;
    CallbackSuccess answered = [this](bool success) {
        EXPECT_FALSE(answer) << "twice";
        answer = success;
    };
};

TEST_F(BarnRoutesTest, ASecondPressSellsNothingMore) {
    int crystals = 0;
    scene().route<SellBarnProductRoute>().sellBarnProduct(FarmEconomyTest::product(Wheat), answered,
                                                          [&](int price) { crystals += price; });
    press<BarnSellItemMPopUp>("plus");
    auto* sell =
        shown<BarnSellItemMPopUp>().object().findChild("holder/content/sell")->find<GGButton>();
    sell->onClick();
    sell->onClick();
    arrive();
    EXPECT_EQ(answer, true);
    EXPECT_EQ(inBarn(Wheat), 2) << "half of them and one more were sold";
    EXPECT_EQ(player().crystals, 206);
    EXPECT_EQ(crystals, 6);
}

TEST_F(BarnRoutesTest, NoCrystalsFlyForWhatIsSoldAlready) {
    bool flies = false;
    scene().route<SellBarnProductRoute>().sellBarnProduct(FarmEconomyTest::product(Wheat), answered,
                                                          [&](int) { flies = true; });
    shown<BarnSellItemMPopUp>();
    player().builder.barn.subtractProduct(Wheat, 5); // on another device
    press<BarnSellItemMPopUp>("sell");
    arrive();
    EXPECT_EQ(answer, false);
    EXPECT_FALSE(flies);
}

TEST_F(BarnRoutesTest, WhoHasNoCrystalsIsLedToTheBarn) {
    scene();
    EnsureEnoughCrystalsRoute::ensureEnough(201, {}, answered); // no orders yet, and no store
    press<NotEnoughCrystalsMPopUp>("get");
    EXPECT_TRUE(find<BarnPopUp>());
    EXPECT_EQ(answer, false);
}

TEST_F(BarnRoutesTest, EnlargingBuysAllToolsThatAreMissing) {
    scene().route<BarnIsFullRoute>().startFullBarnRoute(answered);
    press<BarnIsFullMPopUp>("enlarge");
    press<BarnIncreaseMPopUp>("enlarge");
    press<BuySomethingMPopUp>("buy");
    shown<BuySomethingMPopUp>().hideInitiated();
    press<BarnIncreaseMPopUp>("enlarge"); // the saw stays bought, and the question comes again
    press<BuySomethingMPopUp>("buy");
    arrive();
    EXPECT_EQ(answer, true);
    EXPECT_EQ(player().builder.barn.level, 1);
    EXPECT_EQ(player().crystals, 200 - 20 - 60);
    EXPECT_EQ(inBarn(Saw) + inBarn(Brick), 0);
}

TEST_F(BarnRoutesTest, NothingLiesOverWhatHeWasLedToForCrystals) {
    player().crystals = 25; // enough for the saw alone
    scene().route<UpgradeBarnRoute>().startUpgradeBarnRoute(answered);
    press<BarnIncreaseMPopUp>("enlarge");
    press<BuySomethingMPopUp>("buy");
    press<BuySomethingMPopUp>("buy");
    press<NotEnoughCrystalsMPopUp>("get");
    EXPECT_TRUE(find<BarnPopUp>());
    EXPECT_FALSE(find<BarnIncreaseMPopUp>());
    EXPECT_EQ(answer, false);
}

TEST_F(BarnRoutesTest, TheQuestionReturnsWhenHeLeavesTheShopWithoutCrystals) {
    struct OpenStore : Store {
        bool isAvailable() override { return true; }
    };
    platform().store = std::make_shared<OpenStore>();
    Template::named("GlobalIconStorage").create(&scene().object());
    player().crystals = 0;
    Api::Instance().notifyPlayerUpdated();
    scene().route<UpgradeBarnRoute>().startUpgradeBarnRoute(answered);
    press<BarnIncreaseMPopUp>("enlarge");
    press<BuySomethingMPopUp>("buy");
    shown<CrystalsPopUp>().hideInitiated();
    arrive();
    EXPECT_TRUE(find<BarnIncreaseMPopUp>());
    EXPECT_FALSE(answer);
}

TEST_F(BarnRoutesTest, WhoStopsBuyingKeepsWhatHeHas) {
    scene().route<BuyMissingBarnProductsRoute>().buyMissingProducts({{Corn, 1}, {Saw, 1}}, {},
                                                                    answered);
    press<BuySomethingMPopUp>("buy");
    shown<BuySomethingMPopUp>().hideInitiated();
    arrive();
    EXPECT_EQ(answer, false);
    EXPECT_EQ(inBarn(Corn), 1);
    EXPECT_EQ(inBarn(Saw), 0);
}

TEST_F(BarnRoutesTest, AnEmptyBarnSaysSo) {
    for (bool isEmpty : {false, true}) {
        scene().route<BarnRoute>().showBarnPopUp({});
        BarnPopUp& barn = shown<BarnPopUp>();
        EXPECT_EQ(barn.object().findChild("holder/content/panel/note")->isActive(), isEmpty);
        barn.hide();
        arrive();
        player().builder.barn.subtractProduct(Wheat, 5);
    }
}

TEST_F(BarnRoutesTest, TheBarnOpensAgainHoweverItWasClosed) {
    int closed = 0;
    for (int turn = 1; turn <= 2; ++turn) {
        scene().route<BarnRoute>().showBarnPopUp([&] { ++closed; });
        shown<BarnPopUp>().hide();
        arrive();
        EXPECT_EQ(closed, turn);
    }
}

TEST_F(BarnRoutesTest, TheFarmRisesOnceItWasCelebrated) {
    player().experience = 100;
    Api::Instance().notifyPlayerUpdated();
    int done = 0;
    InWorkPopUp::create(scene()); // something else is on its way
    FarmLevelUpRoute::route(scene(), [&] { ++done; });
    auto* ok = shown<FarmLevelUpPopUp>().object().findChild("holder/content/ok")->find<GGButton>();
    EXPECT_EQ(player().builder.farmLevel, 1);
    ok->onClick();
    ok->onClick();
    arrive();
    EXPECT_EQ(player().builder.farmLevel, 2);
    FarmLevelUpRoute::route(scene(), [&] { ++done; });
    EXPECT_EQ(done, 2);
}

} // namespace
} // namespace game
