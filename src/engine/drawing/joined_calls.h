#pragma once

#include "engine/drawing/draw_list.h"

#include <array>
#include <cstdint>
#include <vector>

namespace engine {

// Shows the same with fewer calls, for whoever pays for each of them: triangles that don't touch may change
// places, so those of one texture come together. Whether they touch is reckoned on a grid over the picture.
//
// The still part stays as it is. It lies below everything.
class JoinedCalls {
public:
    void join(const DrawList& list, Vec2 size);

    const std::vector<int>& indices() const { return indices_; }
    const std::vector<DrawList::Call>& calls() const { return calls_; }

private:
    static constexpr int Cells = 64;                // in each row and column
    using Taken = std::array<std::uint64_t, Cells>; // a bit for each column
    // The rows in which a triangle lies, and its cells there.
    struct Place {
        int top;
        int bottom;
        Taken cells;
    };

    static void find(Place& place, const std::array<Vec2, 3>& corners, Vec2 size);
    std::size_t callFor(const DrawList::Call& call, const Place& place);

    std::vector<DrawList::Call> calls_;
    std::size_t still_ = 0;          // the first calls
    std::vector<Taken> taken_;       // by each call
    std::vector<std::size_t> owner_; // the call of each triangle
    std::vector<int> indices_;
};

} // namespace engine
