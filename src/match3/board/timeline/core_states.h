#pragma once

namespace match3 {

class StateId;

// The core's own timeline records, numbered when the core feature is registered.
struct CoreStateTags {
    static inline int Swipe = 0;
    static inline int FallingSystem = 0;
    static inline int Score = 0;
    static inline int Shuffle = 0;
    static inline int Aims = 0;
    static constexpr int Shine = 0; // has no tag of its own
};

struct CoreStates {
    static inline int SwipeForward = 0;
    static inline int SwipeBackward = 0;
    static inline int MoveFruitDown = 0;
    static inline int ShowScore = 0;
    static inline int FlyPlacedFruit = 0;
    static inline int ShufflePoint = 0;
    static inline int ShuffleInfo = 0;
    static inline int AimShow = 0;
    static inline int AimCollect = 0;
    static inline int AimHide = 0;
    static inline int ShowShine = 0;

    static void create(StateId& ids);
};

struct CoreDurations {
    static constexpr int Swipe = 200;
};

} // namespace match3
