#pragma once

#include "framework/loading/loading_task.h"
#include "framework/values/singleton.h"
#include "game/player/fwd.h"
#include "match3/board/level/collection.h"
#include "match3/board/level/level_info.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace game {

// The player's way through the levels, and the levels themselves. They lie in collections, each a
// text resource that is read as a whole.
class LevelManager : public Singleton<LevelManager> {
public:
    static constexpr int MaxCoinsPerLevel = 150;
    static constexpr int LOSES_BEFORE_ASSIST = 6;
    static constexpr std::int64_t TIME_SINCE_LAST_FOR_ASSIST = 691'200'000; // 8 days

    static void relogin() { removeInstance(); }

    int playerNextLevel() const;
    static int getPlayerScore(const Player& player, int levelId); // 0 without a result
    // Records a won level. Only its first result counts, and brings as many coins.
    void setLevelScore(int levelId, int score, int piggyCoins);

    static int getGameLastLevelId(); // the one after the last
    int getRemainingLevelsCount() const { return getGameLastLevelId() - playerNextLevel(); }
    bool isAllLevelsPassed() const { return getRemainingLevelsCount() <= 0; }
    static bool isHardLevel(int levelId);
    // How much easier the next level is made for a player who keeps losing it, or was long away.
    LevelAssistanceType getLevelAssistance() const;

    // Null when there is no such level. Reads its collection at once when nobody has loaded it.
    std::shared_ptr<LevelInfo> getLevelById(int levelId);
    // Loads the collections of these levels; null when all are there.
    LoadingTaskPtr getPreloadLevelsLoadingTask(const std::vector<int>& levelIds);

private:
    Collection* getCollectionSync(const CollectionShort& header);
    Task<> loadCollectionAsync(const CollectionShort& header, CallbackPercents percents);

    OrderedMap<int, std::unique_ptr<Collection>> loadedCollections_; // null for one that is missing
};

} // namespace game
