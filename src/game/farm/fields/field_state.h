#pragma once

#include "framework/signals/signals.h"
#include "game/farm/fwd.h"

#include <cstdint>

namespace game {

enum class FieldGrowingPhase { None, Tiny, Medium, Finished };

// What a field has just yielded.
struct FieldEvent {
    const BarnProduct* collectedProduct;
    int experience;
};

// What is to be seen on a field. The manager changes it; whoever shows it listens.
struct FieldState {
    int fieldId = 0;
    bool isUnlocked = false;
    int product = 0; // 0 for an empty field, BarnProductId::Unknown for what the rules don't know
    std::int64_t growingStartTime = 0;
    FieldGrowingPhase growingPhase = FieldGrowingPhase::None;

    SignalVoid signalOnChange;
    Signal<const FieldEvent&> signalOnEvent; // harvested or sped up
};

} // namespace game
