/*
 * Keeps one FieldState for each field of the farm in step with the player's record, the farm's
 * level and the clock. onPlayerUpdated copies product and planting time from the record,
 * refreshFieldState derives the phase and the moment of the next change, and signalOnChange tells
 * the viewers; update repeats this when that moment has come. Planting and harvesting queue an
 * action and log it, but leave product and start time to onPlayerUpdated. Until init has run there
 * are no states, and getFieldState answers null.
 */
#include "game/farm/fields/fields_manager.h"

#include "engine/values/log.h"
#include "framework/time/time_utils.h"
#include "game/analytics/analytics_manager.h"
#include "game/farm/fields/builder_field_collect_action.h"
#include "game/farm/fields/builder_field_start_growing_action.h"
#include "game/farm/rules_manager.h"
#include "game/player/api.h"
#include "game/player/api_pending_actions.h"
#include "game/shops/crystals_manager.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace game {

namespace {

// Whoever looks a moment after a change is sure to see it.
constexpr std::int64_t timeBuffer = 500;
// Each pass of onPlayerUpdated during the lesson makes the crops older by this much again, so a
// long crop ripens over several updates.
constexpr std::int64_t lessonHurry = TimeUtilsMS::minutes(5);

// Answers when the field will look different, or 0 for never. A crop is small for the first half of
// its time, and half grown up to its end.
std::int64_t refreshFieldState(std::int64_t now, FieldState& state) {
    const BarnProduct* product = rules().getProductInfo(state.product);
    if (state.product == BarnProductId::None || !product) {
        bool isEmpty = state.product == BarnProductId::None;
        // A product that the rules don't know is shown as half grown and gets no next change, so
        // it never ripens here; collect refuses it as well.
        state.product = isEmpty ? BarnProductId::None : BarnProductId::Unknown;
        state.growingStartTime = 0;
        state.growingPhase = isEmpty ? FieldGrowingPhase::None : FieldGrowingPhase::Medium;
        return 0;
    }
    std::int64_t finish = FieldsManager::getFinishGrowingTime(*product, state);
    if (finish <= now) {
        state.growingPhase = FieldGrowingPhase::Finished;
        return 0;
    }
    std::int64_t half = product->productionTime / 2;
    // For a crop of 60000 ms planted at 0: at 20000 there are 40000 left, so it is Tiny and the
    // next look is at 30500; then 29500 are left, which is Medium, and the next look is at 60500,
    // when it is Finished. The comparison is strict, so exactly at 30000 it would still be Tiny;
    // timeBuffer carries the look past that point.
    state.growingPhase = finish - now < half ? FieldGrowingPhase::Medium : FieldGrowingPhase::Tiny;
    std::int64_t halfPoint = state.growingStartTime + half;
    return (now < halfPoint ? halfPoint : finish) + timeBuffer;
}

} // namespace

void FieldsManager::init() {
    // Whoever still holds a state from before keeps it alive, but it gets no more changes and must
    // be fetched again.
    fieldsCache_.clear();
    for (int id = 0; id < rules().config.totalFields; ++id) {
        auto state = std::make_shared<FieldState>();
        state->fieldId = id;
        state->isUnlocked = isFieldUnlocked(id);
        // Ids are pushed in order from 0, so a field's id is its index in fieldsCache_;
        // getFieldState relies on this.
        fieldsCache_.push_back({std::move(state)});
    }
    onPlayerUpdated(Api::Instance().currentPlayer());
    Api::Instance().signalPlayerUpdated.AddListener(
        [](const Player& player) { Instance().onPlayerUpdated(player); });
    // The flag outlives a login, so a second init doesn't add this listener again, which would run
    // onFarmLevelChange twice for one change.
    if (!std::exchange(isListening_, true)) {
        FarmLevelManager::Instance().signalOnFarmLevelChanged.AddListener(
            [](int) { Instance().onFarmLevelChange(); });
    }
}

void FieldsManager::update(std::int64_t now) {
    for (FieldStateCache& cache : fieldsCache_) {
        if (cache.nextChangeTime != 0 && cache.nextChangeTime <= now) {
            refreshAndNotify(now, cache);
        }
    }
}

void FieldsManager::refreshAndNotify(std::int64_t now, FieldStateCache& cache) {
    cache.nextChangeTime = refreshFieldState(now, *cache.state);
    cache.state->signalOnChange.Invoke();
}

void FieldsManager::onPlayerUpdated(const Player& player) {
    std::int64_t now = TimeUtilsMS::Now();
    for (FieldStateCache& cache : fieldsCache_) {
        FieldState& state = *cache.state;
        // A copy, because its time is shifted below and the player's record must keep the real
        // one.
        PlayerField field = *player.builder.getField(state.fieldId);
        if (field.product != cache.seen.product) {
            // Another product means another crop, which mustn't inherit the age given to the last
            // one. This comes before the lesson's addition, so a crop planted during the lesson
            // still gets its first push.
            cache.hurriedBy = 0;
        }
        if (speedUpAllFields_) {
            cache.hurriedBy += lessonHurry;
        }
        // Applied after the lesson too, so crops don't grow younger when it ends. A crop planted
        // at 1000000 counts as planted at 700000 after one pass of the lesson and at 400000 after
        // two.
        field.time -= cache.hurriedBy;
        // seen holds the shifted time, so a push by the lesson counts as a change, while an update
        // that leaves the field alone notifies nobody.
        if (field != std::exchange(cache.seen, field)) {
            state.product = field.product;
            state.growingStartTime = field.time;
            refreshAndNotify(now, cache);
        }
    }
}

void FieldsManager::onFarmLevelChange() {
    std::int64_t now = TimeUtilsMS::Now();
    for (FieldStateCache& cache : fieldsCache_) {
        bool isUnlocked = isFieldUnlocked(cache.state->fieldId);
        // Viewers are told only about fields that this level has opened or closed.
        if (std::exchange(cache.state->isUnlocked, isUnlocked) != isUnlocked) {
            refreshAndNotify(now, cache);
        }
    }
}

std::shared_ptr<FieldState> FieldsManager::getFieldState(int fieldId) const {
    return fieldId >= 0 && fieldId < std::ssize(fieldsCache_)
               ? fieldsCache_[static_cast<std::size_t>(fieldId)].state
               : nullptr;
}

// Built apart from fieldsCache_, so update never reaches it, and the time of the next change is
// dropped. Whether it is open depends on the owner's level, not the player's.
std::shared_ptr<FieldState> FieldsManager::getFriendFieldState(int fieldId,
                                                               const PlayerShort& owner) const {
    auto state = std::make_shared<FieldState>();
    state->fieldId = fieldId;
    state->isUnlocked = owner.builder.farmLevel >= getFieldMinLevel(fieldId);
    if (const PlayerField* field = owner.builder.getField(fieldId)) {
        state->product = field->product;
        state->growingStartTime = field->time;
    }
    refreshFieldState(TimeUtilsMS::Now(), *state);
    return state;
}

bool FieldsManager::isFieldUnlocked(int fieldId) const {
    return FarmLevelManager::Instance().farmLevel() >= getFieldMinLevel(fieldId);
}

int FieldsManager::getFieldMinLevel(int fieldId) const {
    for (const FarmLevelBenefit& benefit : rules().farmLevels) {
        if (std::ranges::find(benefit.unlockFields, fieldId) != benefit.unlockFields.end()) {
            return benefit.level;
        }
    }
    return 0;
}

// Checks run in a fixed order, and the first that fails gives the answer: with too few crystals,
// even an occupied field answers NotEnoughResources. Nothing is queued unless the answer is
// Success.
FieldStartGrowResult FieldsManager::startGrowing(int fieldId, const BarnProduct& product) {
    std::shared_ptr<FieldState> state = getFieldState(fieldId);
    if (!state) {
        logError(fmt::format("No FieldState for field {}", fieldId));
        return FieldStartGrowResult::InternalError;
    }
    if (product.type != BarnProductType::Crop) {
        logError(fmt::format("You are trying to start growing not a crop {}", product.id));
        return FieldStartGrowResult::InternalError;
    }
    if (CrystalsManager::Instance().crystalsQuantity() < product.productionPrice) {
        return FieldStartGrowResult::NotEnoughResources;
    }
    if (state->product != BarnProductId::None) {
        return FieldStartGrowResult::FieldIsOccupied;
    }
    BuilderFieldStartGrowing start;
    start.fieldId = fieldId;
    start.productId = product.id;
    start.crystals = product.productionPrice;
    ApiPendingActions::Instance().addAction(std::move(start));
    AnalyticsManager::Instance().logBuilderEvent(BuilderAnalyticsEvents::Field_StartGrowing,
                                                 product.idName, 0);
    return FieldStartGrowResult::Success;
}

bool FieldsManager::isEnoughPlaceToCollect(int fieldId) const {
    std::shared_ptr<FieldState> state = getFieldState(fieldId);
    return !state || state->growingPhase != FieldGrowingPhase::Finished ||
           BarnManager::Instance().hasEnoughPlace(1);
}

const BarnProduct* FieldsManager::collectFromField(int fieldId) {
    std::shared_ptr<FieldState> state = getFieldState(fieldId);
    if (!state) {
        logError(fmt::format("No FieldState for field {}", fieldId));
        return nullptr;
    }
    if (state->growingPhase != FieldGrowingPhase::Finished) {
        return nullptr;
    }
    if (!BarnManager::Instance().hasEnoughPlace(1)) {
        logError("Not enough place in the barn");
        return nullptr;
    }
    return collect(*state, 0);
}

// An unripe crop is harvested at once for the price given. One that has ripened meanwhile goes the
// usual way through collectFromField, which charges 0 and needs room in the barn.
const BarnProduct* FieldsManager::speedUpField(int fieldId, int crystalsPrice) {
    std::shared_ptr<FieldState> state = getFieldState(fieldId);
    return state && state->growingPhase != FieldGrowingPhase::Finished
               ? collect(*state, crystalsPrice)
               : collectFromField(fieldId);
}

const BarnProduct* FieldsManager::collect(FieldState& state, int crystals) {
    const BarnProduct* product = rules().getProductInfo(state.product);
    if (!product) {
        logError(fmt::format("Unknown product on field {}", state.product));
        return nullptr;
    }
    // Read before the action is queued and the signal sent, so that a refresh of the state in
    // between can't turn a harvest into a speed-up in the log. The product belongs to the rules,
    // so it also outlasts such a refresh.
    bool isRipe = state.growingPhase == FieldGrowingPhase::Finished;
    BuilderFieldCollect harvest;
    harvest.fieldId = state.fieldId;
    harvest.productId = product->id;
    harvest.experience = product->experience;
    harvest.crystals = crystals;
    ApiPendingActions::Instance().addAction(std::move(harvest));
    state.signalOnEvent.Invoke({product, product->experience});
    AnalyticsManager::Instance().logBuilderEvent(isRipe
                                                     ? BuilderAnalyticsEvents::Field_Gather
                                                     : BuilderAnalyticsEvents::Field_SpeedUpGrowing,
                                                 product->idName, crystals);
    return product;
}

std::int64_t FieldsManager::getFinishGrowingTime(const BarnProduct& product,
                                                 const FieldState& state) {
    return state.growingStartTime + product.productionTime;
}

std::vector<BarnProductUnlockState> FieldsManager::getAvaliableToGrowProducts() const {
    std::vector<const BarnProduct*> crops;
    // Taken by reference, since the addresses collected here must point into the rules and not at
    // a copy in the loop.
    for (const BarnProduct& product : rules().barnProducts) {
        if (product.type == BarnProductType::Crop) {
            crops.push_back(&product);
        }
    }
    return BarnProductUnlockState::offered(crops);
}

std::vector<FarmLevelUnlockedItem> FieldsManager::getUnlockedOnLevel(int level) const {
    std::vector<FarmLevelUnlockedItem> unlocked;
    if (const FarmLevelBenefit* benefit = rules().getFarmLevelInfo(level);
        benefit && !benefit->unlockFields.empty()) {
        // One item without a product stands for the new fields, however many there are: a level
        // with two fields and one crop gives two items.
        unlocked.emplace_back();
    }
    for (const BarnProduct& product : rules().barnProducts) {
        if (product.type == BarnProductType::Crop && product.minLevel == level) {
            unlocked.push_back({&product});
        }
    }
    return unlocked;
}

void FieldsManager::tutorialSpeedUpAllFields() {
    speedUpAllFields_ = true;
    onPlayerUpdated(Api::Instance().currentPlayer());
}

// Stops further pushes only. With the flag already off, the pass adds nothing, and the age gained
// so far stays in hurriedBy.
void FieldsManager::tutorialCancelAllFieldsSpeedUp() {
    speedUpAllFields_ = false;
    onPlayerUpdated(Api::Instance().currentPlayer());
}

} // namespace game
