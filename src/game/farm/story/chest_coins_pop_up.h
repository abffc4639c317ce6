#pragma once

#include "engine/drawing/sprite.h"
#include "game/scenes/fwd.h"
#include "game/shops/flying_coins_pop_up.h"

#include <memory>
#include <vector>

namespace game {

// A letter with coins in it, which are the player's already. The numbers of its looks and texts are those of
// the quest line's file.
class ChestCoinsPopUp final : public FlyingCoinsPopUp {
public:
    static void describe(ComponentClass& c);

    struct Params {
        int coins = 1000;
        int text = 0;
        int icon = 0;
    };
    // The callback comes once, also if the letter couldn't be shown.
    static void createPopUp(GameScene& parent, Params params, CallbackVoid onClose);

private:
    void onStart() override;
    void onClaim();
    void onCoinsLanded(int stillFlying) override;

    Params params_;
    Ref<CandyButton> claimButton_;
    Ref<Label> coinsLabel_;
    Ref<SpriteWidget> mainIcon_;
    Ref<Label> mainText_;
    Ref<Label> signatureText_;
    std::vector<std::shared_ptr<const Sprite>> iconsList_;
};

} // namespace game
