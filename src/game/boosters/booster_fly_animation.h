#pragma once

#include "engine/objects/component.h"
#include "engine/scenes/template.h"
#include "framework/signals/callbacks.h"
#include "game/fwd.h"

#include <memory>

namespace game {

// A booster that flies from where it was won to its button.
class BoosterFlyAnimation final : public Component {
public:
    static void describe(ComponentClass& c);

    struct Params {
        std::shared_ptr<const Sprite> sprite;
        Ref<Object> flyTo;
        Ref<Object> flyFrom;
        int startSize = 0;
        float scale = 1; // at its end
        CallbackVoid onAnimationEnd;
    };
    void startFly(Params params);

private:
    Ref<Object> animationZone_;
    Template prefabTableSprite_;
};

} // namespace game
