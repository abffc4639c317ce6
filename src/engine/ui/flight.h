#pragma once

#include "engine/objects/object.h"
#include "engine/values/vector.h"

namespace engine {

// What a press at some place is meant for.
struct Aim {
    Ref<Object> object;
    Vec2 pixel;         // where that is now
    bool clicks = true; // or it was meant for what isn't there yet
};

// Something flies to its place, with buttons on it: a pop-up. A player presses a button where he sees it.
// But he needs a moment to do so, in which it has flown on; and who has seen it often presses where it will
// be. So each button answers at both places, at the second as soon as it has been there: what flies in
// mostly swings beyond its place and back.
//
// Where one button passes over the place of another, the one is meant whose middle is nearer: everybody aims
// at the middle, of what he sees or of what he knows by heart.
class Flight {
public:
    // From where it is now. The place is in its parent's space.
    Flight(const Object& flying, Vec3 place);

    Aim aimAt(Vec2 pixel) const;

private:
    Vec2 pixelsTo(Vec3 place) const;

    Ref<const Object> flying_;
    Vec3 start_;
    Vec3 place_;
};

} // namespace engine
