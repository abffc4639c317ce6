// How the groups of a drawn map change before the player's eyes.
#include "engine/objects/object.h"
#include "framework/tweens/tween_manager.h"
#include "game/farm/map/building_timer.h"
#include "game/farm/map/iso_transform.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/story/task_book.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/world/isometric.h"
#include "game/farm/world/ser_group.h"
#include "game/farm/world/ser_world.h"

namespace game {

void SerGroup::transitToState(const std::string& state, bool animated, AnimationType type,
                              bool redraw) {
    if (currentState != state) {
        currentState = state;
        performTransition(state, animated, type, redraw);
    }
}

void SerGroup::performTransition(const std::string& state, bool animated, AnimationType type,
                                 bool redraw) {
    if (isConditionalGroup) {
        if (isVisibleIn(state)) {
            world().worldRenderer->drawGroup(*this, animated, type, redraw);
        } else {
            hideGroup(animated);
        }
    }
    for (SerObject* object : stateObjects) {
        object->transitToState(state, animated, type);
    }
    for (SerGroup* group : stateGroups) {
        group->performTransition(state, animated, type, redraw);
    }
}

void SerGroup::hideGroup(bool animated) {
    if (!groupTransform) {
        return;
    }
    int hiding = ++hidings_;
    if (!animated) {
        finishHiding();
        return;
    }
    stopAnimations(false);
    hideAnimation();
    world().worldRenderer->tween->delayTime(SerObject::HideSeconds,
                                            [this, hiding, shown = groupTransform] {
                                                if (shown && hiding == hidings_) {
                                                    finishHiding();
                                                }
                                            });
}

// What shows the group again finds its objects whole.
void SerGroup::finishHiding() {
    stopAnimations(true);
    groupTransform->setActive(false);
}

void SerGroup::ensureVisible(bool animated, bool redraw, AnimationType type) {
    if (!groupTransform) {
        return;
    }
    ++hidings_;
    groupTransform->setActive(true);
    stopAnimations(!animated);
    if (animated) {
        showAnimation(redraw, type);
    }
}

void SerGroup::stopAnimations(bool makeNormal) {
    for (const auto& group : childGroups) {
        group->stopAnimations(makeNormal);
    }
    for (const auto& object : childObjects) {
        object->stopAnimations(makeNormal);
    }
}

void SerGroup::hideAnimation() {
    for (const auto& group : childGroups) {
        group->hideAnimation();
    }
    for (const auto& object : childObjects) {
        object->hideAnimation();
    }
}

void SerGroup::showAnimation(bool redraw, AnimationType type) {
    for (const auto& group : childGroups) {
        group->showAnimation(redraw, type);
    }
    for (const auto& object : childObjects) {
        object->showAnimation(redraw, type);
    }
}

void SerGroup::setDayId(int day) {
    if (blackUntilDay != 0) {
        setGroupBlack(day < blackUntilDay);
    }
    if (showOnDay != 0) {
        for (const auto& object : childObjects) {
            object->setMissing(day < showOnDay);
        }
    }
    if (hideOnDay != 0) {
        if (day < hideOnDay) {
            world().worldRenderer->drawGroup(*this, false, AnimationType::Simplified, true);
        } else {
            hideGroup(false);
        }
    }
    for (const auto& group : childGroups) {
        group->setDayId(day);
    }
}

void SerGroup::setGroupBlack(bool black) {
    if (isBlack == black) {
        return;
    }
    isBlack = black;
    for (const auto& group : childGroups) {
        group->setGroupBlack(black);
    }
    for (const auto& object : childObjects) {
        object->setBlack(black);
    }
}

void SerGroup::showTimer(const TimerInfo& info) {
    WorldRenderer& renderer = *world().worldRenderer;
    if (BuildingTimer* timer =
            renderer.worldState().isWorldUIAllowed() ? getTimer(*info.task) : nullptr) {
        timer->init(info);
    }
}

void SerGroup::hideTimer() {
    if (timer_) {
        timer_->hideTimer();
        timer_ = nullptr;
    }
}

BuildingTimer* SerGroup::getTimer(const SerTask& task) {
    if (timer_) {
        return timer_.get();
    }
    WorldRenderer& renderer = *world().worldRenderer;
    const SerTaskAction* action = task.findAction(TaskActionType::ChangeStateWithTimer);
    SerObject* anchor = action ? renderer.getIsoById(action->isoId()) : nullptr;
    if (!anchor) {
        anchor = getFirstObject(true);
    }
    if (!anchor) {
        anchor = getFirstObject(false);
    }
    if (anchor) {
        timer_ = &renderer.timerPrefab.create<BuildingTimer>(renderer.worldUIRoot.get());
        constexpr float highest = 1; // above a house at the end of the land lie the counters
        timer_->object().setWorldPosition(anchor->placeAbove(highest));
    }
    return timer_.get();
}

} // namespace game
