#include "game/shops/crystals_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "framework/texts/translation.h"
#include "game/shops/coins_pop_up_one_row.h"

namespace game {

void CrystalsPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("rows", &CrystalsPopUp::rows_);
}

void CrystalsPopUp::onStart() {
    setTitle(Translation::_("Buy Crystals"));
    showRows(rows_, PaymentsManager::Instance().getCrystalsList(),
             [this](CoinsPurchasePtr purchase) { answer(std::move(purchase)); });
}

} // namespace game
