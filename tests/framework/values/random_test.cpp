#include "framework/values/random.h"

#include <gmock/gmock.h>

#include <deque>

namespace framework {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

// Answers draws from a list, and notes the bounds that were asked for.
class ScriptedRandom : public RandomSource {
public:
    std::deque<int> draws;
    std::deque<float> values;
    std::vector<int> bounds;

    int range(int from, int end) override {
        bounds.push_back(end);
        int drawn = draws.front();
        draws.pop_front();
        return from + drawn;
    }
    float value() override {
        float drawn = values.front();
        values.pop_front();
        return drawn;
    }
};

std::string pickWith(float value, const OrderedMap<std::string, float>& weights) {
    ScriptedRandom script;
    script.values = {value};
    GlobalRandomScope scope(script);
    return URandom::getProbabilityItem(weights);
}

TEST(URandom, ShufflesFromTheBackWithTheLargestBoundFirst) {
    ScriptedRandom script;
    script.draws = {0, 0};
    std::string letters = "abc";
    URandom::shuffleArray(letters, script);
    EXPECT_EQ(letters, "bca");
    EXPECT_THAT(script.bounds, ElementsAre(3, 2));
}

TEST(URandom, PicksTheFirstElementsOfAShuffledCopy) {
    SeededRandom random(1);
    std::vector<int> list{1, 2, 3, 4, 5};
    EXPECT_THAT(URandom::getRandomElements(list, 10, random), UnorderedElementsAre(1, 2, 3, 4, 5));
    EXPECT_EQ(URandom::getRandomElements(list, 2, random).size(), 2u);
    EXPECT_THAT(URandom::getRandomElements(list, 0, random), IsEmpty());
    EXPECT_THAT(list, ElementsAre(1, 2, 3, 4, 5));
}

TEST(URandom, WeightedPick) {
    EXPECT_EQ(pickWith(0.25f, {{"x", 1}, {"y", 3}}), "x");
    EXPECT_EQ(pickWith(0.26f, {{"x", 1}, {"y", 3}}), "y");
    EXPECT_EQ(pickWith(0.5f, {{"x", 0}, {"y", 0}}), "x");
    EXPECT_EQ(pickWith(0.5f, {}), "");
    // 1 / (1 / 61) is more than 61 in single precision: the walk ends behind the last entry.
    EXPECT_EQ(pickWith(1, {{"x", 60}, {"y", 1}, {"never", 0}}), "y");
}

TEST(URandom, AnEmptyListHasNoRandomElement) {
    EXPECT_THROW(URandom::getArrayRandomElement(std::vector<int>()), std::out_of_range);
}

TEST(URandom, ShufflesMadeInTheSameMomentDiffer) {
    std::vector<int> first(50), second(50);
    std::iota(first.begin(), first.end(), 0);
    second = first;
    URandom::shuffleArray(first);
    URandom::shuffleArray(second);
    EXPECT_NE(first, second);
}

TEST(UniqueRandom, GivesEachElementOnce) {
    std::vector<int> source{7, 8, 9};
    UniqueRandom<int> picker(source);
    source.push_back(10);
    std::vector<int> seen(3);
    for (int& element : seen) {
        EXPECT_TRUE(picker.tryGetRandomElement(element));
    }
    EXPECT_THAT(seen, UnorderedElementsAre(7, 8, 9));
    int left = 5;
    EXPECT_FALSE(picker.tryGetRandomElement(left));
    EXPECT_EQ(left, 0);
}

} // namespace
} // namespace framework
