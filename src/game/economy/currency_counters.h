#pragma once

#include "engine/objects/component.h"
#include "game/fwd.h"

#include <cstdint>

namespace engine {
class Label;
}

// Labels that follow what the player has, for as long as they are seen.

namespace game {

class CoinsQuantityAutoupdate final : public Component {
public:
    static void describe(ComponentClass& c);

    // While coins fly to it, the counter shows what has landed, not what the player has. Calls are
    // counted: each first one needs its second.
    void enableAnimationMode();
    void disableAnimationMode();
    void addCount(int count) { show(lastQuantity_ + count); }
    void substractCount(int count) { show(lastQuantity_ - count); }

private:
    void onStart() override;
    void onEnable() override;
    void onDisable() override;
    void updateCount(std::int32_t count);
    void show(int count);

    Ref<Label> coinsLabel_;
    int animationModeRequests_ = 0;
    int lastQuantity_ = -1;
};

class CrystalsQuantityAutoupdate final : public Component {
public:
    static void describe(ComponentClass& c);

private:
    void onEnable() override;
    void onDisable() override;
    void updateCount(std::int32_t count);

    Ref<Label> crystalsLabel_;
};

class LivesQuantityAutoupdate final : public Component {
public:
    static void describe(ComponentClass& c);

private:
    void onEnable() override;
    void onDisable() override;
    void updateCount(std::int32_t count);

    Ref<Label> countLabel_;
};

// The time to the next life, or to the end of the unlimited ones.
class LivesTimerAutoupdate final : public Component {
public:
    static void describe(ComponentClass& c);

private:
    void onEnable() override;
    void onDisable() override;
    void updateTimer(std::int64_t time);

    Ref<Label> timerLabel_;
};

} // namespace game
