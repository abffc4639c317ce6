/*
 * Gathers the pictures, clips and sounds of the standard pieces in one shared object. The
 * constructor loads what doesn't depend on colour by fixed names, then turns each crop into a
 * FruitDef whose asset names are put together from the crop's name. The lookups below match a
 * piece's colour against these entries, and its type and line direction choose the picture.
 */
#include "game/board_view/fruit_sprites.h"

#include "engine/drawing/sprite_library.h"
#include "engine/values/process_value.h"
#include "match3/board/model/fruit.h"
#include "match3/board/pieces/standart_ids.h"

#include <fmt/format.h>

#include <algorithm>
#include <string_view>

namespace game {

namespace {

ProcessValue<FruitSprites> instance;

struct Crop {
    // The reference is read when look() copies it into a FruitDef. So the shared object must first
    // be used after the colours are registered, or its entries keep the values from before.
    const int& color; // known when the standard pieces are registered
    std::string_view name;
    ScoreColor score;
};
// Blue stands last on purpose of the fallback: getFruitColorSprites gives its entry to a colour
// that has none. A row added below it would take over that part.
const Crop crops[] = {
    {StandartFruitColor::Green, "green", {{0.78f, 1, 0.55f}, {0.12f, 0.35f, 0.1f}}},
    {StandartFruitColor::Yellow, "yellow", {{1, 0.93f, 0.5f}, {0.55f, 0.3f, 0.02f}}},
    {StandartFruitColor::Violet, "violet", {{0.93f, 0.78f, 1}, {0.32f, 0.08f, 0.5f}}},
    {StandartFruitColor::Orange, "orange", {{1, 0.83f, 0.55f}, {0.55f, 0.2f, 0.02f}}},
    {StandartFruitColor::Red, "red", {{1, 0.77f, 0.7f}, {0.5f, 0.05f, 0.08f}}},
    {StandartFruitColor::Blue, "blue", {{0.75f, 0.9f, 1}, {0.05f, 0.15f, 0.5f}}},
};

FruitSprites::Shown picture(std::string_view name) {
    return std::make_shared<FeatureSprite>(findSprite(fmt::format("board/{}", name)));
}

FruitSprites::FruitDef look(const Crop& crop) {
    // Ends with the colon that parts figure from movement, so red gives "butterfly_red:idle" and
    // "butterfly_red:fly".
    std::string butterfly = fmt::format("butterfly_{}:", crop.name);
    auto fluttering = std::make_shared<FeatureSprite>(findClip(butterfly + "idle"));
    // Set while the sprite can still be changed, as FruitDef holds it by a pointer to const. That
    // is why it isn't made by picture() like the others.
    fluttering->mode = FeatureSprite::AnimationMode::PlayInfinite;
    // Designated initializers have to follow the order in which FruitDef declares its fields; a
    // field moved there must move here too.
    return {
        .color = crop.color,
        .name = crop.name,
        .Normal = picture(crop.name),
        .bombIdle = picture(fmt::format("{}_bomb", crop.name)),
        .lineHorizontalIdle = picture(fmt::format("{}_row", crop.name)),
        .lineVerticalIdle = picture(fmt::format("{}_column", crop.name)),
        .xFourIdle = fluttering,
        .xFourFly = findClip(butterfly + "fly"),
        .particleDetonation = findClip(fmt::format("pop_{}:pop", crop.name)),
        .score = crop.score,
    };
}

} // namespace

const FruitSprites& FruitSprites::Instance() { return *instance; }

FruitSprites::FruitSprites()
    : superFruit(picture("rainbow")), ParticleBlink(findSprite("effects/glow")),
      swipeSprite(findSprite("effects/glow")), bombBlink(findClip("appear:shine")),
      stripeBlink(findClip("appear:shine")), stripedDetonationHorizontal(findClip("line:row")),
      stripedDetonationVertical(findClip("line:column")), bombDetonation(findClip("bomb:jar")),
      bombBombDetonation(findClip("bomb:jars")), bombLineDetonationCenter(findClip("bomb:burst")),
      bombLineDetonationLine(findClip("line:column")), showelBooster(findClip("shovel:dig")),
      tractorBooster(findClip("tractor:drive")), superfruitRayCreate(findClip("rainbow:start")),
      superfruitLoop(findClip("rainbow:loop")),
      superfruitRayDetonation(findClip("rainbow_ray:shoot")),
      superfruitDisappear(findClip("rainbow:end")),
      superfruitDetonateNormalFruitFrontStart(findClip("rainbow:hit")),
      superfruitDetonateNormalFruitUnder(findClip("rainbow:hit")),
      superfruitDetonateNormalFruitEndFront(findClip("rainbow:hit")),
      superfruitDetonateNormalFruitEndBack(findClip("rainbow:hit")),
      Sound_DetonateStripes(findSound("line")), Sound_DetonateBomb(findSound("bomb")),
      Sound_DetonateXFour(findSound("butterfly")),
      Sound_DetonateSpecial_Appear(findSound("super_start")),
      Sound_DetonateSpecial_Ray(findSound("super_ray")),
      Sound_DetonateSpecial_Explode(findSound("super")),
      Sound_CreateStripes(findSound("create_line")), Sound_CreateBomb(findSound("create_bomb")),
      Sound_CreateSpecial(findSound("create_super")),
      Sound_CreateXFour(findSound("create_butterfly")) {
    // Keeps the order of the crops, on which the fallback to the last entry rests.
    for (const Crop& crop : crops) {
        fruitSprites.push_back(look(crop));
    }
    // Nine sounds, "match_0" to "match_8", so an index into Sound_Pop must be kept at 8 or below.
    for (int step = 0; step <= 8; ++step) {
        Sound_Pop.push_back(findSound(fmt::format("match_{}", step)));
    }
}

// The fallback needs at least one entry; the six crops see to that.
const FruitSprites::FruitDef& FruitSprites::getFruitColorSprites(const Fruit& fruit) const {
    auto own = std::find_if(fruitSprites.begin(), fruitSprites.end(),
                            [&](const FruitDef& def) { return def.color == fruit.color; });
    return own != fruitSprites.end() ? *own : fruitSprites.back();
}

// The order of the tests decides when a piece has several marks. A bomb shows its jar whatever its
// line direction, and a line direction wins over the types Super and XFour, which are asked about
// last. The rainbow picture is the same for all colours.
FruitSprites::Shown FruitSprites::getFruitSpriteName(const Fruit& fruit) const {
    const FruitDef& def = getFruitColorSprites(fruit);
    if (fruit.type == StandartFruitType::Bomb) {
        return def.bombIdle;
    }
    if (fruit.lineDirection == StandartFruitLineDirection::Horizontal) {
        return def.lineHorizontalIdle;
    }
    if (fruit.lineDirection == StandartFruitLineDirection::Vertical) {
        return def.lineVerticalIdle;
    }
    if (fruit.type == StandartFruitType::Super) {
        return superFruit;
    }
    return fruit.type == StandartFruitType::XFour ? def.xFourIdle : def.Normal;
}

// Unlike getFruitColorSprites, this has no fallback: a colour without an entry gives null, which
// the caller has to expect. The pointer leads into fruitSprites and holds as long as that vector
// isn't changed.
const ScoreColor* FruitSprites::getFruitColor(const Fruit& fruit) const {
    auto own = std::find_if(fruitSprites.begin(), fruitSprites.end(),
                            [&](const FruitDef& def) { return def.color == fruit.color; });
    return own != fruitSprites.end() ? &own->score : nullptr;
}

} // namespace game
