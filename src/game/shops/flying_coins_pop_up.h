#pragma once

#include "engine/frame/task.h"
#include "game/scenes/pop_up.h"

namespace game {

class CoinsFlyAnimation;
class CoinsQuantityAutoupdate;

// A pop-up from which coins fly to their counter before it closes. They are the player's already. The counter
// is seen only then; it begins without them, and goes up as they land.
class FlyingCoinsPopUp : public PopUp {
protected:
    static void describe(ComponentClass& c);
    void onStart() override;

    // Calls back when the last one has landed, and the player has had some seconds to read the new number.
    void flyCoins(int coins, float secondsToRead, CallbackVoid landed);
    virtual void onCoinsLanded(int /*stillFlying*/) {}

    Ref<CoinsQuantityAutoupdate> coinsQuantity_;

private:
    Task<> countLanded(bool isLast, float secondsToRead, CallbackVoid landed);
    void addLanded(int coins);

    Ref<Object> guiCoins_;
    Ref<SpriteWidget> guiCoinsSprite_;
    Ref<CoinsFlyAnimation> coinsFlyAnimation_;
    int coinsInTheAir_ = 0;
};

} // namespace game
