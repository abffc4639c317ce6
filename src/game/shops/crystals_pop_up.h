#pragma once

#include "game/scenes/question.h"
#include "game/shops/payments_manager.h"

#include <vector>

namespace game {

class CoinsPopUpOneRow;

// The shop for crystals. Answers what the player has chosen.
class CrystalsPopUp final : public Question<CrystalsPopUp, CoinsPurchasePtr> {
public:
    static void describe(ComponentClass& c);

private:
    void onStart() override;

    std::vector<Ref<CoinsPopUpOneRow>> rows_;
};

} // namespace game
