/*
 * Shows each ShowShine record as a beam that flies from the beamsPos widget to the record's cell
 * and bursts there. The flight lasts as long as the record, and the move it stands for is taken
 * off the shown status at its start.
 */
#include "game/board_view/end_level_animation.h"

#include "framework/device/sound_manager.h"
#include "game/board_view/basic_animation.h"
#include "game/board_view/core_shuffle_match3_prefab.h"
#include "match3/board/core/core_shuffle_match3.h"
#include "match3/board/core/game_status.h"
#include "match3/board/timeline/core_states.h"

#include <cmath>

namespace game {

namespace {
constexpr int BEAM_SIZE = 175;
constexpr float REAL_BEAM_SIZE = 227.5f; // how far before its source it begins
} // namespace

void EndLevelAnimation::registerStateListeners(StateRouter& router) {
    router.registerNewStateListener(CoreShuffleMatch3::StateZone, CoreStateTags::Shine,
                                    bind(std::ref(*this), &EndLevelAnimation::showShine));
}

void EndLevelAnimation::showShine(const StateChange& change) {
    if (change.newState != CoreStates::ShowShine) {
        return;
    }
    const auto& assets = CoreShuffleMatch3Prefab::Instance();
    SoundManager::playEffectOnce(assets.beamCreated, 150);
    // This comes before the test for a source, so the moves count down even where no beam can be
    // drawn.
    parent->game_status->subtractMoves(1);
    if (!parent->beamsPos) {
        return;
    }
    Vec2 source = parent->worldToZone(parent->beamsPos->object().worldPosition());
    Vec2 end = parent->pointToPoint(change.point);
    float angle = std::atan2(end.y - source.y, end.x - source.x);

    auto flying = std::make_shared<FeatureSprite>(assets.beamOfLight);
    flying->mode = FeatureSprite::AnimationMode::PlayInfinite;
    TableSprite* beam = parent->createSpriteOptimised(flying, DrawZone::ScoreZone,
                                                      BasicAnimation::ZOrder::ScoreLayer);
    beam->setWidth(BEAM_SIZE);
    beam->setHeight(BEAM_SIZE);
    // atan2 answers in radians and the node turns in degrees: a target straight along +y gives
    // 1.5708, which becomes 90.
    beam->node->setRotation(angle * 57.29578f);
    // The start is moved along the line of flight: with the source at (0, 0) and the target along
    // +x, it is (227.5, 0).
    beam->node->setPosition(source + Vec2{std::cos(angle), std::sin(angle)} * REAL_BEAM_SIZE);
    UTweenActionPtr flight = MoveTo(change.durationTime(), end);
    flight->then(RemoveFromParent())->then(CallFunc([this, end] {
        parent->playClip(CoreShuffleMatch3Prefab::Instance().beamOfLightDetonation, end,
                         {.depth = BasicAnimation::ZOrder::ScoreLayer, .cells = 1.56f});
    }));
    tween->runAction(beam->node, flight);
}

} // namespace game
