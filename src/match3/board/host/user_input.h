#pragma once

#include "engine/objects/component.h"
#include "match3/fwd.h"

namespace match3 {

// The touch adapter, as the rules see it.
class UserInput : public Component {
public:
    virtual void startTrackingTouch() {}
    virtual void stopTrackingTouch() {}
};

class ShuffleMatch3Input : public UserInput {
public:
    virtual void setGameManager(ShuffleMatch3Core*) {}
    virtual void disableSwipe() {} // taps still count
    virtual void enableSwipe() {}
    virtual void init(AnimationInterface*) {}
};

class EmptyInput : public ShuffleMatch3Input {};

} // namespace match3
