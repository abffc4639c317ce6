#pragma once

#include "engine/objects/component.h"
#include "game/player/fwd.h"

namespace game {

// Tells how many letters of other players wait, and hides where there are none.
class CounterRequests final : public Component {
public:
    static void describe(ComponentClass& c);

private:
    void onEnable() override;
    void onDisable() override;
    void showCount(const Player& player);

    Ref<Object> counterParent_;
    Ref<Label> counterLabel_;
};

} // namespace game
