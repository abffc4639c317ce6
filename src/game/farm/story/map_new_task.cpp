#include "game/farm/story/map_new_task.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/sprite_widget.h"
#include "framework/texts/translation.h"
#include "game/farm/map/map_config.h"
#include "game/farm/story/task_book.h"
#include "game/scenes/widgets/candy_label.h"

namespace game {

namespace {
constexpr float fadeSeconds = 0.3f;
}

void MapNewTask::describe(ComponentClass& c) {
    c.required("tween", &MapNewTask::tween_);
    c.required("node", &MapNewTask::node_);
    c.required("taskIcon", &MapNewTask::taskIcon_);
    c.required("taskTitle", &MapNewTask::taskTitle_);
}

void MapNewTask::setTaskInfo(const SerTask& task) {
    setTaskIcon(MapConfig::taskSprite(task.icon));
    setTaskTitle(Translation::_(task.title));
}

void MapNewTask::setTaskIcon(const std::shared_ptr<const Sprite>& icon) {
    taskIcon_->setSprite(icon);
}

void MapNewTask::setTaskTitle(const std::string& title) { taskTitle_->setText(title); }

void MapNewTask::show() {
    tween_->stopAllActions(node_);
    node_->setAlphaWidget(0);
    tween_->runAction(node_, FadeToWidget(fadeSeconds, 1));
}

void MapNewTask::hide() {
    tween_->stopAllActions(node_);
    tween_->runAction(node_,
                      FadeToWidget(fadeSeconds, 0)->then(CallFunc([this] { object().destroy(); })));
}

} // namespace game
