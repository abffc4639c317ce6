#pragma once

#include "../player/api_fixture.h"

namespace game {

// A player of the game, with the prices that come with it.
class EconomyTest : public ApiTest {
public:
    Player& player() { return Api::Instance().playerBypassingActions(); }

    template <class Change> void changePlayer(Change change) {
        change(player());
        Api::Instance().notifyPlayerUpdated();
    }
};

} // namespace game
