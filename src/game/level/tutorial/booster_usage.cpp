#include "game/level/tutorial/booster_usage.h"

#include "engine/scenes/template.h"
#include "engine/ui/button.h"
#include "engine/ui/panel.h"
#include "engine/values/log.h"
#include "game/board_view/basic_animation.h"
#include "game/boosters/booster_button.h"
#include "game/level/booster_panel.h"
#include "game/level/booster_pulse.h"
#include "game/level/level_scene.h"
#include "game/level/tutorial/table_cover.h"
#include "game/scenes/tutorial/tutorial.h"
#include "game/scenes/tutorial/tutorial_content.h"
#include "game/shops/product_id_inner.h"
#include "match3/board/core/shuffle_match3_core.h"

#include <utility>

namespace game {

TableTutorial_BoosterUsage& TableTutorial_BoosterUsage::showUsageTutorial(LevelScene& scene,
                                                                          Booster booster) {
    Tutorial& overlay = Tutorial::create(scene, Template::named("TutorialBooster"));
    overlay.setTutorialText(ProductId_Inner::getBoosterInfo(booster).usageDescription);
    Object& girl = overlay.content->girlPrefab.parent->object();
    girl.setLocalPosition({placeBesideBoard(scene), 0}); // since every cell may matter
    girl.setLocalScale({scene.scale(), scene.scale(), 1});

    auto& shown = overlay.object().add<TableTutorial_BoosterUsage>();
    shown.scene_ = &scene;
    auto* panel = scene.object().findInChildren<BoosterPanel>();
    const Widget* tool = nullptr;
    if (BoosterButton* button = panel->getBoosterButton(booster)) {
        // Above the dark: the window there is square, and would cut its number.
        shown.lifted_ = &button->object().add<Panel>();
        shown.lifted_->setDepth(overlay.content->object().find<Panel>()->depth());
        tool = button->object().findChild("booster/icon")->find<Widget>();
    } else {
        logError("Booster is null");
    }
    PointList cells = scene.game()->boosters.getPointsEligibleForBooster();
    prepareTutorialOverlayForBoosterUsage(overlay, scene, {cells.begin(), cells.end()}, tool);
    overlay.object().findInChildren<ClickArea>()->clicked.AddListener(
        bind(&shown, &TableTutorial_BoosterUsage::takeBack));
    scene.signalFitted.AddListener(bind(&shown, &TableTutorial_BoosterUsage::takeBack));

    scene.blockUI();
    panel->showBright(booster);
    return shown;
}

void TableTutorial_BoosterUsage::onDestroy() {
    if (lifted_) {
        lifted_->object().remove(*lifted_);
    }
}

void TableTutorial_BoosterUsage::takeBack() {
    std::shared_ptr<ShuffleMatch3Core> game = scene_->game();
    if (game && !ended_) {
        game->boosters.markActiveBoosterAsUsed();
        game->input.enableSwipe();
        scene_->object().findInChildren<BoosterPulse>()->resume();
    }
    hide();
}

void TableTutorial_BoosterUsage::hide() {
    if (std::exchange(ended_, true)) {
        return;
    }
    scene_->unblockUI();
    object().find<Tutorial>()->hide();
}

} // namespace game
