#pragma once

#include "engine/values/ordered_map.h"
#include "engine/values/random.h"
#include "framework/fwd.h"

#include <numeric>
#include <stdexcept>
#include <utility>
#include <vector>

namespace framework {

struct URandomExtensions {
    // Draws one number fewer than there are elements, the largest bound first.
    template <class List> static void Shuffle(RandomSource& rng, List& array) {
        for (std::size_t n = array.size(); n > 1;) {
            auto k = static_cast<std::size_t>(rng.below(static_cast<int>(n)));
            --n;
            std::swap(array[n], array[k]);
        }
    }
};

// Random choices. Single elements and weighted picks draw from the engine's global generator; a
// shuffle without a given generator makes one of its own.
struct URandom {
    template <class List> static auto getArrayRandomElement(const List& arr) {
        if (arr.empty()) {
            throw std::out_of_range("no random element of an empty list");
        }
        return arr[static_cast<std::size_t>(globalRandom().below(static_cast<int>(arr.size())))];
    }

    template <class List> static void shuffleArray(List& arr) {
        SeededRandom own;
        URandomExtensions::Shuffle(own, arr);
    }
    template <class List> static void shuffleArray(List& arr, RandomSource& rnd) {
        URandomExtensions::Shuffle(rnd, arr);
    }

    template <class T>
    static std::vector<T> getRandomElements(std::vector<T> list, int elementsCount,
                                            RandomSource& gameSeedRandom) {
        URandomExtensions::Shuffle(gameSeedRandom, list);
        if (static_cast<std::size_t>(elementsCount) < list.size()) {
            list.resize(static_cast<std::size_t>(elementsCount));
        }
        return list;
    }

    // A key picked with a probability proportional to its weight; the default value for an empty
    // map.
    template <class T> static T getProbabilityItem(const OrderedMap<T, float>& itemProbabilityMap) {
        float total = 0;
        for (const auto& [item, weight] : itemProbabilityMap) {
            total += weight;
        }
        float value = globalRandom().value();
        float target = value / (1 / total);
        float sum = 0;
        for (const auto& [item, weight] : itemProbabilityMap) {
            sum += weight;
            if (target <= sum) {
                return item;
            }
        }
        // The division can round the target past the sum of all weights.
        T last{};
        for (const auto& [item, weight] : itemProbabilityMap) {
            if (weight > 0) {
                last = item;
            }
        }
        return last;
    }
};

// Picks the elements of a list in random order, each once.
template <class T> class UniqueRandom {
public:
    explicit UniqueRandom(std::vector<T> source)
        : source_(std::move(source)), unused_(source_.size()) {
        std::iota(unused_.begin(), unused_.end(), std::size_t(0));
    }

    bool tryGetRandomElement(T& result) {
        if (unused_.empty()) {
            result = T();
            return false;
        }
        auto candidate = unused_.begin() + random_.below(static_cast<int>(unused_.size()));
        result = source_[*candidate];
        unused_.erase(candidate);
        return true;
    }

private:
    std::vector<T> source_;
    std::vector<std::size_t> unused_;
    SeededRandom random_;
};

} // namespace framework
