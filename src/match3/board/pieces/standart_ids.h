#pragma once

namespace match3 {

class StateId;

// The colours, types and line directions of the pieces that every level has. They are registered
// before all others, so their numbers never change.

struct StandartFruitColor {
    static inline int Green = 0;
    static inline int Yellow = 0;
    static inline int Violet = 0;
    static inline int Orange = 0;
    static inline int Red = 0;
    static inline int Blue = 0;
    static inline int Pink = 0;
};

struct StandartFruitType {
    static constexpr int Normal = 1;
    static inline int Line = 0;  // clears its row or column
    static inline int Super = 0; // has no colour; takes all pieces of one
    static inline int Bomb = 0;  // explodes twice
    static inline int XFour = 0; // flies to the best cell
};

struct StandartFruitLineDirection {
    static inline int Vertical = 0; // along the column
    static inline int Horizontal = 0;
    static inline int Both = 0; // of effects only, never of a piece
};

// The records of the standard pieces.
struct DefaultFruitStates {
    static inline int Tag_Detonate = 0;

    static inline int DetonateNormal = 0;
    static inline int DetonateLine = 0;
    static inline int DetonateBomb1 = 0;
    static inline int DetonateBomb2 = 0;
    static inline int DetonateSuperCenter = 0;
    static inline int DetonateSuperReplace = 0;
    static inline int DetonateFromSuperRay = 0;
    static inline int DetonateFromSuperRadiance = 0;
    static inline int DetonateFromSuperPulse = 0;
    static inline int DetonateFromSuperDisappear = 0;
    static inline int DetonateXFour = 0;
    static inline int BoosterAnimation = 0;
    static inline int LineBoosterAnimation = 0;
    static inline int PlaceBonusFruit = 0;

    static void create(StateId& ids);
};

} // namespace match3
