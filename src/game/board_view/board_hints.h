#pragma once

#include "engine/frame/task.h"
#include "engine/values/ref.h"
#include "game/assets/fwd.h"
#include "game/assets/table_sprite.h"
#include "game/board_view/fwd.h"
#include "match3/board/core/game_move.h"

#include <optional>

namespace game {

class BasicAnimation;

// What the board shows to a player who thinks: a possible move, and where pieces fall to on boards
// on which that isn't down. Both come after a while, and again and again, until a move begins.
class BoardHints {
public:
    explicit BoardHints(BasicAnimation& animation) : animation(animation) {}

    void setHintInfo(const GameMove* info);
    // With `express`, as tutorials want it, it comes at once, more often, and silently.
    void showHint(bool express);
    void removeHintArrow();
    void stopHint() { hint_tag = 0; }
    void stopAll() { hint_tag = direction_tag = 0; }

    void showTableDirectionAnimation();
    void showDirectionAnimation(); // one wave of arrows, now

private:
    bool isPlayerBusy() const;
    void repeatHint(float delay, int tag, bool express);
    void playHint(bool express);
    void detonateFruit(Point p);
    void mainFruit(Point from, Point to);
    void addMoveHintArrow(const GameMove& move);
    void repeatDirection(float delay, int tag);
    static Task<> launchArrows(BasicAnimation& animation);
    static bool hasCell(const Table& table, int column, int topRow);
    static void launchArrow(BasicAnimation& animation, Point from, Point to);

    BasicAnimation& animation;
    std::optional<GameMove> hint_info;
    Ref<TableSprite> hint_arrow;
    // The timers that may still act; a newer one takes the place of the old.
    int hint_tag = 0;
    bool isExpress_ = false;
    int direction_tag = 0;
    int lastTag_ = 0;
};

} // namespace game
