/*
 * Registers the components of the piggy bank together, among them PiggyEventGoal, which shares a
 * header with the bar that uses it.
 */
#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/piggy_bank/piggy_event_bar.h"
#include "game/piggy_bank/piggy_event_pop_up.h"
#include "game/piggy_bank/piggy_event_sticker.h"
#include "game/piggy_bank/piggy_view.h"

namespace game {

void registerPiggyBankComponents() {
    registerComponents<PiggyEventBar, PiggyEventGoal, PiggyEventPopUp, PiggyEventSticker,
                       PiggyView>();
}

} // namespace game
