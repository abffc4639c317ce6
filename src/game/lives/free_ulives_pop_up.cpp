/*
 * Picks the singular or plural texts for a gift of unlimited lives and opens a message pop-up with
 * them.
 */
#include "game/lives/free_ulives_pop_up.h"

#include "framework/texts/translation.h"

#include <string>
#include <utility>

namespace game {

void FreeUlivesPopUp::create(GameScene& parent, int hours, CallbackVoid onClose,
                             PopUp::Callback<MessagePopUp> callback) {
    std::string count = std::to_string(hours);
    // The button and closing do the same, so the caller goes on whichever way the player leaves.
    MessagePopUp::Params params{.onClose = onClose, .onButtonClick = onClose};
    // The singular texts have their number written in, so they fit exactly one hour.
    if (hours > 1) {
        params.message = Translation::_(
            "Congratulations! You get free unlimited lives for {count} hours", {{"count", count}});
        params.secondaryMessage = Translation::_("{count} hours", {{"count", count}});
    } else {
        params.message = Translation::_("Congratulations! You get free unlimited lives for 1 hour");
        params.secondaryMessage = Translation::_("1 hour");
    }
    MessagePopUp::createPopUp(parent, "FreeUlivesPopUp", std::move(params), callback);
}

} // namespace game
