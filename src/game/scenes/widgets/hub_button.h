#pragma once

#include "game/player/fwd.h"
#include "game/scenes/widgets/gg_button.h"

#include <cstdint>
#include <limits>

namespace game {

// A button of the hub that is only there at times: while a sale or an event runs, or from some task on.
// It lies with its subject, and the hub doesn't know it. Its layout is the template HubButton.
class HubButton : public GGButton {
public:
    static constexpr std::int64_t Never = 0;
    static constexpr std::int64_t Always = std::numeric_limits<std::int64_t>::max();

    // Until when it is there. The button counts down to any time between these two.
    virtual std::int64_t availableUntil() const = 0;
    // Whether something waits for the player.
    virtual bool hasNews() const { return false; }
    virtual void open(GameScene& hub) = 0;

    void onClick() override;
    void refresh();

private:
    // It has come, or stands for something else from now on.
    virtual void onNewEnd() {}

    std::int64_t shownUntil_ = Never;
};

// A column of them. Each second, and with each change of the player's record, it shows those that are there,
// without a gap; more than it has room for become smaller.
class HubButtons final : public Component {
public:
    static void describe(ComponentClass& c);

    int room = 4;

private:
    void onEnable() override;
    void onDisable() override;
    void onPlayerUpdated(const Player&) { refresh(); }
    void refresh();
};

} // namespace game
