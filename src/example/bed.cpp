/*
 * Grows a plant by scaling it up over four seconds, and hands out vegetables when a full-grown one
 * is pulled out, which starts the growth again.
 */
#include "example/bed.h"

#include "engine/frame/clock.h"
#include "engine/objects/field_kinds.h"
#include "example/basket.h"
#include "example/garden_scene.h"
#include "framework/tweens/tweenable.h"

namespace example {

void Bed::describe(ComponentClass& c) {
    c.required("plant", &Bed::plant_);
    c.operation("pullOut", &Bed::pullOut);
}

void Bed::onUpdate() {
    constexpr float growingSeconds = 4;
    // A frame of 0.1 seconds adds 0.025. The cap makes the end exactly 1, which pullOut compares
    // with.
    growth_ = std::min(growth_ + gameClock().frameTime() / growingSeconds, 1.0f);
    plant_->setScale({growth_, growth_});
}

void Bed::pullOut() {
    if (growth_ == 1) {
        growth_ = 0;
        // With two spades a bed gives 3.
        object().findInParents<GardenScene>()->gather(1 + Basket::count("spade"), object());
    }
}

} // namespace example
