/*
 * Plays two records above the board: coins that carry earned points to the score, and copies of
 * placed pieces that drop into their cells. A coin's points are added by the last step of its
 * flight, so what is seen and what is counted arrive together. Without a place for the score to
 * fly to, they are added at once. Both kinds of sprite remove themselves on arrival.
 */
#include "game/board_view/score_animation.h"

#include "engine/animation/clip_view.h"
#include "engine/ui/panel.h"
#include "game/board_view/basic_animation.h"
#include "game/board_view/core_shuffle_match3_prefab.h"
#include "match3/board/core/core_fruit_placement.h"
#include "match3/board/core/core_shuffle_match3.h"
#include "match3/board/core/game_status.h"
#include "match3/board/core/score_point.h"
#include "match3/board/timeline/core_states.h"

#include <array>

namespace game {

void ScoreAnimation::registerStateListeners(StateRouter& router) {
    router.registerNewStateListener(CoreShuffleMatch3::StateZone, CoreStateTags::Score,
                                    bind(std::ref(*this), &ScoreAnimation::onAction));
}

void ScoreAnimation::onAction(const StateChange& change) {
    if (change.newState == CoreStates::ShowScore) {
        showScoreFly(change);
    } else if (change.newState == CoreStates::FlyPlacedFruit) {
        showFruitFly(change);
    }
}

void ScoreAnimation::showScoreFly(const StateChange& change) {
    auto* earned = change.argumentAs<ScorePoint>();
    if (!earned) {
        return;
    }
    // Takes copies of the status pointer and the points, because it runs after the flight, long
    // after this method has returned.
    auto addScore = [status = parent->game_status, score = earned->score] {
        status->addScore(score);
    };
    if (!parent->scorePos) {
        addScore();
        return;
    }
    constexpr int width = 30;
    constexpr int height = 32;
    // A copy of the shared picture, so that setting its mode doesn't change the prefab's own.
    auto spinning =
        std::make_shared<FeatureSprite>(CoreShuffleMatch3Prefab::Instance().coinsRotation);
    spinning->mode = FeatureSprite::AnimationMode::PlayInfinite;
    TableSprite* coin = parent->createSpriteOptimised(spinning, DrawZone::ScoreZone,
                                                      BasicAnimation::ZOrder::ScoreLayer);
    coin->setWidth(width);
    coin->setHeight(height);

    float seconds = change.durationTime();
    Vec2 start = parent->pointToPoint(earned->point);
    Vec2 target = parent->worldToZone(parent->scorePos->object().worldPosition());
    coin->node->setPosition(start);
    // Runs beside the flight: the coin grows from 30 by 32 to 60 by 64 on its way.
    tween->runAction(coin->node, ScaleTo(seconds, 2));
    // addScore must stay at the end of this chain, or the points would be counted too early or not
    // at all.
    tween->runAction(coin->node, MoveToBezier(seconds, findCoinsDirectionPoint(start), target)
                                     ->then(RemoveFromParent())
                                     ->then(CallFunc(addScore)));
}

// Coins first swing out, each another way, but never off the screen.
Vec2 ScoreAnimation::findCoinsDirectionPoint(Vec2 start) {
    constexpr Vec2 ways[] = {{-1, 1}, {0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}, {-1, -1}, {-1, 0}};
    constexpr Vec2 margin{150, 128};
    // Corner 0 serves as the low end and corner 2 as the high one. The margin narrows both: a low
    // corner at (-400,-700) becomes (-250,-572).
    std::array<Vec3, 4> corners = parent->scorePanel->worldCorners();
    Vec2 low = parent->worldToZone(corners[0]) + margin;
    Vec2 high = parent->worldToZone(corners[2]) - margin;

    std::array<Vec2, std::size(ways)> fitting;
    int count = 0;
    for (Vec2 way : ways) {
        // Diagonal ways go three cells along both axes, so they reach farther: with cells of 70
        // that is (210,210) against (210,0).
        Vec2 p = start + way * static_cast<float>(3 * parent->cell_size);
        if (low.x < p.x && p.x < high.x && low.y < p.y && p.y < high.y) {
            fitting[static_cast<std::size_t>(count++)] = p;
        }
    }
    // The points that fit stand at the front of the array, and chance picks among those. If none
    // fits, the coin takes the last way, to the left, even if that leaves the bounds.
    return count > 0
               ? fitting[static_cast<std::size_t>(random_.below(count))]
               : start + ways[std::size(ways) - 1] * static_cast<float>(3 * parent->cell_size);
}

// The piece itself enters its cell with a record of its own, when this copy of it has come.
void ScoreAnimation::showFruitFly(const StateChange& change) {
    auto* placed = change.argumentAs<Core_FruitPlacement::PlacementInfo>();
    TableSprite* sprite =
        placed ? parent->createFruit(placed->flyFruit, change.point, DrawZone::ScoreZone) : nullptr;
    if (!sprite) {
        return;
    }
    constexpr int cellsAbove = 12;
    Vec2 target = parent->pointToPoint(change.point);
    sprite->setDepth(BasicAnimation::ZOrder::FlyLayer);
    // With cells of 70 the copy starts 840 above its cell.
    sprite->node->setPosition(target + Vec2{0, static_cast<float>(cellsAbove * parent->cell_size)});
    tween->runAction(sprite->node, MoveTo(change.durationTime(), target)->then(RemoveFromParent()));
    // Released while it still flies, which does no harm to the flight: the id is only noted until
    // the move has ended.
    parent->pieces.releaseTableSprite(placed->flyFruit->ID);
}

} // namespace game
