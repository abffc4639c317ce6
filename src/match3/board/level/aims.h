#pragma once

#include "engine/values/text.h"
#include "match3/board/memory/shared.h"
#include "match3/fwd.h"

#include <string>
#include <vector>

namespace match3 {

// One kind of aim, registered at launch.
struct AimInfo {
    int taskType = 0;
    std::string taskTypeName;
    float hardness = 1; // how hard one item is to get

    static AimInfo create(std::string name, float hardness) {
        return {0, std::move(name), hardness};
    }
    std::string getIconName(int tag) const;
};

// One aim of a level: so many items of a kind.
class AimPart : public Counted {
public:
    enum class Mode { CountDown, Score };

    int remaining = 0;
    int collected = 0;
    int partId = 0; // its index in the level's list
    int slotId = 0;
    Mode mode = Mode::CountDown;
    int totalOriginal = 10;
    const AimInfo* aimInfo = nullptr;
    int taskType = 0;
    int taskTag = 0;             // which of the kind, such as the colour; 0 when any
    int scoreModeMultiplier = 0; // boss mode: points for an item
    OptionalText helperTextureId;

    void fromJSON(const JSONObject& json);
    Shared<AimPart> clone() const { return make<AimPart>(*this); }

    bool isFinished() const { return mode == Mode::CountDown && remaining == 0; }
    void changeQuantity(int diff);
    std::string getIconName() const;
    int getScore() const { return collected * scoreModeMultiplier; }
    int getTypeHash() const { return taskType * 10000 + taskTag; }
};

// A level's aims. They are shown a few at a time, each in a slot; a finished one leaves its slot to
// the next that waits. A boss level collects one shared score instead, to which each aim adds its
// own points for an item.
class AimList : public Counted {
public:
    static constexpr int MaxSlots = 100;        // far more than any panel shows
    static constexpr int MaxCount = 1000000000; // what a level may ask for; sums still fit

    List<Shared<AimPart>> aimParts;
    List<Shared<AimPart>> activeAims;  // in the order in which they were shown
    List<Shared<AimPart>> pendingAims; // not shown yet
    List<Shared<AimPart>> slots;       // null where a slot is empty
    bool multitask = false;            // boss mode
    OptionalText helperTextureId;
    int totalScore = 0;
    int scoreCollected = 0;
    int maxActive = 0;

    void fromJSON(const JSONObject& json);
    Shared<AimList> clone() const;

    void start();
    int getAimsLeft() const;
    AimPart* getNextAimPart() const;
    int getScore() const { return scoreCollected; }

    bool isFinished() const; // all aims are done and have left their slots
    bool isBossFinished() const { return scoreCollected >= totalScore; }
    bool isAimPartCollected(const AimPart* p) const;
    bool areCollected() const; // nothing is left to collect, though aims may still be shown

    void changeQuantity(int partId, int diff);

    std::vector<int> getFinishedSlotsIds() const;
    std::vector<int> getEmptySlotsIds() const;
    void removeFromSlot(int slot);
    // Null when none waits. What is collected already is never shown.
    Shared<AimPart> assignNextPartIntoSlot(int slot);

    Shared<AimPart> createBossAimsInfo() const;
};

} // namespace match3
