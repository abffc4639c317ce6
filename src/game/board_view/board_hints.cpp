/*
 * Runs two chains of timers on the board's tween manager, one for the possible move and one for
 * the direction of falling. Each start takes a fresh number from lastTag_, and a timer that fires
 * acts and renews itself if its number is still the current tag and no move is running. Timers are
 * therefore not cancelled: a changed or zeroed tag makes the old ones end by themselves. A move
 * must have been set before showHint, which otherwise does nothing.
 */
#include "game/board_view/board_hints.h"

#include "engine/ui/sprite_widget.h"
#include "framework/device/sound_manager.h"
#include "game/board_view/basic_animation.h"
#include "game/board_view/core_shuffle_match3_prefab.h"
#include "match3/board/model/table.h"

#include <cmath>
#include <cstdlib>

namespace game {

bool BoardHints::isPlayerBusy() const { return animation.isPlayerBusy && animation.isPlayerBusy(); }

// ---------------------------------------------------------------- a possible move

void BoardHints::setHintInfo(const GameMove* info) {
    hint_info = info ? std::optional(*info) : std::nullopt;
    // The tag is cleared along with the move, as playHint reads hint_info without a check: a live
    // tag means that there is a move to show.
    stopHint();
}

void BoardHints::showHint(bool express) {
    // An express hint goes on when an ordinary one is asked for. A second express call, or an
    // ordinary one over an ordinary one, starts the wait afresh.
    bool isShown = hint_tag != 0 && isExpress_; // the game asks after each move
    if (!hint_info || (isShown && !express)) {
        return;
    }
    isExpress_ = express;
    hint_tag = ++lastTag_;
    repeatHint(express ? 0.1f : 6, hint_tag, express);
    if (hint_info->showArrow) {
        addMoveHintArrow(*hint_info);
    }
}

void BoardHints::repeatHint(float delay, int tag, bool express) {
    animation.tween->delayTime(delay, [this, tag, express] {
        if (tag == hint_tag && !animation.animation_running) {
            // A busy player misses the showing but the timer goes on: ordinary hints are due after
            // 6, 10, 14 and so on, express ones after 0.1, 2.1, 4.1.
            if (express || !isPlayerBusy()) {
                playHint(express);
            }
            repeatHint(express ? 2 : 4, tag, express);
        }
    });
}

void BoardHints::playHint(bool express) {
    for (Point p : hint_info->detonate) {
        detonateFruit(p);
    }
    mainFruit(hint_info->swipe, hint_info->to);
    if (!express) {
        SoundManager::playEffect(animation.soundSwipeHint);
    }
}

void BoardHints::detonateFruit(Point p) {
    TableSprite* sprite = animation.getTableSpriteByPoint(p);
    if (!sprite) {
        return;
    }
    UTweenManager& tween = *animation.tween;
    // Turning and swelling run side by side, for 0.96 and 0.6 in all, and end at angle 0 and scale
    // 1, so that the piece is left as it was.
    tween.runAction(
        sprite->node,
        Repeat(RotateTo(0.08f, -7)->then(RotateTo(0.16f, 7))->then(RotateTo(0.08f, 0)), 3));
    tween.runAction(sprite->node, Repeat(ScaleTo(0.15f, 1.05f)->then(ScaleTo(0.15f, 1)), 2));
}

// The piece that is to be moved nudges towards its new place.
void BoardHints::mainFruit(Point from, Point to) {
    TableSprite* sprite = animation.getTableSpriteByPoint(from);
    // A piece with actions under way is left alone, since the moves below aim at fixed places and
    // would pull it off its course.
    if (!sprite || !sprite->node->_actions.empty()) {
        return;
    }
    Vec2 place = animation.pointToPoint(from);
    Vec2 way = animation.pointToPoint(to) - place;
    // On upright moves it draws back instead, as if to take a run.
    Vec2 nudge = Vec2{way.x, -way.y} * 0.15f;
    animation.tween->runAction(sprite->node,
                               Repeat(MoveTo(0.2f, place + nudge)->then(MoveTo(0.2f, place)), 4));
}

void BoardHints::addMoveHintArrow(const GameMove& move) {
    removeHintArrow();
    TableSprite* arrow =
        animation.createForTable(std::make_shared<FeatureSprite>(animation.TutorialSwipe),
                                 BasicAnimation::ZOrder::TextLayer, DrawZone::FruitZone);
    // Judged in cells, so the board's own angle is added below. A swipe from (3, 4) to (3, 5) is
    // upright and adds 90 degrees, and the arrow's middle lies at (3, 4.5).
    bool isVertical = std::abs(move.to.y - move.swipe.y) >= 1;
    arrow->node->setRotation(animation.table_info->direction_rotationAngle() +
                             (isVertical ? 90.0f : 0.0f));
    animation.placeTextureOnTable(
        *arrow, static_cast<int>(std::lround(static_cast<float>(animation.cell_size) * 0.9f)),
        (Vec2(move.swipe) + Vec2(move.to)) * 0.5f);
    hint_arrow = arrow;
}

void BoardHints::removeHintArrow() {
    if (hint_arrow) {
        hint_arrow->object().destroy();
    }
    hint_arrow = nullptr;
}

// ---------------------------------------------------------------- where pieces fall to

void BoardHints::showTableDirectionAnimation() {
    if (animation.table_info->direction() != TableDirection::TopToBottom) {
        direction_tag = ++lastTag_;
        repeatDirection(4, direction_tag);
    }
}

void BoardHints::repeatDirection(float delay, int tag) {
    animation.tween->delayTime(delay, [this, tag] {
        if (tag == direction_tag && !animation.animation_running) {
            if (!isPlayerBusy()) {
                showDirectionAnimation();
            }
            repeatDirection(11, tag);
        }
    });
}

void BoardHints::showDirectionAnimation() {
    if (animation.table_info->direction() != TableDirection::TopToBottom) {
        launchArrows(animation);
    }
}

// One arrow runs down each column that has cells, from the side that pieces come from.
Task<> BoardHints::launchArrows(BasicAnimation& animation) {
    constexpr float delayOfEach = 0.01f;
    constexpr int topRow = 8;
    int launched = 0;
    for (int column = 0; column <= topRow; ++column) {
        if (animation.table_info && hasCell(*animation.table_info, column, topRow)) {
            // The waits add up: with nine columns the arrows start at 0, 0.01, 0.03, 0.06 and so
            // on up to 0.36. A column without cells adds no wait.
            co_await seconds(delayOfEach * static_cast<float>(launched++));
            launchArrow(animation, {column, topRow}, {column, 0});
        }
    }
}

bool BoardHints::hasCell(const Table& table, int column, int topRow) {
    // Cells that aren't showable are passed over on the way down; the first showable one settles
    // it with true, and a null one with false, whatever lies below.
    for (int y = topRow; y >= 0; --y) {
        const Cell* cell = table.getCell(column, y);
        if (!cell || cell->showable) {
            return cell != nullptr;
        }
    }
    return false;
}

void BoardHints::launchArrow(BasicAnimation& animation, Point from, Point to) {
    Vec2 start = animation.pointToPoint(from);
    Vec2 end = animation.pointToPoint(to);
    auto running =
        std::make_shared<FeatureSprite>(CoreShuffleMatch3Prefab::Instance().tableDirection);
    running->mode = FeatureSprite::AnimationMode::PlayInfinite;
    TableSprite* arrow =
        animation.createForTable(running, BasicAnimation::ZOrder::TopLayer, DrawZone::FruitZone);
    arrow->node->setPosition(start);
    // From radians to degrees, with 0 for an arrow that runs up the zone: straight down gives 180,
    // to the right -90.
    arrow->node->setRotation(std::atan2(start.x - end.x, end.y - start.y) * 57.29578f);
    animation.tween->runAction(arrow->node, MoveTo(0.8f, end)->then(RemoveFromParent()));
}

} // namespace game
