#pragma once

#include "game/scenes/tutorial/tutorial_arrow.h"
#include "game/scenes/widgets/gg_button.h"

namespace game {

// A button of the hub at which a tutorial may point, until it is pressed.
class FarmIcon : public GGButton {
public:
    static void describe(ComponentClass& c);

    void showArrow() { setArrowShown(true); }
    void hideArrow() { setArrowShown(false); }
    void onClick() override;

protected:
    void onStart() override { hideArrow(); }

private:
    void setArrowShown(bool shown);

    Ref<TutorialArrow> arrow_;
};

} // namespace game
