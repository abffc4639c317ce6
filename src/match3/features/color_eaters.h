#pragma once

#include "match3/board/pieces/standart_ids.h"
#include "match3/features/base/standart_layers.h"

#include <string_view>

namespace match3 {

// A creature that sits on a piece. After each of the player's moves that detonated something it eats
// the pieces of its colour around it, and jumps onto another one. A detonation beside it or on it
// makes it dizzy; then it sits out until a move has passed in which nothing has hit it.
class ColorEaterFeature : public StandartLayers {
public:
    struct Kind {
        std::string_view featureName;
        std::string_view levelInfoField;
        const int& color; // known when the standard pieces are registered
    };
    explicit ColorEaterFeature(const Kind& kind);
    void init() override;

    const int& color;

    // Its records, each with a tag of its own.
    int _idle_state = 0;
    int _eat_state = 0;
    int _jump_state = 0; // with a MovingLayer_Task
    int _dizzy_state = 0;
};

inline const Effect<ColorEaterFeature> ColorEaterEffect{"ColorEater"}; // the creature, too

inline ColorEaterFeature ColorEater1{{
    .featureName = "ColorEater1",
    .levelInfoField = "colorEater1",
    .color = StandartFruitColor::Green,
}};
inline ColorEaterFeature ColorEater2{{
    .featureName = "ColorEater2",
    .levelInfoField = "colorEater2",
    .color = StandartFruitColor::Yellow,
}};
inline ColorEaterFeature ColorEater3{{
    .featureName = "ColorEater3",
    .levelInfoField = "colorEater3",
    .color = StandartFruitColor::Violet,
}};
inline ColorEaterFeature ColorEater4{{
    .featureName = "ColorEater4",
    .levelInfoField = "colorEater4",
    .color = StandartFruitColor::Orange,
}};
inline ColorEaterFeature ColorEater5{{
    .featureName = "ColorEater5",
    .levelInfoField = "colorEater5",
    .color = StandartFruitColor::Red,
}};
inline ColorEaterFeature ColorEater6{{
    .featureName = "ColorEater6",
    .levelInfoField = "colorEater6",
    .color = StandartFruitColor::Blue,
}};

} // namespace match3
