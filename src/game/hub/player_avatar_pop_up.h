#pragma once

#include "game/scenes/pop_up.h"
#include "game/scenes/widgets/gg_button.h"
#include "game/scenes/widgets/state_layout.h"

#include <vector>

namespace game {

class WebSprite;

// One picture to choose.
class OneAvatarButton final : public GGButton {
public:
    static void describe(ComponentClass& c);

    Ref<SpriteWidget> picture;
    Ref<Object> checkMark;
};

// Lets the player choose his picture: the photo of his social network, which has the number 0, or one of
// the game's own.
class PlayerAvatarPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);

private:
    enum class FacebookLayout { WithFacebook, NoFacebook };

    void onStart() override;
    void select(int avatar);
    void onAvatarClick(int avatar);
    void showPhoto();
    void save();

    std::vector<Ref<OneAvatarButton>> allButtons_; // in the order of their numbers
    StateLayoutOf<FacebookLayout> facebookLayout_;
    Ref<WebSprite> facebookPhoto_;
    std::shared_ptr<const Sprite> avatarConnectToFacebook_;
    int selected_ = 0;
};

} // namespace game
