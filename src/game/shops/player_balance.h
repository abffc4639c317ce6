#pragma once

#include "framework/signals/signals.h"
#include "framework/values/singleton.h"
#include "game/player/fwd.h"

namespace game {

// Follows one number of the player's record for those who show it: they hear only of its changes.
class PlayerNumber {
protected:
    explicit PlayerNumber(int Player::*number) : number_(number) {}
    void follow(Delegate<const Player&> listener);
    void update(const Player& player);

    int quantity_ = 0;
    SignalInt signalUpdated_;

private:
    int Player::*number_;
};

template <class Manager> class PlayerBalance : public Singleton<Manager>, protected PlayerNumber {
public:
    static void relogin() { Manager::removeInstance(); }
    void init() {
        follow([](const Player& player) { Manager::Instance().update(player); });
    }

protected:
    using PlayerNumber::PlayerNumber;
};

} // namespace game
