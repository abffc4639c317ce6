/*
 * Turns a mixed set of typed parameters into pairs of name and text: numbers come out in decimal,
 * true as "1", the given order stays, and a null pointer gives an empty result.
 */
#include "framework/native/statistics_parameters.h"

#include <gmock/gmock.h>

namespace framework {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

TEST(StatisticsParameters, AreTextsForServicesThatKnowNothingElse) {
    StatisticsParameters parameters{{"loses", -5}, {"isVip", true}, {"assistance", "None"}};
    EXPECT_THAT(StatisticsParameters::toStringDictionary(&parameters),
                ElementsAre(Pair("loses", "-5"), Pair("isVip", "1"), Pair("assistance", "None")));
    EXPECT_THAT(StatisticsParameters::toStringDictionary(nullptr), IsEmpty());
}

} // namespace
} // namespace framework
