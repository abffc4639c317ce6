#include "engine/drawing/joined_calls.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

namespace engine {

namespace {

int cellAt(float pixel, float size, int cells) {
    return static_cast<int>(
        std::clamp(pixel / size * static_cast<float>(cells), 0.0f, static_cast<float>(cells - 1)));
}

bool touches(const auto& taken, const auto& place) {
    for (int row = place.top; row <= place.bottom; ++row) {
        auto at = static_cast<std::size_t>(row);
        if ((taken[at] & place.cells[at]) != 0) {
            return true;
        }
    }
    return false;
}

} // namespace

void JoinedCalls::join(const DrawList& list, Vec2 size) {
    still_ = list.still().endCall;
    auto moving = list.calls().begin() + static_cast<std::ptrdiff_t>(still_);
    calls_.assign(list.calls().begin(), moving);
    taken_.assign(still_, {});
    indices_.assign(list.indices().begin(), moving == list.calls().end()
                                                ? list.indices().end()
                                                : list.indices().begin() + moving->firstIndex);
    auto eachTriangle = [&](auto use) {
        for (std::size_t i = still_; i < list.calls().size(); ++i) {
            const DrawList::Call& call = list.calls()[i];
            const int* indices = list.indices().data() + call.firstIndex;
            for (int t = 0; t + 2 < call.indexCount; t += 3) {
                use(call, indices + t);
            }
        }
    };
    owner_.clear();
    Place place;
    eachTriangle([&](const DrawList::Call& call, const int* corners) {
        auto corner = [&](int i) {
            return list.vertices()[static_cast<std::size_t>(corners[i])].position;
        };
        find(place, {corner(0), corner(1), corner(2)}, size);
        std::size_t owner = callFor(call, place);
        calls_[owner].indexCount += 3;
        for (int row = place.top; row <= place.bottom; ++row) {
            auto at = static_cast<std::size_t>(row);
            taken_[owner][at] |= place.cells[at];
        }
        owner_.push_back(owner);
    });
    auto next = static_cast<int>(indices_.size());
    for (std::size_t i = still_; i < calls_.size(); ++i) {
        calls_[i].firstIndex = next;
        next += std::exchange(calls_[i].indexCount, 0);
    }
    indices_.resize(static_cast<std::size_t>(next));
    auto owner = owner_.begin();
    eachTriangle([&](const DrawList::Call&, const int* corners) {
        DrawList::Call& call = calls_[*owner++];
        std::copy_n(corners, 3, indices_.begin() + call.firstIndex + call.indexCount);
        call.indexCount += 3;
    });
}

void JoinedCalls::find(Place& place, const std::array<Vec2, 3>& corners, Vec2 size) {
    constexpr float smoothed = 1; // what an edge reaches beyond its place
    auto [lowest, highest] = std::minmax({corners[0].y, corners[1].y, corners[2].y});
    place.top = cellAt(lowest - smoothed, size.y, Cells);
    place.bottom = cellAt(highest + smoothed, size.y, Cells);
    float height = size.y / Cells;
    for (int row = place.top; row <= place.bottom; ++row) {
        float from = static_cast<float>(row) * height - smoothed;
        float to = from + height + 2 * smoothed;
        float left = std::numeric_limits<float>::max();
        float right = std::numeric_limits<float>::lowest();
        for (std::size_t i = 0; i < 3; ++i) {
            Vec2 a = corners[i];
            Vec2 b = corners[(i + 1) % 3];
            if (std::max(a.y, b.y) < from || std::min(a.y, b.y) > to) {
                continue;
            }
            for (float end : {a.y, b.y}) {
                float y = std::clamp(end, from, to);
                float x = a.y == b.y ? a.x : std::lerp(a.x, b.x, (y - a.y) / (b.y - a.y));
                left = std::min(left, x);
                right = std::max(right, x);
            }
        }
        int first = cellAt(left - smoothed, size.x, Cells);
        int last = cellAt(right + smoothed, size.x, Cells);
        place.cells[static_cast<std::size_t>(row)] =
            left > right ? 0 : (~std::uint64_t(0) >> (Cells - 1 - last + first)) << first;
    }
}

// The first one with that texture above everything that lies in the way: so there is most room for others.
std::size_t JoinedCalls::callFor(const DrawList::Call& call, const Place& place) {
    std::size_t end = calls_.size();
    std::size_t found = end;
    for (std::size_t i = end; i > still_; --i) {
        const DrawList::Call& known = calls_[i - 1];
        if (known.texture == call.texture) {
            found = i - 1;
        }
        if (touches(taken_[i - 1], place)) {
            break;
        }
    }
    if (found == end) {
        calls_.push_back({call.texture, 0, 0});
        taken_.push_back({});
    }
    return found;
}

} // namespace engine
