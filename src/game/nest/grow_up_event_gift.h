#pragma once

#include "game/scenes/widgets/state_layout.h"

namespace game {

// One of the gifts on the way through an event.
class GrowUpEventGift final : public Component {
public:
    enum class EventGiftState { ToReceive = 1, Received };

    static void describe(ComponentClass& c);

    StateLayoutOf<EventGiftState> eventGiftStateLayout;
};

} // namespace game
