/*
 * Hands on one number of the player's record, first from the current player and then at each
 * update, but signals just its changes.
 */
#include "game/shops/player_balance.h"

#include "game/player/api.h"
#include "game/player/player.h"

#include <utility>

namespace game {

void PlayerNumber::follow(Delegate<const Player&> listener) {
    Api::Instance().signalPlayerUpdated.AddListener(std::move(listener));
    update(Api::Instance().currentPlayer());
}

void PlayerNumber::update(const Player& player) {
    // quantity_ starts at 0, so a first 0 isn't signalled.
    if (quantity_ != player.*number_) {
        quantity_ = player.*number_;
        signalUpdated_.Invoke(quantity_);
    }
}

} // namespace game
