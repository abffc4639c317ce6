#pragma once

#include "match3/board/pieces/standart_ids.h"
#include "match3/features/base/auto_create_fruits.h"

#include <string_view>

namespace match3 {

// A coloured piece that takes its other colour after each of the player's moves that detonates
// something; what then matches goes off.
class ChameleonFeature : public AutoCreateFruitsFeature {
public:
    struct Kind {
        std::string_view featureName;
        std::string_view levelInfoField;
        const int& fruitColorA; // known when the standard pieces are registered
        const int& fruitColorB;
    };
    explicit ChameleonFeature(const Kind& kind);

    void init() override;

private:
    const Kind kind;
};

inline ChameleonFeature Chameleon1Feature{{
    .featureName = "Chameleon1",
    .levelInfoField = "chameleon1",
    .fruitColorA = StandartFruitColor::Blue,
    .fruitColorB = StandartFruitColor::Orange,
}};
inline ChameleonFeature Chameleon2Feature{{
    .featureName = "Chameleon2",
    .levelInfoField = "chameleon2",
    .fruitColorA = StandartFruitColor::Red,
    .fruitColorB = StandartFruitColor::Green,
}};
inline ChameleonFeature Chameleon3Feature{{
    .featureName = "Chameleon3",
    .levelInfoField = "chameleon3",
    .fruitColorA = StandartFruitColor::Violet,
    .fruitColorB = StandartFruitColor::Orange,
}};

} // namespace match3
