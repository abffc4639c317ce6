#pragma once

#include "game/board_view/custom_fruit_animation.h"

namespace game {

// A piece with a number, which counts down. At 0 it becomes an ordinary piece; the first that does so
// flies to the player's moves and takes them all away.
class TimerFruit_BasicAnimation final : public CustomFruit_BasicAnimation {
public:
    using CustomFruit_BasicAnimation::CustomFruit_BasicAnimation;

    void registerStateListeners(StateRouter& router) override;
    TableSprite* createFruit(const Shared<Fruit>& fruit, Point p, DrawZone zone) override;

private:
    void onDetonate(const StateChange& change);
    void changeQuantity(const StateChange& change);
    void detonateTimer(const StateChange& change);
    void detonateTimerAndEraseMoves(const StateChange& change);
    void placeNewFruit(const StateChange& change);
    void eraseMoves();

    std::shared_ptr<const SoundClip> soundTimerTick = findSound("tick");
    std::shared_ptr<const SoundClip> soundTimerLose = findSound("clock_lost");
};

} // namespace game
