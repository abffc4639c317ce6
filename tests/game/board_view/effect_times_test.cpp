#include "engine/values/log.h"
#include "level_on_screen.h"
#include "match3/board/core/core_aims.h"
#include "match3/board/core/core_shuffle.h"
#include "match3/board/core/score_point.h"
#include "match3/board/pieces/detonate_info.h"
#include "match3/board/pieces/standart_ids.h"
#include "match3/board/timeline/core_states.h"
#include "match3/board/timeline/movements.h"
#include "support/sound_log.h"

#include <functional>

namespace game {
namespace {

constexpr std::string_view level = R"({
    "size": [5, 5], "score": [10, 20, 30], "moves": 10,
    "fruits": ["Green", "Yellow", "Violet", "Orange", "Red"],
    "table": [[1,1,1,1,1], [1,1,1,1,1], [1,1,1,1,1], [1,1,1,1,1], [1,1,1,1,1]],
    "tasks": {"maxActive": 1, "list": [{"task": "AimFruits", "taskTag": "Red", "quantity": 9999}]}
})";

class AimPanel final : public AimPanelProtocol {
public:
    void showAim(int, const AimPart&, int) override {}
    void hideAim(int) override {}
    Vec3 getAimPosition(int) const override { return {-700, 0}; }
    Vec3 getScorePosition() const override { return {}; }
};

// The rules plan a move by the times that effects take, so these must keep them.
class EffectTimesTest : public LevelOnScreen {
public:
    EffectTimesTest() {
        open(level);
        view->aimPanel = &Object::create("aims", &root).add<AimPanel>();
        play(1);
    }
    template <class Argument>
    void show(int state, Point p, int duration, Shared<Argument> argument) {
        view->addStateChange(StateChange::create(state, p, duration, 0, idAt(p), argument, true));
        view->startAnimation();
        step(0); // it begins in the next frame
    }
    int idAt(Point p) const { return game->algorithm->table->getCell(p)->fruit->ID; }
    Ref<TableSprite> spriteAt(Point p) const { return view->pieces.getTableSprite(idAt(p)); }
    std::function<bool()> gone(Ref<TableSprite> sprite) const {
        return [sprite] { return !sprite; };
    }
    std::function<bool()> isIn(Ref<TableSprite> sprite, Point p) const {
        return [this, sprite, p] {
            return distance(sprite->node->getPosition(), view->pointToPoint(p)) < 0.5f;
        };
    }
    float secondsUntil(const std::function<bool()>& happens) {
        double start = clock.gameTime();
        while (!happens() && clock.gameTime() < start + 9) {
            step(0.01f);
        }
        return static_cast<float>(clock.gameTime() - start);
    }

    const Point cell{2, 2};
    const float frame = 0.021f;
};

TEST_F(EffectTimesTest, ASwappedPieceArrivesBeforeTheNextRecords) {
    auto swap = make<SwipeTaskArgument>();
    swap->isSwipeFrom = true;
    swap->swipeToPointPtr = Point(3, 2);
    show(CoreStates::SwipeForward, cell, CoreDurations::Swipe, swap);
    EXPECT_NEAR(secondsUntil(isIn(spriteAt(cell), {3, 2})), 0.16f, frame);
}

TEST_F(EffectTimesTest, APieceFallsAsTheRulesSayAndSinksInTwiceForNineHundredths) {
    auto fall = make<FallDownMovement>();
    fall->segments.push_back({Point(2, 4), Point(2, 3), Point(2, 2), Point(2, 1)});
    fall->segmentsTiming.push_back({0, 400});
    fall->moveFruit = game->algorithm->table->getCell(2, 4)->fruit;
    fall->startPoint = {2, 4};
    fall->finalPoint = {2, 1};
    Ref<TableSprite> sprite = spriteAt({2, 4});
    show(CoreStates::MoveFruitDown, {2, 4}, 436, fall);
    EXPECT_NEAR(secondsUntil(isIn(sprite, {2, 1})), 0.4f, frame);
    float lowest = 0;
    play(0.05f);
    EXPECT_NEAR(
        secondsUntil([&] {
            lowest = std::min(lowest, sprite->node->getPosition().y - view->pointToPoint({2, 1}).y);
            return isIn(sprite, {2, 1})();
        }),
        0.13f, frame);
    EXPECT_NEAR(lowest / static_cast<float>(view->cell_size), -3 * 0.05f, 0.02f);
}

TEST_F(EffectTimesTest, APieceIsHeardAtEachTurnOfItsWay) {
    SoundLog heard;
    auto fall = make<FallDownMovement>();
    fall->segments.push_back({Point(2, 4), Point(2, 3)});
    fall->segments.push_back({Point(2, 3), Point(1, 2)});
    fall->segmentsTiming.push_back({0, 300});
    fall->segmentsTiming.push_back({300, 600});
    fall->moveFruit = game->algorithm->table->getCell(2, 4)->fruit;
    fall->startPoint = {2, 4};
    fall->finalPoint = {1, 2};
    fall->lastDiagonal = true;
    show(CoreStates::MoveFruitDown, {2, 4}, 600, fall);
    play(1);
    EXPECT_EQ(heard.take().size(), 2u);
}

TEST_F(EffectTimesTest, APieceMayAppearRightOverAPortal) {
    auto fall = make<FallDownMovement>();
    fall->segments.push_back({Point(2, 4)});
    fall->segments.push_back({Point(2, 4), Point(0, 1)});
    fall->segmentsTiming.push_back({0, 100});
    fall->segmentsTiming.push_back({100, 200});
    fall->portalSegment.push_back(0);
    fall->_smoothly_appearing = true;
    fall->moveFruit = game->algorithm->table->getCell(2, 4)->fruit;
    fall->startPoint = {2, 4};
    fall->finalPoint = {0, 1};
    Ref<TableSprite> sprite = spriteAt({2, 4});
    show(CoreStates::MoveFruitDown, {2, 4}, 236, fall);
    EXPECT_NEAR(secondsUntil(isIn(sprite, {0, 1})), 0.2f, frame);
}

TEST_F(EffectTimesTest, PointsCountWhenTheirCoinArrives) {
    auto earned = make<ScorePoint>();
    earned->point = cell;
    earned->score = 7;
    int before = view->game_status->score();
    show(CoreStates::ShowScore, cell, 1700, earned);
    EXPECT_NEAR(secondsUntil([&] { return view->game_status->score() == before + 7; }), 1.7f,
                frame);
}

TEST_F(EffectTimesTest, AnAimCountsWhenItsItemArrives) {
    bool counted = false;
    view->game_status->signalTaskChanged.AddListener([&](int, int) { counted = true; });
    auto aim = game->game_status->tasks->aimParts.front();
    LogCapture log; // there are no icons here
    show(CoreStates::AimCollect, cell, 1000, make<AimTaskCollected>(aim, -1, true));
    EXPECT_NEAR(secondsUntil([&] { return counted; }), 1, frame);
}

TEST_F(EffectTimesTest, AMoveThatIsLeftIsTakenWhenItsBeamStarts) {
    int before = view->game_status->moves();
    show<StateArgument>(CoreStates::ShowShine, cell, 350, {});
    EXPECT_EQ(view->game_status->moves(), before - 1);
}

TEST_F(EffectTimesTest, AShuffledPieceArrivesAfterASecond) {
    auto shuffled = make<ShuffleReplacement>();
    shuffled->oldPoint = {0, 1};
    shuffled->newPoint = {4, 3};
    Ref<TableSprite> sprite = spriteAt({0, 1});
    show(CoreStates::ShufflePoint, {0, 1}, 1000, shuffled);
    EXPECT_NEAR(secondsUntil(isIn(sprite, {4, 3})), 1, frame);
}

TEST_F(EffectTimesTest, PiecesAreGoneInTime) {
    Ref<TableSprite> popped = spriteAt(cell);
    show(DefaultFruitStates::DetonateNormal, cell, 375, make<Default_DetonateInfo>());
    EXPECT_NEAR(secondsUntil(gone(popped)), 0.295f, frame);

    auto flight = make<XFourDetonationInfo>();
    flight->flyTo = Point(0, 0);
    flight->flyTime = 600;
    Ref<TableSprite> butterfly = spriteAt({4, 4});
    show(DefaultFruitStates::DetonateXFour, {4, 4}, 975, flight);
    EXPECT_NEAR(secondsUntil(isIn(butterfly, {0, 0})), 0.6f, frame);
    EXPECT_NEAR(secondsUntil(gone(butterfly)), 0.295f, frame);

    Ref<TableSprite> rainbow = spriteAt({1, 1});
    show(DefaultFruitStates::DetonateSuperCenter, {1, 1}, 2800, make<Default_DetonateInfo>());
    float fromTwoOnAtDoubleSpeed = 2 + 0.8f / 2;
    EXPECT_NEAR(secondsUntil(gone(rainbow)), fromTwoOnAtDoubleSpeed, frame * 2);
}

TEST_F(EffectTimesTest, APieceInTheRaysOfTwoRainbowsVanishesWithTheFirst) {
    auto ray = make<SuperFruitDetonationInfo>();
    ray->superFruitPoint = Point(0, 0);
    Ref<TableSprite> hit = spriteAt(cell);
    show(DefaultFruitStates::DetonateNormal, cell, 375, ray);
    play(0.2f);
    show(DefaultFruitStates::DetonateFromSuperPulse, cell, 800, ray);
    EXPECT_NEAR(secondsUntil(gone(hit)), 0.175f, frame * 2);
}

TEST_F(EffectTimesTest, AHintComesToWhoeverWaits) {
    GameMove move;
    move.swipe = cell;
    move.to = {3, 2};
    view->setHintInfo(&move);
    view->showHint();
    auto nudged = [&] { return !isIn(spriteAt(cell), cell)(); };
    EXPECT_NEAR(secondsUntil(nudged), 6, frame * 2);
    play(2);
    EXPECT_NEAR(secondsUntil(nudged), 2, frame * 2) << "and every four seconds again";
    play(2);
    view->startAnimation();
    view->animation_running = false;
    EXPECT_GT(secondsUntil(nudged), 8.9f) << "but not once a move has begun";
    view->showHint(true);
    EXPECT_NEAR(secondsUntil(nudged), 0.1f, frame * 2);
}

} // namespace
} // namespace game
