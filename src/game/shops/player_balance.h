#pragma once

#include "framework/signals/signals.h"
#include "framework/values/singleton.h"
#include "game/player/api.h"
#include "game/player/player.h"

namespace game {

// Follows one number of the player's record for those who show it: they hear only of its changes.
template <class Manager, int Player::*Number> class PlayerBalance : public Singleton<Manager> {
public:
    static void relogin() { Manager::removeInstance(); }

    void init() {
        Api::Instance().signalPlayerUpdated.AddListener(
            [](const Player& player) { Manager::Instance().update(player); });
        update(Api::Instance().currentPlayer());
    }

protected:
    int quantity_ = 0;
    SignalInt signalUpdated_;

private:
    void update(const Player& player) {
        if (quantity_ != player.*Number) {
            quantity_ = player.*Number;
            signalUpdated_.Invoke(quantity_);
        }
    }
};

} // namespace game
