#include "game/farm/world/world_state_info.h"

#include "game/player/api.h"
#include "game/player/player.h"

namespace game {

const PlayerShort& PlayersWorldStateInfo::getPlayerInfo() const {
    return Api::Instance().currentPlayer();
}

} // namespace game
