#pragma once

#include "game/farm/barn/barn_manager.h"
#include "game/farm/rules.h"
#include "game/scenes/question.h"

#include <optional>
#include <vector>

namespace game {

class BarnIncreaseItem;
class CandyButton;

struct BarnIncreaseChoice {
    bool isUpgrade = false;
    std::optional<BarnProductPurchase> tool; // only this one is to be bought
};

// Shows which tools make the barn larger, and answers what the player wants to do about it.
class BarnIncreaseMPopUp final : public Question<BarnIncreaseMPopUp, BarnIncreaseChoice> {
public:
    static void describe(ComponentClass& c);
    void init(const BarnCapacityInfo& upgradeInfo) { upgradeInfo_ = upgradeInfo; }

private:
    void onStart() override;

    BarnCapacityInfo upgradeInfo_;
    Ref<CandyButton> upgrateButton_;
    std::vector<Ref<BarnIncreaseItem>> rows_;
};

} // namespace game
