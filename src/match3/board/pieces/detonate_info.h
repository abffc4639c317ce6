#pragma once

#include "match3/board/memory/shared.h"
#include "match3/board/model/fruit.h"
#include "match3/board/model/point.h"
#include "match3/board/timeline/state_change.h"
#include "match3/fwd.h"

namespace match3 {

// Arguments of the standard pieces' records.

struct Default_DetonateInfo : StateArgument {
    int normalSoundId = 0;          // of a normal piece: the step of the cascade, 1 to 8
    Shared<Fruit> replacementFruit; // takes the cell when the record ends
    int bombRadius = 1;

    const Fruit* newPiece() const override { return replacementFruit.get(); }
};

struct LineDetonationInfo : Default_DetonateInfo {
    bool shouldPlayLineBombBlink = false;
    bool shouldPlayLineBombCenter = false;
    int lineDirection = 0;
    int linePropagationTime = 80; // milliseconds a cell
};

struct SuperFruitDetonationInfo : Default_DetonateInfo {
    SuperFruitDetonationInfo() = default;
    explicit SuperFruitDetonationInfo(const Default_DetonateInfo& info)
        : Default_DetonateInfo(info) {}

    PointPtr superFruitPoint; // the super piece that this belongs to
};

struct XFourDetonationInfo : Default_DetonateInfo {
    PointPtr flyTo; // none: it found no target
    int flyTime = 0;
    int detonateTime = 0;
};

} // namespace match3
