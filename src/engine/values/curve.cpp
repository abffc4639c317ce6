/*
 * Keeps keys sorted by time from construction on, so that evaluate finds its segment by binary
 * search and smoothTangents can take the keys beside an index as neighbours in time.
 */
#include "engine/values/curve.h"

#include <algorithm>

namespace engine {

Curve::Curve(std::vector<Key> keys) : keys_(std::move(keys)) {
    std::stable_sort(keys_.begin(), keys_.end(),
                     [](const Key& a, const Key& b) { return a.time < b.time; });
}

float Curve::evaluate(float time) const {
    if (keys_.empty()) {
        return 0;
    }
    // The first key later than `time`: between two keys a.time <= time < b.time holds, so span is
    // above 0 even where keys share a time.
    auto next = std::upper_bound(keys_.begin(), keys_.end(), time,
                                 [](float t, const Key& key) { return t < key.time; });
    if (next == keys_.begin()) {
        return next->value;
    }
    const Key& a = *(next - 1);
    if (next == keys_.end()) {
        return a.value;
    }
    const Key& b = *next;
    float span = b.time - a.time;
    float t = (time - a.time) / span;
    float t2 = t * t;
    float t3 = t2 * t;
    // Tangents are slopes per unit of time; span scales them to t, which runs from 0 to 1.
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * span * a.outTangent +
           (-2 * t3 + 3 * t2) * b.value + (t3 - t2) * span * b.inTangent;
}

// A negative index turns into a huge one, for which at() throws std::out_of_range. Slopes of 2 and
// 4 give 3; an end key takes its only slope.
void Curve::smoothTangents(int index) {
    auto slope = [](const Key& a, const Key& b) {
        return a.time == b.time ? 0 : (b.value - a.value) / (b.time - a.time);
    };
    auto at = static_cast<std::size_t>(index);
    Key& key = keys_.at(at);
    float sum = 0;
    int neighbours = 0;
    if (at > 0) {
        sum += slope(keys_[at - 1], key);
        ++neighbours;
    }
    if (at + 1 < keys_.size()) {
        sum += slope(key, keys_[at + 1]);
        ++neighbours;
    }
    key.inTangent = key.outTangent = neighbours ? sum / static_cast<float>(neighbours) : 0;
}

} // namespace engine
