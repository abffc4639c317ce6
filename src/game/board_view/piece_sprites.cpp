/*
 * Keeps each piece's sprite under its id for as long as a move may ask for it. releaseTableSprite
 * only notes the id, and removeReleasedTableSprites drops the entries when the move is over. Ids
 * released before they had a sprite are also noted in releasedEarly_, which is how late sprites
 * are recognised.
 */
#include "game/board_view/piece_sprites.h"

#include "engine/values/log.h"

#include <fmt/format.h>

#include <algorithm>

namespace game {

TableSprite* PieceSprites::getTableSprite(int id) const {
    if (!sprites_.contains(id)) {
        logWarning(fmt::format("No table sprite with ID={} DELAY: {}", id, lastStateDelay));
    }
    return find(id);
}

TableSprite* PieceSprites::find(int id) const {
    auto found = sprites_.find(id);
    return found == sprites_.end() ? nullptr : found->second.get();
}

void PieceSprites::setTableSprite(int id, TableSprite* sprite) {
    if (!sprite) {
        logError(fmt::format("Adding null texture ID={}", id));
        return;
    }
    // Only logged: the sprite is stored all the same, so that removeReleasedTableSprites can find
    // it and hand it to the caller.
    if (releasedEarly_.contains(id)) {
        logError(fmt::format("Setting sprite in BlackList ID={}", id));
    }
    if (sprites_.contains(id)) {
        logWarning(fmt::format("Table sprtie exists with ID={}", id));
    }
    sprites_[id] = sprite;
}

void PieceSprites::releaseTableSprite(int id) {
    released_.push_back(id);
    if (!sprites_.contains(id)) {
        logWarning(fmt::format("Releasing missing sprite ID={}", id));
        releasedEarly_.insert(id);
    }
}

bool PieceSprites::isReleased(int id) const { return std::ranges::count(released_, id) > 0; }

std::vector<TableSprite*> PieceSprites::removeReleasedTableSprites() {
    std::vector<TableSprite*> late;
    for (int id : released_) {
        TableSprite* sprite = find(id);
        if (sprite && releasedEarly_.contains(id)) {
            late.push_back(sprite);
        }
        // Erased within the loop, so an id that was released twice is answered only once.
        sprites_.erase(id);
    }
    released_.clear();
    logInfo(fmt::format("TableSpritesCache={}", sprites_.size()));
    return late;
}

} // namespace game
