#pragma once

#include "engine/frame/task.h"
#include "engine/sound/sound_clip.h"
#include "game/scenes/question.h"
#include "game/scenes/widgets/state_layout.h"
#include "game/shops/bonus_gift.h"

#include <memory>

namespace game {

class GiftView;

// A gift opens, and what was in it flies home when the player goes on. Whoever has opened the pop-up gives it
// to the player then, also when he never saw it.
class OpenGiftPopUp final : public Question<OpenGiftPopUp, bool> {
public:
    enum class GiftTypeStates { Small = 1, Medium, Big };

    static void describe(ComponentClass& c);
    void init(GiftTypeStates look, BonusGift gift);

private:
    void onStart() override;
    void onPopUpFullyVisible() override;
    Task<> unpack();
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
