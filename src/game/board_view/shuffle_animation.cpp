/*
 * Plays a shuffle: each piece goes to the middle of the board, waits there and leaves for its new
 * cell, while a title is shown. Every piece has a record of its own, and one more record brings
 * the title. The time for each way depends on its length, and the wait fills up the rest, so that
 * pieces which start together also arrive together.
 */
#include "game/board_view/shuffle_animation.h"

#include "engine/scenes/template.h"
#include "engine/ui/label.h"
#include "framework/device/sound_manager.h"
#include "framework/texts/translation.h"
#include "game/board_view/basic_animation.h"
#include "game/board_view/core_shuffle_match3_prefab.h"
#include "match3/board/core/core_shuffle.h"
#include "match3/board/core/core_shuffle_match3.h"
#include "match3/board/timeline/core_states.h"

#include <cmath>

namespace game {

namespace {
// Both the whole journey of a piece and the time that the title stands before it fades.
constexpr float duration = 1;
}

void ShuffleAnimation::registerStateListeners(StateRouter& router) {
    router.registerNewStateListener(CoreShuffleMatch3::StateZone, CoreStateTags::Shuffle,
                                    bind(std::ref(*this), &ShuffleAnimation::onAction));
}

void ShuffleAnimation::onAction(const StateChange& change) {
    if (change.newState == CoreStates::ShufflePoint) {
        onPointShuffle(change);
    } else if (change.newState == CoreStates::ShuffleInfo) {
        showShuffleLabel();
    }
}

void ShuffleAnimation::onPointShuffle(const StateChange& change) {
    auto* replacement = change.argumentAs<ShuffleReplacement>();
    TableSprite* sprite = replacement ? parent->pieces.getTableSprite(change.textureId) : nullptr;
    if (!sprite) {
        return;
    }
    float in = getPointDuration(replacement->oldPoint);
    float out = getPointDuration(replacement->newPoint);
    // An earlier movement would pull the piece away from this one.
    tween->stopAllActionsByField(sprite->node, UTweenAction::Position);
    tween->runAction(sprite->node,
                     MoveTo(in, parent->getTableCentre())
                         ->then(DelayTime(duration - in - out))
                         ->then(MoveTo(out, parent->pointToPoint(replacement->newPoint))));
    SoundManager::playEffectOnce(CoreShuffleMatch3Prefab::Instance().Sound_Shuffle, 500);
}

// From the corners it takes half of the time.
float ShuffleAnimation::getPointDuration(Point p) const {
    Vec2 centre = parent->getTableCentre();
    // The default Point is the yardstick: a cell as far from the middle as that one takes 0.5, one
    // half as far 0.25, and one in the middle 0.
    return duration / 2 * distance(parent->pointToPoint(p), centre) /
           distance(parent->pointToPoint(Point()), centre);
}

void ShuffleAnimation::showShuffleLabel() {
    const auto& picture = CoreShuffleMatch3Prefab::Instance().ShuffleTitle;
    TableSprite* title =
        parent->createSpriteOptimised(std::make_shared<FeatureSprite>(picture), DrawZone::ScoreZone,
                                      BasicAnimation::ZOrder::TextLayer);
    title->setWidth(4 * parent->cell_size);
    // Needs the width that was set just before. A picture of 400 by 100 with cells of 70 becomes
    // 280 wide and 70 high.
    title->setHeight(
        static_cast<int>(std::lround(static_cast<float>(title->width() * picture->height()) /
                                     static_cast<float>(picture->width()))));
    title->node->setPosition(parent->getTableCentre());
    // On its paper.
    auto width = static_cast<float>(title->width());
    // The label hangs on the title's object and takes its place and size from the title's width,
    // so it fits at any cell size: a title 280 wide gets a text box of 218 by 44.
    Label& text = Template::named("TextBig").create<Label>(&title->object());
    text.object().setLocalPosition({0, width * -0.073f, 0});
    text.setSize(static_cast<int>(width * 0.78f), static_cast<int>(width * 0.16f));
    // One above the title, or the paper could cover the words.
    text.setDepth(title->depth() + 1);
    text.setText(Translation::_("Shuffle!"));
    tween->runAction(title->node,
                     DelayTime(duration)->then(FadeToWidget(0.2f, 0))->then(RemoveFromParent()));
}

} // namespace game
