#pragma once

#include "framework/signals/signals.h"
#include "framework/values/singleton.h"
#include "game/farm/fwd.h"
#include "game/player/fwd.h"

#include <vector>

namespace game {

// How far the farm is on its way to the next level.
struct FarmLevelInfo {
    bool hasNextLevel = false;
    int currentLevelExperience = 0; // gained on this level
    int nextLevelExperience = 0;    // needed from this level to the next
};

// Something that a new level brings: a product, or a field.
struct FarmLevelUnlockedItem {
    const BarnProduct* product = nullptr; // null for a field
};

struct FarmLevelNextLevelInfo {
    int nextLevelId = 0;
    int rewardCrystals = 0;
    std::vector<FarmLevelUnlockedItem> unlockedItems;
};

// The farm's level, which opens fields, products and buildings. Experience makes it possible to rise;
// the farm rises when the player has been told, and gets crystals for it.
class FarmLevelManager : public Singleton<FarmLevelManager> {
public:
    void init(); // at each login

    int farmLevel() const { return farmLevel_; }
    SignalInt signalOnFarmLevelChanged;

    FarmLevelInfo getNextLevelExperience() const;
    bool isTimeToLevelUp() const;
    // Rises by all levels for which there is experience. Answers whether there was one.
    bool performLevelUp();
    // Only while there is a next level.
    FarmLevelNextLevelInfo getNextLevelInfo() const;

    // Whether the farm produces: once the old fields have been cleared.
    bool isBuilderUnlocked() const;

private:
    void onPlayerUpdated(const Player& player);

    int farmLevel_ = -1; // not known yet
};

} // namespace game
