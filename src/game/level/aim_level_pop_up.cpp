#include "game/level/aim_level_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "framework/texts/translation.h"
#include "match3/board/level/level_info.h"

namespace game {

namespace {

const char* textFor(AimLevelPopUp::Mode mode, bool isBoss) {
    switch (mode) {
    case AimLevelPopUp::Mode::OpenLevel:
        return isBoss ? "You should drive the fox out from the farm!"
                      : "You should feed all the animals!";
    case AimLevelPopUp::Mode::WinLevel:
        return isBoss ? "The fox has run away!" : "You have completed all orders!";
    case AimLevelPopUp::Mode::Quit:
        return "You pressed the quit button";
    }
    return "";
}

} // namespace

void AimLevelPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("description", &AimLevelPopUp::description_);
}

bool AimLevelPopUp::createPopUp(GameScene& parent, const Params& params, CallbackVoid onClose) {
    return openPopUp<AimLevelPopUp>(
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
    closeSoon();
}

Task<> AimLevelPopUp::closeSoon() {
    co_await seconds(2.2);
    hideInitiated();
}

} // namespace game
