#include "programs/preview/examples.h"

#include "game/hub/free_ulives_pop_up.h"
#include "game/scenes/cross_promo/cross_promo_pop_up.h"
#include "game/scenes/messages/change_player_name_pop_up.h"

#include <map>

using namespace game;

namespace {

std::vector<PromoGamePtr> games(int count) {
    std::vector<PromoGamePtr> made;
    for (int i = 0; i < count; ++i) {
        made.push_back(std::make_shared<const PromoGame>());
    }
    return made;
}

// Pop-ups that get what they show when they open.
const std::map<std::string_view, void (*)(GameScene&)> examples{
    {"ChangePlayerNamePopUp",
     [](GameScene& scene) {
         ChangePlayerNamePopUp::createPopUp(scene, ChangePlayerNamePopUp::Mode::ChangeFarmName);
     }},
    {"FreeUlivesPopUp", [](GameScene& scene) { FreeUlivesPopUp::create(scene, 3, {}); }},
    {"CrossPromoPopUp",
     [](GameScene& scene) { PopUp::openWith<CrossPromoPopUp>(scene, games(7)); }},
};

} // namespace

bool openExample(std::string_view layout, GameScene& scene) {
    auto known = examples.find(layout);
    if (known != examples.end()) {
        known->second(scene);
    }
    return known != examples.end();
}
