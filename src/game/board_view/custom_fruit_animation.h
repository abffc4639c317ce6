#pragma once

#include "game/board_view/animation_extension.h"
#include "game/board_view/fruit_looks.h"
#include "match3/features/base/custom_fruit.h"

namespace game {

// A kind of piece that a feature brings along. It comes and goes as all pieces do.
class CustomFruit_BasicAnimation : public AnimationExtension {
public:
    explicit CustomFruit_BasicAnimation(const CustomFruit_Config& config);

    TableSprite* createFruit(const Shared<Fruit>& fruit, Point p, DrawZone zone) override;
    std::shared_ptr<const SoundClip> getCreateFruitSound(const Fruit& fruit) const override;
    std::shared_ptr<const SoundClip> getDetonateFruitSound(const Fruit& fruit) const override;
    const Debris* getDetonateFruitAnimation(const Fruit& fruit) const override;

private:
    bool isOwn(const Fruit& fruit) const { return fruit.type == config.fruitType; }

    const CustomFruit_Config& config;
    const FruitLook& look;
};

} // namespace game
