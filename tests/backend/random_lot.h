#pragma once

#include "engine/values/random.h"

#include <cstdint>
#include <vector>

namespace backend {

// What an evening draws by lot. The same seed draws the same.
class Lot {
public:
    explicit Lot(std::uint64_t seed) : chance_(seed) {}

    int below(int end) { return chance_.below(end); }
    bool happens(int percent) { return chance_.below(100) < percent; }
    template <class T> T one(const std::vector<T>& of) {
        return of[static_cast<std::size_t>(chance_.below(static_cast<int>(of.size())))];
    }
    template <class T> T one(std::initializer_list<T> of) { return one(std::vector<T>(of)); }

private:
    engine::SeededRandom chance_;
};

} // namespace backend
