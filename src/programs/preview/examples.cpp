#include "programs/preview/examples.h"

#include "game/hub/free_ulives_pop_up.h"
#include "game/level/lose_level_pop_up.h"
#include "game/player/level_manager.h"
#include "game/scenes/cross_promo/cross_promo_pop_up.h"
#include "game/scenes/messages/change_player_name_pop_up.h"
#include "match3/board/core/game_status.h"
#include "match3/board/level/level_info.h"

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

void loseLevel(GameScene& scene) {
    auto status = std::make_shared<GameStatus>();
    status->setLevelInfo(*LevelManager::Instance().getLevelById(12));
    for (int slot = 0; slot < status->tasks->maxActive; ++slot) {
        status->tasks->assignNextPartIntoSlot(slot);
    }
    LoseLevelPopUp::createPopUp(scene, {.game_status = status, .price = 900},
                                [](const Ref<LoseLevelPopUp>& popUp) { popUp->ask({}); });
}

// Pop-ups that get what they show when they open.
const std::map<std::string_view, void (*)(GameScene&)> examples{
    {"ChangePlayerNamePopUp",
     [](GameScene& scene) {
         ChangePlayerNamePopUp::createPopUp(scene, ChangePlayerNamePopUp::Mode::ChangeFarmName);
     }},
    {"LoseLevelPopUp", loseLevel},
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
