#include "game/board_view/fall_down_animation.h"

#include "engine/ui/panel.h"
#include "framework/device/sound_manager.h"
#include "framework/tweens/easing.h"
#include "game/board_view/basic_animation.h"
#include "game/board_view/core_shuffle_match3_prefab.h"
#include "match3/board/core/core_fall_down.h"
#include "match3/board/core/core_shuffle_match3.h"
#include "match3/board/model/table.h"
#include "match3/board/timeline/core_states.h"
#include "match3/board/timeline/movements.h"

#include <algorithm>

namespace game {

namespace {

constexpr int MoveDownTag = 3399;
constexpr float MOVE_BACK = 0.05f; // how far a landing piece sinks in, for each cell it fell
// There, and as long back.
constexpr float bounceTime =
    static_cast<float>(Core_FallDown::FinishFallingTime) / 2 * StateChange::FrameTime;
// In which a piece shrinks into a portal, and grows out of one.
constexpr float portalTime =
    static_cast<float>(Core_FallDown::PortalScaleTime) * StateChange::FrameTime;

// The rules say when a piece comes to each turn of its way. In between it speeds up evenly, and
// begins with the speed that it has, or it would stop at every turn.
class Fall {
public:
    explicit Fall(Vec2 start) : place_(start) {}

    UTweenActionPtr moveTo(Vec2 target, float seconds) {
        float way = distance(place_, target);
        float begin = way > 0 ? std::min(speed_ * seconds / way, 2.0f) : 0.0f;
        speed_ = seconds > 0 ? (2 - begin) * way / seconds : 0.0f;
        place_ = target;
        return Ease(Easing::createSimpleCurve(begin, 2 - begin), MoveTo(seconds, target));
    }
    void appearAt(Vec2 place) { place_ = place; }

private:
    Vec2 place_;
    float speed_ = 0;
};

} // namespace

void FallDownAnimation::registerStateListeners(StateRouter& router) {
    router.registerNewStateListener(CoreShuffleMatch3::StateZone, CoreStateTags::FallingSystem,
                                    bind(std::ref(*this), &FallDownAnimation::onMoveFruitDown));
}

void FallDownAnimation::onMoveFruitDown(const StateChange& change) {
    auto* movement = change.argumentAs<FallDownMovement>();
    if (!movement || movement->segments.empty()) {
        return;
    }
    TableSprite* sprite =
        movement->newFruit
            ? parent->createFruit(movement->newFruit, movement->startPoint, DrawZone::Default)
            : parent->pieces.getTableSprite(movement->moveFruit->ID);
    if (!sprite) {
        return;
    }

    Fall fall(parent->pointToPoint(movement->startPoint));
    UTweenActionList way;
    bool appears = movement->_smoothly_appearing;
    if (movement->newFruit && !appears) {
        hideAboveBoard(change.durationTime());
    }
    for (std::size_t i = 0; i < movement->segments.size(); ++i) {
        const PointList& segment = movement->segments[i];
        float seconds =
            static_cast<float>(movement->segmentsTiming[i].duration()) * StateChange::FrameTime;
        if (appears) {
            // One that comes right over a portal's entrance has no way before it.
            Point first = segment[segment.size() > 1 ? 1 : 0];
            Vec2 above = parent->pointToPoint(Vec2(first) + Vec2{0, 0.5f});
            way.Add(appearAt(*sprite, above));
            fall.appearAt(above);
        }
        const List<int>& portals = movement->portalSegment;
        appears = std::find(portals.begin(), portals.end(), static_cast<int>(i)) != portals.end();
        Vec2 end = segment.back();
        if (appears) {
            end.y -= 0.5f; // into the portal, from which it then comes out elsewhere
            way.Add(shrink(*sprite, seconds - portalTime));
        }
        way.Add(fall.moveTo(parent->pointToPoint(end), seconds));
        way.Add(CallFunc([] {
            SoundManager::playEffectOnce(CoreShuffleMatch3Prefab::Instance().Sound_FallHit, 200);
        }));
    }
    if (!movement->lastDiagonal) {
        way.Add(land(*sprite, parent->pointToPoint(movement->finalPoint),
                     static_cast<int>(movement->segments.back().size()) - 1));
    }
    // It may still be landing from the fall before.
    tween->stopAllActionsByField(sprite->node, UTweenAction::Position);
    tween->stopAllActionsByTag(sprite->node, MoveDownTag);
    tween->runAction(sprite->node, way.Head(), MoveDownTag);
}

UTweenActionPtr FallDownAnimation::shrink(TableSprite& sprite, float delay) {
    return CallFunc([this, node = sprite.node, delay] {
        tween->runAction(node, DelayTime(std::max(delay, 0.0f))->then(ScaleTo(portalTime, 0)));
    });
}

UTweenActionPtr FallDownAnimation::appearAt(TableSprite& sprite, Vec2 place) {
    return CallFunc([this, node = sprite.node, place] {
        tween->stopAllActionsByField(node, UTweenAction::Scale);
        node->setPosition(place);
        node->setScale({0, 0});
        tween->runAction(node, ScaleTo(portalTime, 1));
    });
}

// It sinks in, is pressed flat, and comes back.
UTweenActionPtr FallDownAnimation::land(TableSprite& sprite, Vec2 place, int cellsFallen) {
    Vec2 down = parent->table_info->direction_rotateAnchorPoint({0, -1});
    Vec2 flat = down.x == 0 ? Vec2{1.08f, 0.9f} : Vec2{0.9f, 1.08f};
    float depth = MOVE_BACK * static_cast<float>(cellsFallen * parent->cell_size);
    return CallFunc([this, node = sprite.node, flat] {
               tween->runAction(node, ScaleTo(bounceTime, flat)->then(ScaleTo(bounceTime, 1)));
           })
        ->then(Ease(Easing::EaseOut2(), MoveTo(bounceTime, place + down * depth)))
        ->then(Ease(Easing::EaseIn2(), MoveTo(bounceTime, place)));
}

// New pieces wait above the board and are seen only once they have passed its edge. Nothing is cut
// off otherwise, so that pieces can grow over the edge, and things hang over it.
void FallDownAnimation::hideAboveBoard(float seconds) {
    ++entering_;
    parent->fruitPanel->setClipping(Clipping::Inside);
    tween->delayTime(seconds, [this] {
        if (--entering_ == 0) {
            parent->fruitPanel->setClipping(Clipping::None);
        }
    });
}

} // namespace game
