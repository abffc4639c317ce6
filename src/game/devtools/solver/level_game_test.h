#pragma once

#include "framework/devtools/game_test_widget.h"
#include "game/fwd.h"

#include <string>

namespace game {

// Opens any level from within the game, to be played by hand or by the solver, and keeps a board that
// looks wrong.
class LevelGameTest final : public UGameTestWidget {
public:
    std::string getName() const override { return "Levels"; }
    // Not before the game's own start is over, which would go on below.
    bool isActive() const override;
    void drawWidget(DeveloperGui& gui) override;

private:
    static std::string saveBoard();

    std::string level_ = "1";
};

} // namespace game
