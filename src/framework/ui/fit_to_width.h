#pragma once

#include "engine/drawing/affine2.h"
#include "engine/objects/component.h"
#include "framework/fwd.h"

namespace framework {

// Makes what lies along the edges of a scene smaller on a screen that is too narrow for it, so that
// nothing covers its neighbour.
class FitToWidth final : public Component {
public:
    static void describe(ComponentClass& c);

    float neededWidth = 1920;
    // On a screen narrower than the first it would touch what lies in the upper corners. There it is
    // never larger than the second, with which it has room below them.
    float widthBesideCorners = 0;
    float scaleBelowCorners = 1;

    // What it does, for whoever chooses the moment himself. Answers the new scale.
    static float fit(Object& part, float neededWidth);
    void fitAgain(); // it needs another width now

private:
    void onEnable() override;
    void onStart() override { onLateUpdate(); } // before it is drawn for the first time
    void onLateUpdate() override;

    Vec2 fittedTo_; // the screen's size
};

} // namespace framework
