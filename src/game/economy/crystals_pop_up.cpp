/*
 * Shows the list of crystal packs and reports the outcome through a single callback. A click on a
 * row hands over the chosen purchase, while closing hands over null, so the caller has to check
 * for null before use.
 */
#include "game/economy/crystals_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "framework/services/translation.h"
#include "game/economy/coins_pop_up_one_row.h"

namespace game {

void CrystalsPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("rows", &CrystalsPopUp::rows_);
}

void CrystalsPopUp::createPopUp(GameScene& parent, Delegate<CoinsPurchasePtr> choice) {
    // One wrapper turns closing into a null choice. It goes both to the close signal and to
    // openPopUp.
    CallbackVoid closed = [choice] { choice(nullptr); };
    openPopUp<CrystalsPopUp>(
        parent, "CrystalsPopUp",
        [choice, closed](CrystalsPopUp& popUp) {
            popUp.choice_ = choice;
            popUp.signalOnClose.AddListener(closed);
        },
        closed);
}

void CrystalsPopUp::onStart() {
    setTitle(Translation::_("Buy Crystals"));
    showRows(rows_, PaymentsManager::Instance().getCrystalsList(),
             bind(this, &CrystalsPopUp::onRowClick));
}

void CrystalsPopUp::onRowClick(CoinsPurchasePtr purchase) {
    // A second click while the window is hiding is ignored, so only one purchase is reported.
    if (!hideStarted()) {
        hide();
        choice_(std::move(purchase));
    }
}

} // namespace game
