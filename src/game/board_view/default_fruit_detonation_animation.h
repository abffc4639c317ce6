#pragma once

#include "game/board_view/animation_extension.h"

namespace game {

struct FruitSprites;

// The standard pieces: how they look, how they go off, and how special ones appear. What a rainbow
// piece does stands in super_fruit_animation.cpp.
//
// Many records of a move begin at the same time, so each sound is heard once for a while.
class DefaultFruitDetonationAnimation final : public AnimationExtension {
public:
    DefaultFruitDetonationAnimation();

    void registerStateListeners(StateRouter& router) override;
    TableSprite* createFruit(const Shared<Fruit>& fruit, Point p, DrawZone zone) override;
    const ScoreColor* getFruitColor(const Fruit& fruit) const override;
    std::shared_ptr<const SoundClip> getCreateFruitSound(const Fruit& fruit) const override;

private:
    void onDetonate(const StateChange& record);
    void detonateNormal(const StateChange& record);
    void detonateLine(const StateChange& record);
    void detonateBomb1(const StateChange& record);
    void detonateBomb2(const StateChange& record);
    void detonateXFour(const StateChange& record);
    void runShowelBoosterAnimation(const StateChange& record);
    void runLineBoosterAnimation(const StateChange& record);

    float showBombCenterDetonationState(const StateChange& record);
    void showLineBooster(Vec2 start, Vec2 end);
    void playNormalFruitDetonateSound(const Default_DetonateInfo& info, const TableSprite& sprite);
    void playNormalFruitDetonateAnimation(const TableSprite& sprite, Vec2 position);

    void higlightFruit(TableSprite* sprite); // it pulses until it goes; null is left out
    void showFruit(const Fruit& fruit, TableSprite& sprite, Point p);

    // The rainbow piece, and the pieces that it takes.
    void detonateSuperCenter(const StateChange& record);
    void detonateSuperReplace(const StateChange& record);
    void detonateFromSuperRay(const StateChange& record);
    void detonateFromSuperRadiance(const StateChange& record);
    void detonateFromSuperPulse(const StateChange& record);
    void detonateFromSuperDisappear(const StateChange& record);

    const FruitSprites& fruitSprites;
};

} // namespace game
