#pragma once

#include "engine/scenes/template.h"
#include "engine/ui/grid.h"
#include "engine/ui/scroll_view.h"
#include "game/player/promo_games.h"

#include <vector>

namespace game {

// A scrolled list of our other games. Those that the player has come last.
class PromoGamePanel final : public Component {
public:
    static void describe(ComponentClass& c);

    void buildGamesList(const std::vector<PromoGamePtr>& games);
    // With the games that the server lists, built once; it always begins at its start.
    void createPromoPanel();
    void setDepth(int depth) { scroll_->panel().setDepth(depth); }

private:
    Template oneItemPrefab_;
    Ref<Grid> itemList_;
    Ref<ScrollView> scroll_;
    bool isBuilt_ = false;
};

} // namespace game
