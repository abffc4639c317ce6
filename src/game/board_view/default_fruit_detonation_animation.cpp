/*
 * Plays how the standard pieces appear and go off, driven by records of the rules. onDetonate
 * receives the records with the detonate tag and passes each to one method, chosen by its new
 * state; the methods here that act on a piece look up its sprite by the record's textureId, start
 * clips, tweens and sounds, and return without waiting for them. A jar's second explosion comes
 * back to detonateNormal once its fuse has run, and detonateNormal also brings in the piece that
 * takes the old one's place. Sprites, sounds and debris are asked of parent where a piece may
 * belong to a feature, so other extensions can answer for theirs.
 */
#include "game/board_view/default_fruit_detonation_animation.h"

#include "engine/animation/clip_view.h"
#include "engine/values/log.h"
#include "framework/device/sound_manager.h"
#include "framework/tweens/easing.h"
#include "game/board_view/basic_animation.h"
#include "game/board_view/flight.h"
#include "game/board_view/fruit_sprites.h"
#include "match3/board/model/table.h"
#include "match3/board/pieces/detonate_info.h"
#include "match3/board/pieces/standart_combinations.h"
#include "match3/board/pieces/standart_ids.h"

#include <algorithm>
#include <cmath>

namespace game {

using ZOrder = BasicAnimation::ZOrder;

namespace {

// Decides which pieces this extension answers for. A type left out here gets no sprite and no
// score colour from it, and showFruit merely fades it in.
bool isStandart(const Fruit& fruit) {
    return fruit.type == StandartFruitType::Normal || fruit.type == StandartFruitType::Line ||
           fruit.type == StandartFruitType::Super || fruit.type == StandartFruitType::Bomb ||
           fruit.type == StandartFruitType::XFour;
}

} // namespace

DefaultFruitDetonationAnimation::DefaultFruitDetonationAnimation()
    : fruitSprites(FruitSprites::Instance()) {}

void DefaultFruitDetonationAnimation::registerStateListeners(StateRouter& router) {
    router.registerNewStateListener(
        StandartCombinations::StateZone, DefaultFruitStates::Tag_Detonate,
        bind(std::ref(*this), &DefaultFruitDetonationAnimation::onDetonate));
}

void DefaultFruitDetonationAnimation::onDetonate(const StateChange& record) {
    using States = DefaultFruitStates;
    using This = DefaultFruitDetonationAnimation;
    // An ordinary piece that goes and one that is placed as a bonus share a method, since
    // detonateNormal handles both the old sprite and its replacement.
    const std::pair<int, void (This::*)(const StateChange&)> shows[] = {
        {States::DetonateNormal, &This::detonateNormal},
        {States::PlaceBonusFruit, &This::detonateNormal},
        {States::DetonateLine, &This::detonateLine},
        {States::DetonateBomb1, &This::detonateBomb1},
        {States::DetonateBomb2, &This::detonateBomb2},
        {States::DetonateXFour, &This::detonateXFour},
        {States::DetonateSuperCenter, &This::detonateSuperCenter},
        {States::DetonateSuperReplace, &This::detonateSuperReplace},
        {States::DetonateFromSuperRay, &This::detonateFromSuperRay},
        {States::DetonateFromSuperRadiance, &This::detonateFromSuperRadiance},
        {States::DetonateFromSuperPulse, &This::detonateFromSuperPulse},
        {States::DetonateFromSuperDisappear, &This::detonateFromSuperDisappear},
        {States::BoosterAnimation, &This::runShowelBoosterAnimation},
        {States::LineBoosterAnimation, &This::runLineBoosterAnimation},
    };
    // The first match ends the search, and a state without a row is passed over silently, so a new
    // state needs a row above to be shown.
    for (const auto& [state, show] : shows) {
        if (record.newState == state) {
            (this->*show)(record);
            return;
        }
    }
}

// ---------------------------------------------------------------- what the view asks

TableSprite* DefaultFruitDetonationAnimation::createFruit(const Shared<Fruit>& fruit, Point p,
                                                          DrawZone zone) {
    if (!isStandart(*fruit)) {
        return nullptr;
    }
    // Where pieces fall sideways, a row of the board is drawn as a column.
    Fruit drawn = *fruit;
    if (parent->table_info->direction_horizontal()) {
        using Line = StandartFruitLineDirection;
        // Only the drawn copy is turned: Horizontal becomes Vertical and the reverse, while Both
        // and the rest stay. The sprite is still tied to the untouched piece, whose direction the
        // rules go by.
        drawn.lineDirection = fruit->lineDirection == Line::Horizontal ? Line::Vertical
                              : fruit->lineDirection == Line::Vertical ? Line::Horizontal
                                                                       : fruit->lineDirection;
    }
    return parent->createFruitTexture(fruitSprites.getFruitSpriteName(drawn), p, fruit,
                                      ZOrder::FruitLayer, zone);
}

const ScoreColor* DefaultFruitDetonationAnimation::getFruitColor(const Fruit& fruit) const {
    return isStandart(fruit) ? fruitSprites.getFruitColor(fruit) : nullptr;
}

std::shared_ptr<const SoundClip>
DefaultFruitDetonationAnimation::getCreateFruitSound(const Fruit& fruit) const {
    return fruit.type == StandartFruitType::Line    ? fruitSprites.Sound_CreateStripes
           : fruit.type == StandartFruitType::Bomb  ? fruitSprites.Sound_CreateBomb
           : fruit.type == StandartFruitType::Super ? fruitSprites.Sound_CreateSpecial
           : fruit.type == StandartFruitType::XFour ? fruitSprites.Sound_CreateXFour
                                                    : nullptr;
}

// ---------------------------------------------------------------- ordinary pieces

void DefaultFruitDetonationAnimation::detonateNormal(const StateChange& record) {
    // Either pointer may be null, as the record's argument need not be of that type, so each is
    // tested before use.
    auto* info = record.argumentAs<Default_DetonateInfo>();
    auto* super = record.argumentAs<SuperFruitDetonationInfo>();
    Vec2 position = parent->pointToPoint(record.point);
    parent->pieces.releaseTableSprite(record.textureId);
    // Without a sprite there is nothing to take away, but the replacement further down is still
    // shown.
    if (TableSprite* sprite = parent->pieces.getTableSprite(record.textureId)) {
        // A piece taken by a rainbow piece whose place is known leaves in its own manner, without
        // the pop, debris and flash of the other branch.
        if (super && super->superFruitPoint) {
            detonateFromSuperDisappear(record);
        } else {
            if (info) {
                playNormalFruitDetonateSound(*info, *sprite);
            }
            playNormalFruitDetonateAnimation(*sprite, position);
            parent->fadeOut(*sprite);
            parent->showFlash(fruitSprites.ParticleBlink, position,
                              {.cells = 1.05f, .seconds = 0.3f, .zone = DrawZone::FruitZone});
        }
    }
    // This stands outside the sprite's branch, so a special piece appears whichever way the old
    // one went. The sprite is asked of parent instead of this class's own createFruit, because the
    // replacement may be a feature's piece; null means that nobody draws it.
    if (info && info->replacementFruit) {
        const Shared<Fruit>& next = info->replacementFruit;
        if (TableSprite* sprite = parent->createFruit(next, record.point, DrawZone::Default)) {
            showFruit(*next, *sprite, record.point);
            SoundManager::playEffectOnce(parent->getCreateFruitSound(next.get()), 200);
        }
    }
}

void DefaultFruitDetonationAnimation::playNormalFruitDetonateSound(const Default_DetonateInfo& info,
                                                                   const TableSprite& sprite) {
    // An id above zero picks a step of the pop sounds, and without one the piece's own sound is
    // played.
    if (info.normalSoundId > 0) {
        const auto& pops = fruitSprites.Sound_Pop;
        // Ids past the end stay on the last pop: with 5 sounds, id 3 plays index 3 and id 9 plays
        // index 4. The list must not be empty, or size() - 1 would wrap around.
        std::size_t step = std::min(static_cast<std::size_t>(info.normalSoundId), pops.size() - 1);
        SoundManager::playEffectOnce(pops[step], 100);
    } else {
        SoundManager::playEffectOnce(parent->getDetonateFruitSound(sprite.fruit.get()), 350);
    }
}

// Debris that an extension offers comes first, in its own colour. Otherwise only a normal piece
// bursts, with the particles of its colour; special pieces and a sprite without a fruit show
// nothing here.
void DefaultFruitDetonationAnimation::playNormalFruitDetonateAnimation(const TableSprite& sprite,
                                                                       Vec2 position) {
    const Fruit* fruit = sprite.fruit.get();
    if (const Debris* debris = parent->getDetonateFruitAnimation(fruit)) {
        parent->playClip(debris->clip, position, {.colour = debris->colour});
    } else if (fruit && fruit->type == StandartFruitType::Normal) {
        parent->playClip(fruitSprites.getFruitColorSprites(*fruit).particleDetonation, position);
    }
}

void DefaultFruitDetonationAnimation::higlightFruit(TableSprite* sprite) {
    if (!sprite) {
        return;
    }
    // A scale tween that is still running would pull against the pulse, so it is stopped first.
    tween->stopAllActionsByField(sprite->node, UTweenAction::Scale);
    // One pulse takes 0.6 s, up to 1.2 and back. It has no end of its own: detonateBomb2 halts it
    // by stopping the scale tweens.
    tween->runAction(sprite->node, RepeatForever(ScaleTo(0.3f, 1.2f)->then(ScaleTo(0.3f, 1))));
}

// Brings in a freshly made sprite. Normal and feature pieces fade in, while special ones spring up
// from nothing, beyond their full size and back to it.
void DefaultFruitDetonationAnimation::showFruit(const Fruit& fruit, TableSprite& sprite, Point p) {
    using Type = StandartFruitType;
    const Ref<UTweenable>& node = sprite.node;
    if (fruit.type == Type::Normal || !isStandart(fruit)) {
        parent->fadeIn(sprite);
        return;
    }
    tween->stopAllActionsByField(node, UTweenAction::Scale);
    // The sprite is hidden at once by its scale, so that the jar stays unseen during the delay
    // before it grows.
    node->setScale({0, 0});
    if (fruit.type == Type::Bomb) {
        parent->playClip(fruitSprites.bombBlink, parent->pointToPoint(p));
        // The jar waits 0.23 s under its blink, overshoots to 1.5 and settles, 0.54 s in all.
        tween->runAction(node, DelayTime(0.23f)
                                   ->then(Ease(Easing::EaseOut2(), ScaleTo(0.09f, 1.5f)))
                                   ->then(DelayTime(0.02f))
                                   ->then(Ease(Easing::EaseOut2(), ScaleTo(0.2f, 1))));
    } else {
        // Stripes and the rainbow piece share this blink; a butterfly appears without one.
        if (fruit.type != Type::XFour) {
            parent->playClip(fruitSprites.stripeBlink, parent->pointToPoint(p));
        }
        node->setAlphaWidget(0);
        tween->runAction(node, FadeToWidget(0.095f, 1));
        // This runs beside the fade, both taking 0.095 s to the peak, and the piece is at rest
        // after 0.335 s.
        tween->runAction(node, Ease(Easing::EaseOut2(), ScaleTo(0.095f, 1.55f))
                                   ->then(DelayTime(0.035f))
                                   ->then(ScaleTo(0.205f, 1)));
    }
}

// ---------------------------------------------------------------- lines, jars and butterflies

void DefaultFruitDetonationAnimation::detonateLine(const StateChange& record) {
    auto* info = record.argumentAs<LineDetonationInfo>();
    if (!info) {
        return;
    }
    using Line = StandartFruitLineDirection;
    // Tells how the line looks on the screen, not in the rules: where pieces fall sideways, a
    // Vertical line is drawn lying down. For Both it is false, which the clips below make up for.
    bool isHorizontal =
        info->lineDirection ==
        (parent->table_info->direction_horizontal() ? Line::Vertical : Line::Horizontal);
    // An id of 0 stands for a line without a piece of its own; the darts, the sound and the
    // darkening still play.
    if (record.textureId != 0) {
        parent->pieces.releaseTableSprite(record.textureId);
        if (TableSprite* sprite = parent->pieces.getTableSprite(record.textureId)) {
            constexpr float seconds = 0.32f;
            Vec2 stretched = isHorizontal ? Vec2{1.65f, 1} : Vec2{1, 1.65f};
            tween->stopAllActionsByField(sprite->node, UTweenAction::Scale);
            tween->runAction(sprite->node, Ease(Easing::EaseInBack(), ScaleTo(0.3f, stretched)));
            // The fade lasts 0.02 s longer than the stretch, so the node is removed only after the
            // stretch has ended.
            tween->runAction(sprite->node, FadeToWidget(seconds, 0)->then(RemoveFromParent()));
        } else {
            logWarning("attempt to get non existing fruit");
        }
    }

    Vec2 position = parent->pointToPoint(record.point);
    // The darts reach each cell when it is hit.
    float speed = 80.0f / static_cast<float>(info->linePropagationTime);
    // The speed falls as the propagation time grows: 80 gives 1 and 160 gives 0.5. The blink has a
    // single upright clip, which is turned by 90 degrees for a lying line.
    if (info->shouldPlayLineBombBlink) {
        parent->playClip(fruitSprites.bombLineDetonationLine, position,
                         {.rotation = isHorizontal ? 90.0f : 0.0f, .speed = speed});
    } else {
        // Both passes this test and the next one, so it plays the two clips crosswise; a plain
        // line passes only one of them.
        if (!isHorizontal || info->lineDirection == Line::Both) {
            parent->playClip(fruitSprites.stripedDetonationVertical, position, {.speed = speed});
        }
        if (isHorizontal || info->lineDirection == Line::Both) {
            parent->playClip(fruitSprites.stripedDetonationHorizontal, position, {.speed = speed});
        }
    }
    if (info->shouldPlayLineBombCenter) {
        parent->playClip(fruitSprites.bombLineDetonationCenter, position);
    }
    parent->darkenGround(0.8f);
    SoundManager::playEffectOnce(fruitSprites.Sound_DetonateStripes, 150);
}

// A jar explodes twice. In between it waits in its place.
void DefaultFruitDetonationAnimation::detonateBomb1(const StateChange& record) {
    // The sprite is not released here, unlike in detonateNormal, because the jar keeps its cell
    // until the second explosion.
    higlightFruit(parent->pieces.getTableSprite(record.textureId));
    showBombCenterDetonationState(record);
}

void DefaultFruitDetonationAnimation::detonateBomb2(const StateChange& record) {
    float fuse = showBombCenterDetonationState(record);
    if (TableSprite* sprite = parent->pieces.getTableSprite(record.textureId)) {
        // Ends the pulse from the first explosion, which would otherwise go on beside the
        // swelling. The jar then grows to 1.3 for exactly the length of the fuse.
        tween->stopAllActionsByField(sprite->node, UTweenAction::Scale);
        tween->runAction(sprite->node, ScaleTo(fuse, 1.3f));
    }
    // The record is copied into the callback, since the reference may be gone when the fuse has
    // run. detonateNormal looks the sprite up anew by its id, so no sprite pointer is held over
    // the wait.
    tween->delayTime(fuse, [this, record] { detonateNormal(record); });
}

// Answers after how many seconds it bursts.
float DefaultFruitDetonationAnimation::showBombCenterDetonationState(const StateChange& record) {
    auto* info = record.argumentAs<Default_DetonateInfo>();
    // A record without this info counts as a small jar.
    bool isLarge = info && info->bombRadius >= 2;
    parent->playClip(isLarge ? fruitSprites.bombBombDetonation : fruitSprites.bombDetonation,
                     parent->pointToPoint(record.point));
    // It draws in light until the cells around it are hit.
    float fuse = isLarge ? 0.2f : 0.6f;
    // The darkness outlasts the burst by 0.6 s: 0.8 s in all for a large jar and 1.2 s for a small
    // one.
    parent->darkenGround(fuse + 0.6f);
    // Shake and sound wait for the burst. The caller gets the same fuse back, so that what it does
    // with the piece falls together with them.
    tween->delayTime(fuse, [this, isLarge] {
        parent->shake(isLarge ? 16.0f : 9.0f);
        SoundManager::playEffectOnce(fruitSprites.Sound_DetonateBomb, 150);
    });
    return fuse;
}

// What it lands on goes off by a record of its own.
void DefaultFruitDetonationAnimation::detonateXFour(const StateChange& record) {
    auto* info = record.argumentAs<XFourDetonationInfo>();
    if (!info) {
        return;
    }
    SoundManager::playEffectOnce(fruitSprites.Sound_DetonateXFour, 350);
    // The rules count the flight in frames, the tweens in seconds.
    float seconds = static_cast<float>(info->flyTime) * StateChange::FrameTime;
    TableSprite* sprite = parent->pieces.getTableSprite(record.textureId);
    parent->pieces.releaseTableSprite(record.textureId);
    if (!sprite) {
        return;
    }
    // With no cell to fly to, the butterfly fades where it sits.
    if (!info->flyTo) {
        parent->fadeOut(*sprite);
        return;
    }
    // Raised to the flying layer before it sets off, as its way leads across other pieces.
    sprite->setDepth(ZOrder::FlyLayer);
    // Not every sprite is drawn by a clip, and the flying clip depends on the piece's colour, so
    // both are needed; otherwise it flies with the look it has.
    if (ClipWidget* wings = sprite->getClipRenderer(); wings && sprite->fruit) {
        wings->setClip(fruitSprites.getFruitColorSprites(*sprite->fruit).xFourFly);
        wings->playLooped();
    }
    startFlyAnimation(*tween, *sprite, parent->pointToPoint(record.point),
                      parent->pointToPoint(*info->flyTo), seconds, Arrival::Stays);
    // The flight leaves the sprite where it lands, so this fade, delayed by the same time, is what
    // takes it away.
    tween->runAction(sprite->node, DelayTime(seconds)->then(
                                       CallFunc([this, sprite] { parent->fadeOut(*sprite); })));
}

// ---------------------------------------------------------------- boosters

void DefaultFruitDetonationAnimation::runShowelBoosterAnimation(const StateChange& record) {
    // The figure's middle lies over the cell that is hit.
    Vec2 above{0, static_cast<float>(parent->cell_size)};
    parent->playClip(fruitSprites.showelBooster, parent->pointToPoint(record.point) + above,
                     {.depth = ZOrder::TextLayer, .cells = 2.5f});
}

// One tractor drives out of the board in each direction.
void DefaultFruitDetonationAnimation::runLineBoosterAnimation(const StateChange& record) {
    const Table& table = *parent->table_info;
    auto [x, y] = record.point;
    // These cells lie one step outside the board, so that each tractor drives over the last cell
    // of its row or column. From (3, 2) on a board 9 wide, the one going left covers 4 cells and
    // the one going right 6.
    for (Point edge : {Point(x, -1), Point(x, table.height), Point(-1, y), Point(table.width, y)}) {
        showLineBooster(parent->pointToPoint(record.point), parent->pointToPoint(edge));
    }
}

void DefaultFruitDetonationAnimation::showLineBooster(Vec2 start, Vec2 end) {
    constexpr float secondsPerCell = 0.18f;
    float cells = distance(start, end) / static_cast<float>(parent->cell_size);
    // From column 0 the outside cell at -1 is just one cell away, so no tractor is sent that way.
    if (cells <= 1) {
        return; // it stands at that edge
    }
    // Up and down are reached by turning the clip, left by mirroring it below, since a half turn
    // would put the tractor on its head.
    float rotation = end.y > start.y ? 90.0f : end.y < start.y ? -90.0f : 0.0f;
    // The clip is played once for each cell begun, and the drive takes 0.18 s a cell: 4 cells make
    // 4 rounds in 0.72 s.
    TableSprite& tractor = parent->playClip(fruitSprites.tractorBooster, start,
                                            {.depth = ZOrder::TextLayer,
                                             .rotation = rotation,
                                             .stretch = {end.x < start.x ? -1.0f : 1.0f, 1},
                                             .times = static_cast<int>(std::ceil(cells))});
    tween->runAction(tractor.node, MoveTo(cells * secondsPerCell, end));
}

} // namespace game
