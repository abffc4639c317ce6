#pragma once

#include "framework/signals/signals.h"
#include "game/hub/farm_icon.h"
#include "game/player/fwd.h"

namespace game {

// Starts the player's next level, and says which that is.
class PlayButton final : public FarmIcon {
public:
    static void describe(ComponentClass& c);

    // With the number of the level. Tutorials listen by `AddOnce`.
    SignalInt signalOnLevelClick;

    // Says that the level counts for the event.
    void showGrowUpEventIcon(bool shown);

    void onClick() override;

private:
    void onStart() override;
    void onEnable() override;
    void onDisable() override;
    void showLevel(const Player& player); // another device may have won some meanwhile

    Ref<Label> labelLevelNumber_;
    Ref<Object> growUpEventIcon_;
    int id_ = 0;
};

} // namespace game
