#pragma once

#include "framework/values/singleton.h"
#include "game/farm/barn/barn_manager.h"
#include "game/farm/fields/field_state.h"
#include "game/farm/growth/farm_level_manager.h"
#include "game/farm/player_builder.h"
#include "game/player/fwd.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace game {

enum class FieldStartGrowResult { Success, NotEnoughResources, FieldIsOccupied, InternalError };

// Plants, harvests, and tells what grows. Fields open with the farm's levels.
class FieldsManager : public Singleton<FieldsManager> {
public:
    void init();                   // at each login
    void update(std::int64_t now); // each second: crops grow

    // Null for a field that the farm doesn't have. The states are made anew at each login.
    std::shared_ptr<FieldState> getFieldState(int fieldId) const;
    // How it is now; it doesn't change any more.
    std::shared_ptr<FieldState> getFriendFieldState(int fieldId, const PlayerShort& owner) const;

    bool isFieldUnlocked(int fieldId) const;
    int getFieldMinLevel(int fieldId) const; // 0 for a field that is always open

    FieldStartGrowResult startGrowing(int fieldId, const BarnProduct& product);
    // Whether harvesting the field wouldn't fail for a full barn.
    bool isEnoughPlaceToCollect(int fieldId) const;
    // These answer what was harvested, or null. A speed-up pays the price that the player was shown,
    // and nothing for what is ripe.
    const BarnProduct* collectFromField(int fieldId);
    const BarnProduct* speedUpField(int fieldId, int crystalsPrice);

    static std::int64_t getFinishGrowingTime(const BarnProduct& product, const FieldState& state);
    // All crops that can be planted, and the next one to come.
    std::vector<BarnProductUnlockState> getAvaliableToGrowProducts() const;
    std::vector<FarmLevelUnlockedItem> getUnlockedOnLevel(int level) const;

    // A lesson lets everything grow faster, until it is over.
    void tutorialSpeedUpAllFields();
    void tutorialCancelAllFieldsSpeedUp();

private:
    struct FieldStateCache {
        std::shared_ptr<FieldState> state;
        PlayerField seen;                // of the record, with the help of a lesson
        std::int64_t nextChangeTime = 0; // when it will look different; 0 for never
        std::int64_t hurriedBy = 0;      // so much older a lesson has made what grows here
    };

    void onPlayerUpdated(const Player& player);
    void onFarmLevelChange();
    static void refreshAndNotify(std::int64_t now, FieldStateCache& cache);
    const BarnProduct* collect(FieldState& state, int crystals);

    std::vector<FieldStateCache> fieldsCache_;
    bool speedUpAllFields_ = false;
    bool isListening_ = false;
};

} // namespace game
