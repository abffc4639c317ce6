#pragma once

#include "game/scenes/messages/message_pop_up.h"

namespace game {

// The player has been given some hours of unlimited lives.
struct FreeUlivesPopUp {
    static void create(GameScene& parent, int hours, CallbackVoid onClose,
                       PopUp::Callback<MessagePopUp> callback = {});
};

} // namespace game
