#pragma once

#include "engine/objects/component.h"
#include "game/fwd.h"
#include "game/shops/currency_counters.h"

#include <cstdint>
#include <string>

namespace engine {
class Label;
}

namespace game {

// How many lives the player has, for as long as it is seen.
class LivesQuantityAutoupdate final : public FlownCounter {
public:
    static void describe(ComponentClass& c);

private:
    void onEnable() override;
    void onDisable() override;
    int quantity() const override;
    std::string textOf(int count) const override;
};

// The time to the next life, or to the end of the unlimited ones.
class LivesTimerAutoupdate final : public Component {
public:
    static void describe(ComponentClass& c);

private:
    void onEnable() override;
    void onDisable() override;
    void updateTimer(std::int64_t time);
    // The last life comes when the time is up already.
    void onLifeQuantityChanged(std::int32_t quantity);

    Ref<Label> timerLabel_;
};

} // namespace game
