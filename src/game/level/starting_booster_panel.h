#pragma once

#include "engine/objects/component.h"
#include "framework/signals/signals.h"
#include "game/fwd.h"
#include "match3/board/host/booster.h"

#include <vector>

namespace game {

class BoosterButton;

// The boosters that help from a level's first move on, of which the player takes any along. What he took
// last time is chosen again, as far as he still has it.
class StartingBoosterPanel final : public Component {
public:
    static void describe(ComponentClass& c);

    void createStartingBoosterPanel();
    void onBoosterClick(Booster booster);
    const std::vector<Booster>& getSelectedBoosters() const { return selected_; }
    void uncheckAll();
    void uncheckMissing();
    BoosterButton* getBoosterButton(Booster booster) const; // null when it isn't shown

    SignalBooster signalBoosterActivated;
    SignalBooster signalBoosterDeactivated;
    SignalBooster signalBuyBooster; // he has none of it

private:
    void updateBoosterSelection();

    std::vector<Ref<BoosterButton>> boosterButtons_;
    std::vector<Booster> selected_;
};

} // namespace game
