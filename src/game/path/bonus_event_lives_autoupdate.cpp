/*
 * Keeps a layout in step with the player's lives on the path for as long as the component is
 * enabled. onEnable subscribes updateCount to the manager's signal and onDisable takes it off
 * again; both must bind the same method, or the listener would stay behind.
 */
#include "game/path/bonus_event_lives_autoupdate.h"

#include "engine/objects/field_kinds.h"
#include "game/path/bonus_collection_manager.h"

#include <algorithm>

namespace game {

void BonusEventLivesAutoupdate::describe(ComponentClass& c) {
    c.required("bonusLivesStateLayout", &BonusEventLivesAutoupdate::bonusLivesStateLayout_);
}

void BonusEventLivesAutoupdate::onEnable() {
    BonusCollectionManager::Instance().signalOnLivesUpdated.AddListener(
        bind(this, &BonusEventLivesAutoupdate::updateCount));
    // The signal tells only of later changes, so the present count is fetched once by hand.
    updateCount(BonusCollectionManager::getRemainingLives());
}

void BonusEventLivesAutoupdate::onDisable() {
    BonusCollectionManager::Instance().signalOnLivesUpdated.RemoveListener(
        bind(this, &BonusEventLivesAutoupdate::updateCount));
}

void BonusEventLivesAutoupdate::updateCount(std::int32_t lives) {
    // The looks count from 0, so the number of lives is the look itself. The clamp keeps the cast
    // inside the enum: 5 shows ThreeLives, -1 shows NoLives.
    bonusLivesStateLayout_.setState(
        static_cast<BonusLivesState>(std::clamp(lives, 0, PlayerBonusCollection::LIVES)));
}

} // namespace game
