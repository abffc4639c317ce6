#pragma once

#include "engine/objects/component.h"
#include "engine/values/claims.h"
#include "game/fwd.h"

#include <cstdint>
#include <string>

namespace engine {
class Label;
}

// Labels that follow what the player has, for as long as they are seen.

namespace game {

// One to which coins, stars or lives fly.
class FlownCounter : public Component {
public:
    // Meanwhile it shows what has landed, not what the player has. Calls are counted: each first one
    // needs its second.
    void enableAnimationMode();
    void disableAnimationMode();
    // The same for as long as somebody wants it.
    [[nodiscard]] Claim hold();
    void addCount(int count) { show(shown_ + count); }
    void substractCount(int count) { show(shown_ - count); }

protected:
    void updateCount(std::int32_t count);

    Ref<Label> label_;

private:
    virtual int quantity() const = 0; // that the player has
    virtual std::string textOf(int count) const;
    void show(int count);

    int animationModeRequests_ = 0;
    int shown_ = -1;
};

class CoinsQuantityAutoupdate final : public FlownCounter {
public:
    static void describe(ComponentClass& c);

private:
    void onEnable() override;
    void onDisable() override;
    int quantity() const override;
};

class CrystalsQuantityAutoupdate final : public FlownCounter {
public:
    static void describe(ComponentClass& c);

private:
    void onEnable() override;
    void onDisable() override;
    int quantity() const override;
};

} // namespace game
