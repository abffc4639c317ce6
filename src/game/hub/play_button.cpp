#include "game/hub/play_button.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "framework/texts/translation.h"
#include "game/hub/tutorial_manager.h"
#include "game/nest/grow_up_event_manager.h"
#include "game/player/api.h"
#include "game/player/level_manager.h"

namespace game {

void PlayButton::describe(ComponentClass& c) {
    FarmIcon::describe(c);
    c.required("labelLevelNumber", &PlayButton::labelLevelNumber_);
    c.optional("growUpEventIcon", &PlayButton::growUpEventIcon_);
}

void PlayButton::onStart() {
    FarmIcon::onStart();
    showGrowUpEventIcon(GrowUpEventManager::Instance().isGrowUpEventNow());
    if (TutorialManager::isTimeToShowPlayArrow()) {
        showArrow();
    }
}

void PlayButton::onEnable() {
    Api::Instance().signalPlayerUpdated.AddListener(bind(this, &PlayButton::showLevel));
    showLevel(Api::Instance().currentPlayer());
}

void PlayButton::onDisable() {
    Api::Instance().signalPlayerUpdated.RemoveListener(bind(this, &PlayButton::showLevel));
}

void PlayButton::showLevel(const Player&) {
    id_ = LevelManager::Instance().playerNextLevel();
    labelLevelNumber_->setText(Translation::_("Level {count}", {{"count", std::to_string(id_)}}));
}

void PlayButton::onClick() {
    signalOnLevelClick.Invoke(id_);
    FarmIcon::onClick();
}

void PlayButton::showGrowUpEventIcon(bool shown) {
    if (growUpEventIcon_) {
        growUpEventIcon_->setActive(shown);
    }
}

} // namespace game
