#pragma once

#include "engine/objects/component.h"
#include "game/fwd.h"
#include "match3/board/host/booster.h"

#include <memory>
#include <optional>

namespace game {

class AnimationPulseBigSmall;
class BoosterPanel;

// Lets the button of a booster pulse where it would help: again after it has been used, or when the
// moves run out.
class BoosterPulse final : public Component {
public:
    void init(std::shared_ptr<ShuffleMatch3Core> game, BoosterPanel& panel);

    void pause(); // it still ends its beat
    void resume();
    void onMoveEnd();

private:
    void onDestroy() override;
    void onBoosterUsed(Booster booster);
    void onBoosterSelected(Booster booster);

    std::optional<Booster> wanted() const;
    void start(Booster booster);
    void stop();

    std::shared_ptr<ShuffleMatch3Core> game_;
    Ref<BoosterPanel> panel_;
    Ref<AnimationPulseBigSmall> pulse_;
    Booster pulsing_ = Booster::Bomb;
    Booster lastUsed_ = Booster::Bomb;
    // Moves that have ended since then.
    std::optional<int> sinceLastUse_;
    std::optional<int> sinceUseBefore_;
    std::optional<int> sincePulse_;
};

} // namespace game
