#include "engine/drawing/joined_calls.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

int cellAt(float pixel, float size, int cells) {
    return static_cast<int>(
        std::clamp(pixel / size * static_cast<float>(cells), 0.0f, static_cast<float>(cells - 1)));
}

bool touches(const auto& taken, const auto& place) {
    for (int row = place.top; row <= place.bottom; ++row) {
        if ((taken[static_cast<std::size_t>(row)] & place.columns) != 0) {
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
    eachTriangle([&](const DrawList::Call& call, const int* corners) {
        auto at = [&](int i) {
            return list.vertices()[static_cast<std::size_t>(corners[i])].position;
        };
        Vec2 a = at(0);
        Vec2 b = at(1);
        Vec2 c = at(2);
        int left = cellAt(std::min({a.x, b.x, c.x}) - 1, size.x, Cells); // smoothed edges
        int right = cellAt(std::max({a.x, b.x, c.x}) + 1, size.x, Cells);
        Place place{cellAt(std::min({a.y, b.y, c.y}) - 1, size.y, Cells),
                    cellAt(std::max({a.y, b.y, c.y}) + 1, size.y, Cells),
                    (~std::uint64_t(0) >> (Cells - 1 - right + left)) << left};
        std::size_t owner = callFor(call, place);
        calls_[owner].indexCount += 3;
        for (int row = place.top; row <= place.bottom; ++row) {
            taken_[owner][static_cast<std::size_t>(row)] |= place.columns;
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

// The first one with that texture above everything that lies in the way: so there is most room for others.
std::size_t JoinedCalls::callFor(const DrawList::Call& call, const Place& place) {
    std::size_t end = calls_.size();
    std::size_t found = end;
    for (std::size_t i = end; i > still_; --i) {
        const DrawList::Call& known = calls_[i - 1];
        if (known.texture == call.texture && known.blend == call.blend) {
            found = i - 1;
        }
        if (touches(taken_[i - 1], place)) {
            break;
        }
    }
    if (found == end) {
        calls_.push_back({call.texture, call.blend, 0, 0});
        taken_.push_back({});
    }
    return found;
}

} // namespace engine
