#pragma once

#include "game/player/fwd.h"
#include "game/player/player_short.h"

#include <string_view>

namespace game {

// Whose farm is shown, and what a visitor may do there.
class IWorldStateInfo {
public:
    virtual ~IWorldStateInfo() = default;

    virtual const PlayerShort& getPlayerInfo() const = 0;
    virtual bool isCurrentPlayerMode() const = 0; // the player's own farm
    virtual bool areClicksAllowed() const = 0;
    virtual bool isWorldUIAllowed() const = 0;
    virtual bool isHeroAllowed(std::string_view heroId) const = 0;
};

class PlayersWorldStateInfo final : public IWorldStateInfo {
public:
    const PlayerShort& getPlayerInfo() const override;
    bool isCurrentPlayerMode() const override { return true; }
    bool areClicksAllowed() const override { return true; }
    bool isWorldUIAllowed() const override { return true; }
    bool isHeroAllowed(std::string_view) const override { return true; }
};

class FriendWorldStateInfo final : public IWorldStateInfo {
public:
    explicit FriendWorldStateInfo(PlayerShort player) : friend_(std::move(player)) {}

    const PlayerShort& getPlayerInfo() const override { return friend_; }
    bool isCurrentPlayerMode() const override { return false; }
    bool areClicksAllowed() const override { return false; }
    bool isWorldUIAllowed() const override { return false; }
    // The family stays at home.
    bool isHeroAllowed(std::string_view heroId) const override {
        return heroId != "Hero" && heroId != "Grandpa" && heroId != "Ommeline";
    }

private:
    PlayerShort friend_;
};

} // namespace game
