#pragma once

#include "match3/board/pieces/standart_ids.h"
#include "match3/features/base/standart_layers.h"

#include <string_view>

namespace match3 {

// Concrete that breaks from the side only when a figure of its colour goes off there. Hits on the
// cell itself always break it.
class ColorBetonFeature : public StandartLayers {
public:
    struct Kind {
        std::string_view featureName;
        std::string_view levelInfoField;
        const int& color; // known when the standard pieces are registered
    };
    explicit ColorBetonFeature(const Kind& kind);
};

inline ColorBetonFeature BlueBetonFeature{{
    .featureName = "BlueBeton",
    .levelInfoField = "blueBeton",
    .color = StandartFruitColor::Blue,
}};
inline ColorBetonFeature RedBetonFeature{{
    .featureName = "RedBeton",
    .levelInfoField = "redBeton",
    .color = StandartFruitColor::Red,
}};
inline ColorBetonFeature YellowBetonFeature{{
    .featureName = "YellowBeton",
    .levelInfoField = "yellowBeton",
    .color = StandartFruitColor::Yellow,
}};
inline ColorBetonFeature GreenBetonFeature{{
    .featureName = "GreenBeton",
    .levelInfoField = "greenBeton",
    .color = StandartFruitColor::Green,
}};
inline ColorBetonFeature OrangeBetonFeature{{
    .featureName = "OrangeBeton",
    .levelInfoField = "orangeBeton",
    .color = StandartFruitColor::Orange,
}};
inline ColorBetonFeature VioletBetonFeature{{
    .featureName = "VioletBeton",
    .levelInfoField = "violetBeton",
    .color = StandartFruitColor::Violet,
}};

} // namespace match3
