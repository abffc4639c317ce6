#pragma once

#include "framework/signals/callbacks.h"
#include "framework/signals/signals.h"
#include "framework/values/singleton.h"
#include "game/fwd.h"
#include "match3/board/host/booster.h"

#include <cstdint>
#include <optional>

namespace game {

enum class StartingBoosterState { Hidden, Timer, Available };

// Every half hour the player may have a starting booster for a video. Which one it will be is drawn
// beforehand. Both the draw and its time are kept on the device; a new day draws anew.
class StartingBoosterRewardManager : public Singleton<StartingBoosterRewardManager> {
public:
    static constexpr int AVAILABLE_EVERY_SECONDS = 1800;

    static void relogin() { removeInstance(); }
    void init();

    StartingBoosterState getStartingBoosterState() const;
    std::optional<Booster> nextBooster() const;
    std::int64_t timeAvailable() const { return timeAvailable_; }
    SignalVoid onNextPlanned;

    // The callback comes when the video was watched and the booster belongs to the player.
    void showRewardedVideo(GenericCallback<Booster> callback);

private:
    void planNextReward();
    void giveReward(Booster booster);

    int nextBoosterId_ = -1;
    std::int64_t timeAvailable_ = -1;
    bool isVideoOn_ = false;
};

} // namespace game
