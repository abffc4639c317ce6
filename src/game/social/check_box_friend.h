#pragma once

#include "engine/objects/component.h"
#include "engine/values/event.h"
#include "game/scenes/fwd.h"
#include "game/social/social_friend.h"

namespace game {

class WebSprite;

// A friend in a list from which some are chosen.
class CheckBoxFriend final : public Component {
public:
    static void describe(ComponentClass& c);

    void createCheckBoxFriend(const SocialFriend& shown, bool isSelected);
    bool isSelected() const;
    void select();
    void deselect();

    // At each change.
    Event<const SocialFriend&> signalOnCheckBoxClick;

private:
    void onCheckBoxClick() { signalOnCheckBoxClick.Invoke(friend_); }

    Ref<CandyLabel> playerNameLabel_;
    Ref<WebSprite> photo_;
    Ref<Toggle> checkBox_;
    SocialFriend friend_;
};

} // namespace game
