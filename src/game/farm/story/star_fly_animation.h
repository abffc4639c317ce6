#pragma once

#include "engine/frame/task.h"
#include "engine/objects/component.h"
#include "engine/scenes/template.h"
#include "engine/values/colour.h"
#include "engine/values/vector.h"
#include "framework/signals/signals.h"
#include "game/fwd.h"

#include <memory>

namespace game {

// Stars that fly in a curve, one after another, each with a sparkling trail.
class StarFlyAnimation final : public Component {
public:
    static void describe(ComponentClass& c);

    struct Trail {
        float pieceSize; // in heights of the star where it begins
        int pieces;
        float pause; // between two: it runs ahead of its star
        Colour colour{};
    };
    struct Params {
        // In the zone. The curve passes `maxPos` halfway.
        Vec2 startPos;
        Vec2 maxPos;
        Vec2 endPos;
        int startSize = 100;
        int endSize = 100;
        int depth = 1000;
        float duration = 1;
        Trail trail;
        int starsCount = 1;
    };
    void fly(const Params& params);

    SignalInt signalOnStarStartFlying; // its number, from 0
    // Each star that lands: 0, and 100 for the last one.
    SignalInt signalOnPartOfStarsFinishedFlying;

private:
    Task<> launch(Params params);
    void launchStar(const Params& params, int index);
    Task<> layTrail(Params params);

    Ref<Panel> animationZone_;
    Template prefabTableSprite_;
    std::shared_ptr<const Sprite> starSprite_;
    std::shared_ptr<const Sprite> trailSprite_;
};

} // namespace game
