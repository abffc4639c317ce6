#include "game/player/level_passed_action.h"

#include "game/player/amounts.h"
#include "game/player/player.h"
#include "game/shops/pending_action_utils.h"

namespace game {

bool LevelPassedAction::isValid() const {
    return PendingAction::isValid() && scoreData.level < MaxLevels && scoreData.hasRightSign();
}

void LevelPassedAction::change(Player& player) const {
    auto index = static_cast<std::size_t>(scoreData.level);
    if (player.level.size() <= index) {
        player.level.resize(index + 1);
    }
    if (player.level[index] != 0) {
        return;
    }
    player.level[index] = scoreData.score;
    CoinsPendingActionUtils::addCoins(player, scoreData.score);
    player.piggyCoins = increased(player.piggyCoins, scoreData.piggyCoins);
}

} // namespace game
