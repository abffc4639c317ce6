#include "game/farm/fields/fields_manager.h"

#include "engine/values/log.h"
#include "game/farm/farm_economy_fixture.h"
#include "game/player/api.h"
#include "game/player/api_pending_actions.h"

#include <gmock/gmock.h>

namespace game {
namespace {

using testing::ElementsAre;
using Phase = FieldGrowingPhase;

class FieldsManagerTest : public FarmEconomyTest {
public:
    static constexpr int Wheat = 1, Corn = 2;

    FieldsManager& fields() { return FieldsManager::Instance(); }
    // Seconds in which the farm looks at its crops.
    void wait(int seconds) {
        clock.pass(seconds);
        fields().update(TimeUtilsMS::Now());
    }
    Phase phase(int field) { return fields().getFieldState(field)->growingPhase; }
};

TEST_F(FieldsManagerTest, ACropChangesAtTheHalfAndAtTheEndOfItsTime) {
    struct Case {
        int product;
        int age;
        Phase phase;
    };
    constexpr int Bean = 7, Pea = 8; // which take 1 and 120,001 ms
    for (const auto& [product, age, phase] :
         std::initializer_list<Case>{{Wheat, 0, Phase::Tiny},
                                     {Wheat, 60'000, Phase::Tiny},
                                     {Wheat, 60'001, Phase::Medium},
                                     {Wheat, 119'999, Phase::Medium},
                                     {Wheat, 120'000, Phase::Finished},
                                     {Bean, 0, Phase::Tiny},
                                     {Bean, 1, Phase::Finished},
                                     {Pea, 60'001, Phase::Tiny},
                                     {Pea, 60'002, Phase::Medium},
                                     {Pea, 120'000, Phase::Medium},
                                     {Pea, 120'001, Phase::Finished},
                                     {BarnProductId::None, 5, Phase::None},
                                     {999, 500'000, Phase::Medium}}) {
        PlayerShort owner;
        *owner.builder.getField(0) = {product, TimeUtilsMS::Now() - age};
        EXPECT_EQ(fields().getFriendFieldState(0, owner)->growingPhase, phase)
            << product << " after " << age;
    }
}

TEST_F(FieldsManagerTest, WhoShowsAFieldHearsOfEachPhaseOnce) {
    std::vector<Phase> heard;
    std::shared_ptr<FieldState> state = fields().getFieldState(0);
    state->signalOnChange.AddListener([&] { heard.push_back(state->growingPhase); });
    EXPECT_EQ(fields().startGrowing(0, product(Wheat)), FieldStartGrowResult::Success);
    fields().startGrowing(1, product(Wheat));
    for (int second = 0; second < 130; ++second) {
        wait(1);
    }
    EXPECT_THAT(heard, ElementsAre(Phase::Tiny, Phase::Medium, Phase::Finished));
    fields().collectFromField(0);
    changePlayer([](Player& changed) { changed.coins = 1; });
    EXPECT_THAT(heard, ElementsAre(Phase::Tiny, Phase::Medium, Phase::Finished, Phase::None));
}

TEST_F(FieldsManagerTest, PlantingNeedsACropItsPriceAndAnEmptyField) {
    LogCapture log;
    EXPECT_EQ(fields().startGrowing(3, product(Wheat)), FieldStartGrowResult::InternalError);
    EXPECT_EQ(fields().startGrowing(0, product(5)), FieldStartGrowResult::InternalError);
    EXPECT_EQ(fields().startGrowing(0, product(Corn)), FieldStartGrowResult::NotEnoughResources);
    changePlayer([](Player& changed) { changed.crystals = 10; });
    EXPECT_EQ(fields().startGrowing(0, product(Corn)), FieldStartGrowResult::Success);
    EXPECT_EQ(fields().startGrowing(0, product(Corn)), FieldStartGrowResult::FieldIsOccupied);
    EXPECT_EQ(player().crystals, 7);
}

TEST_F(FieldsManagerTest, AHarvestFillsTheBarnAndASpeedUpOverfillsIt) {
    changePlayer([](Player& changed) {
        changed.crystals = 100;
        changed.builder.barn.addProduct(5, 5);
    });
    fields().startGrowing(0, product(Wheat));
    EXPECT_EQ(fields().collectFromField(0), nullptr) << "it still grows";
    EXPECT_EQ(fields().speedUpField(0, 9), &product(Wheat));
    EXPECT_EQ(player().crystals, 91);
    EXPECT_EQ(inBarn(Wheat), 1);
    EXPECT_EQ(player().experience, 4);

    fields().startGrowing(0, product(Wheat));
    wait(121);
    LogCapture log;
    EXPECT_FALSE(fields().isEnoughPlaceToCollect(0));
    EXPECT_EQ(fields().collectFromField(0), nullptr);
    changePlayer([](Player& changed) { changed.builder.barn.subtractProduct(5, 5); });
    EXPECT_EQ(fields().speedUpField(0, 9), &product(Wheat)) << "what is ripe costs nothing";
    EXPECT_EQ(player().crystals, 91);
    EXPECT_EQ(inBarn(Wheat), 2);
}

TEST_F(FieldsManagerTest, EachLoginFollowsItsPlayerOnce) {
    logInToFarm();
    Api::relogin();
    changePlayer([](Player& changed) {
        changed.builder.farmLevel = 2;
        *changed.builder.getField(1) = {Wheat, TimeUtilsMS::Now()};
    });
    logInToFarm();
    EXPECT_EQ(phase(1), Phase::Tiny);
    EXPECT_TRUE(fields().getFieldState(2)->isUnlocked);
    int heard = 0;
    fields().getFieldState(2)->signalOnChange.AddListener([&] { ++heard; });
    changePlayer([](Player& changed) { changed.builder.farmLevel = 1; });
    EXPECT_FALSE(fields().getFieldState(2)->isUnlocked);
    EXPECT_EQ(heard, 1);
}

TEST_F(FieldsManagerTest, OffersWhatCanBePlantedAndTheNextCrop) {
    std::vector<int> offered;
    for (const BarnProductUnlockState& crop : fields().getAvaliableToGrowProducts()) {
        bool isAvailable = crop.state == BarnProductUnlockState::State::Available;
        offered.push_back(isAvailable ? crop.product->id : -crop.product->id);
    }
    EXPECT_THAT(offered, ElementsAre(Wheat, Corn, -3));
}

TEST_F(FieldsManagerTest, ALessonLetsCropsGrowFaster) {
    fields().startGrowing(0, product(Wheat));
    fields().tutorialSpeedUpAllFields();
    EXPECT_EQ(phase(0), Phase::Finished);
    fields().tutorialCancelAllFieldsSpeedUp();
    changePlayer([](Player& fromServer) { // which knows nothing of lessons
        *fromServer.builder.getField(0) = {Wheat, TimeUtilsMS::Now()};
    });
    EXPECT_EQ(phase(0), Phase::Finished);
    fields().startGrowing(1, product(Wheat));
    EXPECT_EQ(phase(1), Phase::Tiny);
    fields().collectFromField(0);
    fields().startGrowing(0, product(Wheat));
    EXPECT_EQ(phase(0), Phase::Tiny);
}

} // namespace
} // namespace game
