#include "match3/board/host/effect.h"

#include "match3/board/core/shuffle_match3_core.h"
#include "match3/features/base/layers_algorithm_extension.h"
#include "match3/features/jelly.h"

#include <gmock/gmock.h>

namespace match3 {
namespace {

struct Shown {
    std::string text;
};
struct Splash : Shown {
    Splash() : Shown{"splash"} {}
};

const EffectTable<Shown> table{
    {SwipeEffect, shownBy<Splash>},
    {LayersEffect,
     [](const StandartLayers::Config& config) {
         return std::make_shared<Shown>(std::string(config.featureName));
     }},
};

TEST(EffectTest, IsMadeFromWhatItsRuleSays) {
    std::vector<std::string> made;
    for (const auto& shown :
         table.make({LayersEffect(JellyFeature.config), AimsEffect(), SwipeEffect()})) {
        made.push_back(shown->text);
    }
    EXPECT_THAT(made, testing::ElementsAre("Jelly", "splash"));
}

TEST(EffectTest, SpeaksWhenItIsShownByNothingOrTwice) {
    EXPECT_THAT(table.missing(), testing::AllOf(testing::Contains("Aims"),
                                                testing::Not(testing::Contains("Layers"))));
    EXPECT_THROW((EffectTable<Shown>{{AimsEffect, shownBy<Splash>}, {AimsEffect, shownBy<Shown>}}),
                 std::logic_error);
}

} // namespace
} // namespace match3
