#pragma once

#include "match3/board/memory/shared.h"
#include "match3/board/pieces/standart_ids.h"
#include "match3/board/timeline/state_change.h"
#include "match3/features/base/auto_create_fruits.h"

#include <string_view>

namespace match3 {

// A coloured piece with a number on it, which each of the player's moves that detonates something
// counts down. At 0 it turns into a plain piece, and the player's remaining moves are gone with it.
//
// The kinds differ only in colour. They share a piece type and, in a game, one extension. A timer's
// number is its line direction; one without has 10.
class TimerFruitFeature : public AutoCreateFruitsFeature {
public:
    struct Kind {
        std::string_view featureName;
        std::string_view levelInfoField;
        const int& fruitColor; // known when the standard pieces are registered
    };
    explicit TimerFruitFeature(const Kind& kind);

    static constexpr int TIMER_MAX = 9; // what new ones show

    static int getFruitTimerCount(const Fruit& timer);
    static int getLineDirectionsByCount(int count);

    // The records.
    static inline int StateChangeQuantity = 0;        // with a TimerFruit_AnimationInfo
    static inline int StateDetonate = 0;              // with a TimerFruit_Replacement
    static inline int StateDetonateAndEraseMoves = 0; // the same; the timer flies to the moves

    void init() override;
    NameMap getFruitLineDirectionMap() const override;
    AlgorithmExtensions getAlgorithmExtensions(LevelInfo& level) override;

private:
    static void takeSharedIds();

    static inline int timerFruitType = 0;
    static inline int timerFruitExtensionId = 0;
    static inline int levelInfoExtensionId = 0;
    static inline int noTimeLeft = 0; // the line direction of 0; those of 1 to 9 follow

    const int& fruitColor;
};

inline const Effect<CustomFruit_Config> TimerFruitEffect{"TimerFruit"}; // the piece, too

struct TimerFruit_AnimationInfo : StateArgument {
    int newCount = 0;
    int newLineDirection = 0;
};

struct TimerFruit_Replacement : StateArgument {
    Shared<Fruit> fruit; // what the timer has become

    const Fruit* newPiece() const override { return fruit.get(); }
};

inline TimerFruitFeature TimerFruit1Feature{{
    .featureName = "Timer1",
    .levelInfoField = "timer1",
    .fruitColor = StandartFruitColor::Green,
}};
inline TimerFruitFeature TimerFruit2Feature{{
    .featureName = "Timer2",
    .levelInfoField = "timer2",
    .fruitColor = StandartFruitColor::Yellow,
}};
inline TimerFruitFeature TimerFruit3Feature{{
    .featureName = "Timer3",
    .levelInfoField = "timer3",
    .fruitColor = StandartFruitColor::Violet,
}};
inline TimerFruitFeature TimerFruit4Feature{{
    .featureName = "Timer4",
    .levelInfoField = "timer4",
    .fruitColor = StandartFruitColor::Orange,
}};
inline TimerFruitFeature TimerFruit5Feature{{
    .featureName = "Timer5",
    .levelInfoField = "timer5",
    .fruitColor = StandartFruitColor::Red,
}};
inline TimerFruitFeature TimerFruit6Feature{{
    .featureName = "Timer6",
    .levelInfoField = "timer6",
    .fruitColor = StandartFruitColor::Blue,
}};

} // namespace match3
