#pragma once

#include "game/player/promo_games.h"
#include "game/scenes/widgets/web_sprite.h"

namespace game {

// Another game of ours in a list, and the way to it.
class CrossPromoViewer final : public Component {
public:
    static void describe(ComponentClass& c);

    void init(PromoGamePtr game);

private:
    void onPlayClick();

    Ref<WebSprite> background_;
    Ref<WebSprite> icon_;
    PromoGamePtr game_;
};

} // namespace game
