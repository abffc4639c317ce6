#pragma once

#include "engine/frame/task.h"
#include "engine/sound/sound_clip.h"
#include "game/scenes/fwd.h"
#include "game/scenes/pop_up.h"
#include "game/shops/fwd.h"

#include <memory>

namespace game {

// The gift for a finished day.
class CompleteDayPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);
    // Answers whether the player took it.
    static Task<bool> show(GameScene& parent, BonusGift gift);

private:
    void init(const BonusGift& gift);
    void onStart() override;
    void flyHome();

    Ref<UTweenManager> tween_;
    Ref<UTweenable> titleItem_;
    Ref<UTweenable> item1_;
    Ref<UTweenable> item2_;
    Ref<UTweenable> item3_;
    Ref<Label> coinsQuantity_;
    Ref<SpriteWidget> booster1_;
    Ref<SpriteWidget> booster2_;
    Ref<Label> booster1Quantity_;
    Ref<Label> booster2Quantity_;
    std::shared_ptr<const SoundClip> soundNewDay_;
};

} // namespace game
