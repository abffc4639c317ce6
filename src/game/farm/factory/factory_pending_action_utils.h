#pragma once

#include "game/farm/player_builder.h"

namespace game {

// What several changes of a factory do to its record. A product of 0 is none.
struct FactoryPendingActionUtils {
    static int getProductIdOnShelf(const PlayerFactory& factory, int shelfId) {
        auto index = static_cast<std::size_t>(shelfId);
        return shelfId >= 0 && index < factory.shelfContent.size() ? factory.shelfContent[index]
                                                                   : 0;
    }
    // Shelves before it that the record doesn't have yet are made, and stay empty.
    static void setProductOnShelf(PlayerFactory& factory, int shelfId, int productId) {
        auto index = static_cast<std::size_t>(shelfId);
        if (shelfId < 0 || shelfId >= PlayerBuilder::MaxPlaces) {
            return;
        }
        if (index >= factory.shelfContent.size()) {
            factory.shelfContent.resize(index + 1);
        }
        factory.shelfContent[index] = productId;
    }
};

} // namespace game
