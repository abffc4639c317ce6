#pragma once

#include "engine/values/ref.h"
#include "game/assets/table_sprite.h"
#include "game/board_view/fwd.h"

#include <unordered_map>
#include <unordered_set>
#include <vector>

namespace game {

// The sprites of pieces, by the pieces' ids and never by their cells: by the time a record is played,
// the board has long been as it will be at the end of the move. A piece that goes is released, and can
// still be found until the move has ended, since other effects of the same move may want it.
class PieceSprites {
public:
    int lastStateDelay = 0; // when in the move the last record was due, for the log

    // A record of a piece without a sprite is a fault, which the log tells.
    TableSprite* getTableSprite(int id) const;
    TableSprite* find(int id) const;
    void setTableSprite(int id, TableSprite* sprite);
    void releaseTableSprite(int id);
    bool isReleased(int id) const;

    // When the move has ended. Answers the sprites that came only after their pieces had gone.
    std::vector<TableSprite*> removeReleasedTableSprites();

    template <class Visit> void forEach(Visit visit) const {
        for (const auto& [id, sprite] : sprites_) {
            if (sprite) {
                visit(id, *sprite);
            }
        }
    }

private:
    std::unordered_map<int, Ref<TableSprite>> sprites_;
    std::vector<int> released_;
    std::unordered_set<int> releasedEarly_; // before they had a sprite
};

} // namespace game
