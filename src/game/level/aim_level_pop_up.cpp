#include "game/level/aim_level_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/texts/translation.h"
#include "framework/tweens/tween_manager.h"
#include "game/assets/global_icon_storage.h"
#include "game/level/score_aims.h"
#include "match3/board/level/level_info.h"

#include <algorithm>

namespace game {

namespace {

const char* textFor(AimLevelPopUp::Mode mode, bool isBoss) {
    switch (mode) {
    case AimLevelPopUp::Mode::OpenLevel:
        return isBoss ? "You should drive the fox out from the farm!"
                      : "You should feed all the animals!";
    case AimLevelPopUp::Mode::WinLevel:
        return isBoss ? "The fox has run away!" : "You have completed all orders!";
    }
    return "";
}

} // namespace

void AimLevelPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("description", &AimLevelPopUp::description_);
    c.required("aims", &AimLevelPopUp::aims_);
}

void AimLevelPopUp::createPopUp(GameScene& parent, const Params& params, CallbackVoid onClose) {
    openPopUp<AimLevelPopUp>(
        parent, "AimLevelPopUp",
        [=](AimLevelPopUp& popUp) {
            popUp.signalOnClose.AddListener(onClose);
            popUp.init(params);
        },
        onClose);
}

void AimLevelPopUp::init(const Params& params) {
    std::shared_ptr<LevelInfo> level = params.level->levelInfo();
    bool isBoss = level && level->tasks && level->tasks->multitask;
    description_->setText(Translation::_(textFor(params.status, isBoss)));
    shownAims_ = params.aims;
    std::size_t count = std::min(params.icons.size(), aims_.size());
    for (std::size_t i = 0; i < aims_.size(); ++i) {
        Object& aim = aims_[i]->object();
        aim.setActive(i < count);
        if (i < count) {
            constexpr float distance = 190;
            float fromMiddle = static_cast<float>(i) - static_cast<float>(count - 1) / 2;
            aim.setLocalPosition({fromMiddle * distance, aim.localPosition().y});
            aims_[i]->setSprite(GlobalIconStorage::Instance().aimIcons.getIcon(params.icons[i]));
        }
    }
    closeSoon();
}

Task<> AimLevelPopUp::closeSoon() {
    co_await seconds(1.5);
    flyAims();
    co_await seconds(0.7);
    hideInitiated();
}

void AimLevelPopUp::flyAims() {
    UTweenManager& tween = object().findOrAdd<UTweenManager>();
    for (std::size_t i = 0; shownAims_ && i < aims_.size() && aims_[i]->object().isActive(); ++i) {
        Object& aim = aims_[i]->object();
        Ref<UTweenable> node = &aim.findOrAdd<UTweenable>();
        Vec2 target =
            aim.parent()->pointToLocal(shownAims_->getAimPosition(static_cast<int>(i))).xy();
        tween.runAction(node, Ease(Easing::EaseIn(), MoveTo(0.6f, target)));
        tween.runAction(node, ScaleTo(0.15f, 1.2f)->then(ScaleTo(0.45f, 0.7f)));
        tween.runAction(node, DelayTime(0.55f)->then(FadeToWidget(0.1f, 0)));
    }
}

} // namespace game
