#pragma once

#include "game/scenes/cross_promo/promo_game_panel.h"
#include "game/scenes/pop_up.h"

namespace game {

// Shows all of our other games.
class CrossPromoPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);

    void init(const std::vector<PromoGamePtr>& games) { list_->buildGamesList(games); }

private:
    Ref<PromoGamePanel> list_;
};

// Shows one of them, in a layout made for it: in one of its views, drawn by lot.
class CustomCrossPromoPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);

    void init(PromoGamePtr game);

private:
    void onPlayClick();

    std::vector<Ref<Object>> views_;
    PromoGamePtr game_;
};

} // namespace game
