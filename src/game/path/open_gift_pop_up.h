#pragma once

#include "engine/frame/task.h"
#include "engine/sound/sound_clip.h"
#include "game/scenes/question.h"
#include "game/scenes/widgets/state_layout.h"
#include "game/shops/bonus_gift.h"

#include <functional>
#include <memory>

namespace game {

class GiftView;

// A gift opens, and what was in it flies home when the player goes on.
class OpenGiftPopUp final : public Question<OpenGiftPopUp, bool> {
public:
    enum class GiftTypeStates { Small = 1, Medium, Big };

    static void describe(ComponentClass& c);
    void init(GiftTypeStates look, BonusGift gift);
    // `give` makes it the player's and answers it. That comes first, whatever becomes of the pop-up; only the
    // scene's counter of coins waits for them to land.
    static Task<> unpack(GameScene& scene, GiftTypeStates look, std::function<BonusGift()> give);

private:
    void onStart() override;
    void onPopUpFullyVisible() override;
    Task<> openBox();
    void showThings();
    void flyHome();

    GiftTypeStates look_ = GiftTypeStates::Small;
    BonusGift gift_;
    StateLayoutOf<GiftTypeStates> giftTypeStateLayout_;
    std::vector<Ref<Animator>> boxes_; // in the order of the looks
    Ref<GiftView> things_;
    bool areThingsShown_ = false;
    std::shared_ptr<const SoundClip> soundOpen_;
};

} // namespace game
