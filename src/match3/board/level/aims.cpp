/*
 * Reads a level's aims and tracks their progress. fromJSON fills aimParts, start queues them all
 * in pendingAims, and assignNextPartIntoSlot and removeFromSlot then move them into and out of
 * activeAims and the slots. The lists hold the same AimPart objects, so a change made through
 * partId is seen in whichever list holds the part. In multitask mode the shared scoreCollected
 * decides when the level is done, not the parts.
 */
#include "match3/board/level/aims.h"

#include "engine/values/log.h"
#include "framework/json/json_object.h"
#include "match3/board/host/feature_manager.h"

#include <fmt/format.h>

#include <algorithm>

namespace match3 {

// With taskTypeName "box", tag 0 gives "box" and tag 3 gives "box_3".
std::string AimInfo::getIconName(int tag) const {
    return tag < 1 ? taskTypeName : fmt::format("{}_{}", taskTypeName, tag);
}

void AimPart::fromJSON(const JSONObject& json) {
    totalOriginal = std::clamp(json.getInt("quantity"), 0, AimList::MaxCount);
    remaining = totalOriginal;
    const FeatureManager& registry = FeatureManager::Instance();
    aimInfo = registry.getTaskTypeByName(json.getText("task"));
    taskType = aimInfo ? aimInfo->taskType : TaskType::None;
    std::string tag = json.getText("taskTag");
    taskTag =
        registry.aimTaskTagMapping.hasValue(tag) ? registry.aimTaskTagMapping.getValue(tag) : 0;
    scoreModeMultiplier =
        std::clamp(json.getInt("scoreMultiplier"), -AimList::MaxCount, AimList::MaxCount);
    helperTextureId = json.getString("textureId");
}

// A negative diff collects: with remaining 3, a diff of -5 leaves remaining at 0 and adds the full
// 5 to collected. A positive diff only raises remaining.
void AimPart::changeQuantity(int diff) {
    remaining = std::max(0, remaining + diff);
    if (diff < 0) {
        collected -= diff;
    }
}

std::string AimPart::getIconName() const { return aimInfo->getIconName(taskTag); }

void AimList::fromJSON(const JSONObject& json) {
    multitask = json.getBool("multitask");
    auto list = json.getArray("list");
    for (int i = 0; list && i < list->Count(); ++i) {
        auto part = make<AimPart>();
        part->fromJSON(list->getObject(i).value_or(JSONObject()));
        // The mode must be set before isFinished is asked: in Score mode a part never counts as
        // finished, so a quantity of 0 drops it only in CountDown.
        part->mode = multitask ? AimPart::Mode::Score : AimPart::Mode::CountDown;
        if (part->isFinished()) {
            continue; // it asks for nothing
        }
        // Numbered after the skip, so partId is the index in aimParts: quantities 5, 0, 7 keep two
        // parts, with ids 0 and 1. changeQuantity and clone index by it.
        part->partId = static_cast<int>(aimParts.size());
        aimParts.push_back(part);
    }
    if (multitask) {
        helperTextureId = json.getString("textureId");
        totalScore = std::clamp(json.getInt("totalScore"), 0, MaxCount);
        maxActive = 1;
        return;
    }
    maxActive = std::clamp(json.getInt("maxActive"), 0, MaxSlots);
    // Without a slot nothing would be moved out of pendingAims, and isFinished would stay false.
    if (maxActive == 0 && !aimParts.empty()) {
        logWarning("A level shows none of its aims: it shows one now");
        maxActive = 1;
    }
}

Shared<AimList> AimList::clone() const {
    auto copy = make<AimList>(*this);
    for (auto& part : copy->aimParts) {
        part = part->clone();
    }
    // The copied lists still point at the original's parts; partId finds the clone of each.
    for (auto* list : {&copy->activeAims, &copy->pendingAims, &copy->slots}) {
        for (auto& part : *list) {
            if (part) {
                part = copy->aimParts[static_cast<std::size_t>(part->partId)];
            }
        }
    }
    return copy;
}

void AimList::start() {
    activeAims.clear();
    pendingAims = aimParts;
    slots.assign(static_cast<std::size_t>(maxActive), nullptr);
}

int AimList::getAimsLeft() const {
    return static_cast<int>(activeAims.size() + pendingAims.size());
}

AimPart* AimList::getNextAimPart() const {
    return activeAims.empty() ? nullptr : activeAims.front().get();
}

bool AimList::isFinished() const {
    return multitask ? isBossFinished() : activeAims.empty() && pendingAims.empty();
}

bool AimList::isAimPartCollected(const AimPart* p) const {
    return multitask ? isBossFinished() : p->isFinished();
}

bool AimList::areCollected() const {
    auto collected = [this](const Shared<AimPart>& part) { return isAimPartCollected(part); };
    return std::all_of(activeAims.begin(), activeAims.end(), collected) &&
           std::all_of(pendingAims.begin(), pendingAims.end(), collected);
}

// The sign depends on the mode: a boss level gains score by a positive diff, capped at totalScore,
// while a count-down aim is collected by a negative one.
void AimList::changeQuantity(int partId, int diff) {
    if (multitask) {
        scoreCollected = std::min(totalScore, scoreCollected + diff);
    } else {
        aimParts[static_cast<std::size_t>(partId)]->changeQuantity(diff);
    }
}

std::vector<int> AimList::getFinishedSlotsIds() const {
    std::vector<int> found;
    for (std::size_t slot = 0; slot < slots.size(); ++slot) {
        if (slots[slot] && slots[slot]->isFinished()) {
            found.push_back(static_cast<int>(slot));
        }
    }
    return found;
}

std::vector<int> AimList::getEmptySlotsIds() const {
    std::vector<int> found;
    for (std::size_t slot = 0; slot < slots.size(); ++slot) {
        if (!slots[slot]) {
            found.push_back(static_cast<int>(slot));
        }
    }
    return found;
}

void AimList::removeFromSlot(int slot) {
    // Moving the part out leaves the slot null, which getEmptySlotsIds looks for.
    Shared<AimPart> part = std::move(slots[static_cast<std::size_t>(slot)]);
    std::erase_if(activeAims, [&](const auto& active) { return active.get() == part.get(); });
}

Shared<AimPart> AimList::assignNextPartIntoSlot(int slot) {
    // changeQuantity also reaches parts that still wait, so one may be done before its turn.
    std::erase_if(pendingAims, [](const auto& part) { return part->isFinished(); });
    if (pendingAims.empty()) {
        return nullptr;
    }
    Shared<AimPart> part = pendingAims.front();
    pendingAims.erase(pendingAims.begin());
    activeAims.push_back(part);
    part->slotId = slot;
    slots[static_cast<std::size_t>(slot)] = part;
    return part;
}

// A snapshot outside aimParts: later score changes don't reach it.
Shared<AimPart> AimList::createBossAimsInfo() const {
    auto goal = make<AimPart>();
    goal->aimInfo = FeatureManager::Instance().bossTasksAimInfo();
    goal->collected = scoreCollected;
    goal->remaining = totalScore - scoreCollected;
    goal->totalOriginal = totalScore;
    return goal;
}

} // namespace match3
