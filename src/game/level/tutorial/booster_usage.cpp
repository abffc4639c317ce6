#include "game/level/tutorial/booster_usage.h"

#include "engine/scenes/template.h"
#include "engine/ui/button.h"
#include "engine/values/log.h"
#include "game/board_view/basic_animation.h"
#include "game/boosters/booster_button.h"
#include "game/level/booster_panel.h"
#include "game/level/booster_pulse.h"
#include "game/level/level_scene.h"
#include "game/level/score_panel.h"
#include "game/level/tutorial/table_cover.h"
#include "game/scenes/tutorial/circle_overlay.h"
#include "game/scenes/tutorial/tutorial.h"
#include "game/scenes/tutorial/tutorial_content.h"
#include "game/shops/product_id_inner.h"
#include "match3/board/core/shuffle_match3_core.h"

#include <utility>

namespace game {

BoosterUsageTutorial& BoosterUsageTutorial::show(LevelScene& scene, Booster booster) {
    Tutorial& overlay = Tutorial::create(scene, Template::named("TutorialBooster"));
    overlay.setTutorialText(ProductId_Inner::getBoosterInfo(booster).usageDescription);
    // Beside the board, since every cell may matter.
    Vec2 place = getCenterPosition(scene, scene.object().findInChildren<ScorePanel>()->object());
    Object& girl = overlay.content->girlPrefab.parent->object();
    girl.setLocalPosition({place, 0});
    girl.setLocalScale({scene.scale(), scene.scale(), 1});

    auto& shown = overlay.object().add<BoosterUsageTutorial>();
    shown.scene_ = &scene;
    auto* panel = scene.object().findInChildren<BoosterPanel>();
    BoosterButton* button = panel->getBoosterButton(booster);
    if (!button) {
        logError("Booster is null");
    }
    PointList cells = scene.game()->boosters.getPointsEligibleForBooster();
    coverTableForBooster(overlay, scene, {cells.begin(), cells.end()},
                         button ? button->object().find<Widget>() : nullptr);
    overlay.object().findInChildren<ClickArea>()->clicked.AddListener(
        bind(&shown, &BoosterUsageTutorial::takeBack));
    scene.signalFitted.AddListener(bind(&shown, &BoosterUsageTutorial::takeBack));

    scene.blockUI();
    if (button) {
        shown.button_ = button->object().find<Button>();
        shown.usualShade_ = std::exchange(shown.button_->disabled.shade, Colour());
        shown.button_->updateLook();
    }
    return shown;
}

void BoosterUsageTutorial::takeBack() {
    std::shared_ptr<ShuffleMatch3Core> game = scene_->game();
    if (game && !ended_) {
        game->boosters.markActiveBoosterAsUsed();
        game->input.enableSwipe();
        scene_->object().findInChildren<BoosterPulse>()->resume();
    }
    hide();
}

void BoosterUsageTutorial::hide() {
    if (std::exchange(ended_, true)) {
        return;
    }
    if (button_) {
        button_->disabled.shade = usualShade_;
        button_->updateLook();
    }
    scene_->unblockUI();
    object().find<Tutorial>()->hide();
}

} // namespace game
