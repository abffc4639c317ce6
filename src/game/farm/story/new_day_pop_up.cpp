#include "game/farm/story/new_day_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite_widget.h"
#include "framework/texts/translation.h"
#include "framework/tweens/tween_manager.h"
#include "game/farm/map/map_config.h"
#include "game/farm/story/task_book.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/widgets/fitting_scale.h"

#include <fmt/format.h>

namespace game {

void NewDayPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("tween", &NewDayPopUp::tween_);
    c.required("morning", &NewDayPopUp::morning_);
    c.required("sun", &NewDayPopUp::sun_);
    c.required("dayIcon", &NewDayPopUp::dayIcon_);
    c.required("titleItem", &NewDayPopUp::titleItem_);
    c.required("dayTitle", &NewDayPopUp::dayTitle_);
}

Task<bool> NewDayPopUp::show(GameScene& parent, const SerTaskDay& day) {
    TaskSource<bool> answer;
    openPopUp<NewDayPopUp>(
        parent, "NewDayPopUp",
        [answer, &day](NewDayPopUp& popUp) {
            popUp.init(day);
            popUp.signalOnHide.AddOnce([answer] { answer.complete(true); });
        },
        [answer] { answer.complete(false); });
    return answer.task();
}

void NewDayPopUp::init(const SerTaskDay& day) {
    dayIcon_->setSprite(MapConfig::taskSprite(day.dayIcon));
    std::string number = Translation::_("Day {count}", {{"count", std::to_string(day.dayId)}});
    dayTitle_->setText(fmt::format("{} · {}", number, Translation::_(day.name)));
}

void NewDayPopUp::onStart() {
    constexpr float ribbonWithFlowers = 1240;
    constexpr float belowTheRibbon = -420;
    float scale = fittingScale(*object().find<UiRoot>(), ribbonWithFlowers);
    morning_->setLocalScale({scale, scale, 1});
    Vec2 risen = sun_->getPosition();
    sun_->setPosition(risen + Vec2{0, belowTheRibbon});
    sun_->setAlphaWidget(0);
    tween_->runAction(sun_, FadeToWidget(0.5f, 1));
    tween_->runAction(sun_, Ease(Easing::EaseOutBack(), MoveTo(1.2f, risen)));
    titleItem_->setScale({0, 0});
    tween_->runAction(titleItem_,
                      DelayTime(0.1f)->then(Ease(Easing::EaseOutBack(), ScaleTo(1.4f, 1))));
    hideOnBlackOverlayClick = false; // whoever still taps for his gift shall read the name
    tween_->delayTime(1.4f, [this] { hideOnBlackOverlayClick = true; });
    tween_->delayTime(2.5f, [this] {
        if (!hideStarted()) {
            hideInitiated();
        }
    });
}

} // namespace game
