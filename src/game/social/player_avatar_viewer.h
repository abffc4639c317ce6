#pragma once

#include "engine/objects/component.h"
#include "game/player/fwd.h"
#include "game/social/fwd.h"

#include <string>

namespace engine {
class Label;
class SpriteWidget;
} // namespace engine

namespace game {

class WebSprite;

// A player's picture and farm level. The picture is one of the game's own, or that of his social network.
class PlayerAvatarViewer final : public Component {
public:
    static void describe(ComponentClass& c);

    void changeAvatar(const PlayerShort& player);
    void changeAvatar(const RequestInfo& request);
    void keepPhoto(); // for somebody who is shown again and again

private:
    void show(int avatar, const std::string& photo, int farmLevel);

    Ref<SpriteWidget> picture_;
    Ref<WebSprite> photo_; // beside the picture, which it replaces when it has come
    Ref<Label> labelFarmLevel_;
};

// Keeps the viewer beside it at the present player.
class PlayerAvatarAutoUpdate final : public Component {
public:
    static void describe(ComponentClass& c);

private:
    void onWake() override;
    void onEnable() override;
    void onDisable() override;
    void updateAvatar(const Player& player);
};

} // namespace game
