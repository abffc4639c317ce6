#pragma once

#include "engine/frame/task.h"
#include "game/farm/fwd.h"
#include "game/scenes/fwd.h"
#include "game/scenes/pop_up.h"

namespace game {

// The sun rises on a new day of the farm, and tells what it is about.
class NewDayPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);
    static Task<bool> show(GameScene& parent, const SerTaskDay& day); // until it has gone

private:
    void init(const SerTaskDay& day);
    void onStart() override;

    Ref<UTweenManager> tween_;
    Ref<Object> morning_;
    Ref<UTweenable> sun_;
    Ref<SpriteWidget> dayIcon_;
    Ref<UTweenable> titleItem_;
    Ref<Label> dayTitle_;
};

} // namespace game
