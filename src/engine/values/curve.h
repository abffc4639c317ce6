#pragma once

#include <vector>

namespace engine {

// A keyed curve: between two keys it is the cubic Hermite segment that leaves the first with its
// outgoing tangent and reaches the second with its incoming one; outside the keys it stays at the
// nearest key's value.
class Curve {
public:
    struct Key {
        float time = 0;
        float value = 0;
        float inTangent = 0;
        float outTangent = 0;
    };

    Curve() = default;
    explicit Curve(std::vector<Key> keys);

    float evaluate(float time) const;
    // Sets both tangents of a key to the mean slope to its neighbours.
    void smoothTangents(int index);
    const std::vector<Key>& keys() const { return keys_; }

private:
    std::vector<Key> keys_;
};

} // namespace engine
