#pragma once

#include "match3/board/model/fruit.h"
#include "match3/board/pieces/standart_ids.h"
#include "match3/board/timeline/state_change.h"
#include "match3/features/base/standart_layers.h"

#include <string_view>
#include <utility>

namespace match3 {

// A plant that fills its cell. Each hit, also beside it, lets it grow; the hit on a full-grown one
// makes it throw pieces of its colour onto others, and it starts again. Its layers are its stage.
class FruitCreatorFeature : public StandartLayers {
public:
    struct Kind {
        std::string_view featureName;
        std::string_view levelInfoField;
        int createFruits; // at once
        const int& color; // known when the standard pieces are registered
    };
    explicit FruitCreatorFeature(const Kind& kind);
    void init() override;

    const int createFruits;
    const int& color;
    int StateFlyPerformFly = 0; // with a FruitCreator_Task
};

inline const Effect<FruitCreatorFeature> FruitCreatorEffect{"FruitCreator"}; // its throws

// Argument of a piece's record on its way.
struct FruitCreator_Task : StateArgument {
    FruitCreator_Task(Point from, Point to, Shared<Fruit> flyingFruit)
        : from(from), to(to), flyingFruit(std::move(flyingFruit)) {}

    Point from;
    Point to;
    Shared<Fruit> flyingFruit; // only to be shown
};

inline FruitCreatorFeature FruitCreator2Feature{{
    .featureName = "FruitCreator2",
    .levelInfoField = "fruitCreator2",
    .createFruits = 3,
    .color = StandartFruitColor::Yellow,
}};
inline FruitCreatorFeature FruitCreator5Feature{{
    .featureName = "FruitCreator5",
    .levelInfoField = "fruitCreator5",
    .createFruits = 4,
    .color = StandartFruitColor::Red,
}};
inline FruitCreatorFeature FruitCreator6Feature{{
    .featureName = "FruitCreator6",
    .levelInfoField = "fruitCreator6",
    .createFruits = 3,
    .color = StandartFruitColor::Blue,
}};

} // namespace match3
