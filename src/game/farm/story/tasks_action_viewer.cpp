#include "game/farm/story/tasks_action_viewer.h"

#include "engine/drawing/screen.h"
#include "engine/frame/clock.h"
#include "engine/objects/field_kinds.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/device/sound_manager.h"
#include "framework/time/each_second.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/map/night.h"
#include "game/farm/map/restoring.h"
#include "game/farm/map/see_through.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/people/hero_3d.h"
#include "game/farm/people/world_heros_controller.h"
#include "game/farm/story/chest_coins_pop_up.h"
#include "game/farm/story/choose_decor_pop_up.h"
#include "game/farm/story/floating_dialog_viewer.h"
#include "game/farm/story/main_dialog_viewer.h"
#include "game/farm/story/prize_for_task_action.h"
#include "game/farm/story/some_time_later_viewer.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/world/isometric.h"
#include "game/farm/world/world_holder.h"
#include "game/player/api.h"
#include "game/player/api_pending_actions.h"
#include "game/pushes/push_notifications_manager.h"
#include "game/scenes/game_scene.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace game {

namespace {

ProcessValue<Ref<TasksActionViewer>> current;

// Makes him, if he isn't on the farm yet, and shows him.
Hero3D* findHero(WorldRenderer& map, const std::string& id) {
    Hero3D* hero = map.heroesController().getHero(id);
    if (hero) {
        hero->cancelTemporaryHidden();
    } else {
        logWarning(fmt::format("Hero not found {}", id));
    }
    return hero;
}

// On their own the farm's people stroll. In a scene others wait for them.
void hurry(WalkController& legs) {
    constexpr float pace = 1.8f; // units a second
    legs.haste = std::max(pace / legs.getWalkingSpeed(), 1.0f);
}

// The story can't go on without, so it asks again when another pop-up was in the way.
Task<> chooseDecor(GameScene& scene, ChooseDecorPopUp::Params params, CallbackVoid done) {
    Ref<IsoInput> camera = IsoInput::currentInput();
    camera->setLifted(true); // above the strip
    SeeThrough view(*params.group);
    bool isDecided = false;
    while (!isDecided) {
        Task<bool> choosing = ChooseDecorPopUp::createPopUp(scene, params);
        isDecided = co_await choosing;
    }
    if (camera) {
        camera->setLifted(false);
    }
    done();
}

} // namespace

void TasksActionViewer::describe(ComponentClass& c) {
    c.required("floatingDialogViewer", &TasksActionViewer::floatingDialogViewer);
    c.required("mainDialogViewer", &TasksActionViewer::mainDialogViewer);
    c.required("someTimeLaterViewer", &TasksActionViewer::someTimeLaterViewer);
    c.required("uipanel", &TasksActionViewer::uipanel);
    c.optional("soundChangeState", &TasksActionViewer::soundChangeState);
    c.optional("sendToServer", &TasksActionViewer::sendToServer);
    c.operation("onTap", &TasksActionViewer::onTap);
}

TasksActionViewer* TasksActionViewer::Instance() { return current->get(); }

void TasksActionViewer::onEnable() {
    *current = this;
    worldRenderer = Object::findAnywhere<WorldRenderer>(Search::All);
    mainDialogViewer->worldRenderer = worldRenderer;
}

void TasksActionViewer::onUpdate() { screen().isWatched |= isPlaying(); }

void TasksActionViewer::onDisable() {
    if (*current == this) {
        *current = nullptr;
    }
}

bool TasksActionViewer::start(const SerTask& task, std::size_t firstAction,
                              CallbackSuccess& callback) {
    if (isPlaying()) {
        callback(false);
        return false;
    }
    task_ = &task;
    next_ = firstAction;
    callback_ = std::move(callback);
    ++scene_;
    uipanel->setActive(true);
    signalOnTaskStarted.Invoke();
    worldRenderer->heroesController().pauseHeroesAnimations();
    worldRenderer->heroesController().hideAllHeroes();
    floatingDialogViewer->stopDialogs();
    walkers_.clear();
    arrived_ = {};
    camera_.begin(*worldRenderer, task);
    return true;
}

void TasksActionViewer::showTaskActions(const SerTask& task, CallbackSuccess callback) {
    if (start(task, 0, callback)) {
        playNext();
    }
}

void TasksActionViewer::continueTaskActionAfterTimer(const SerTask& task,
                                                     CallbackSuccess callback) {
    const SerTaskAction* timer = task.findAction(TaskActionType::ChangeStateWithTimer);
    std::size_t first =
        timer ? static_cast<std::size_t>(timer - task.actions.data()) + 1 : task.actions.size();
    if (!start(task, first, callback)) {
        return;
    }
    PushNotificationsManager::cancelConstructionPushNotification(task.taskId);
    SerGroup* group = worldRenderer->getStateGroup(task.groupId);
    if (group) {
        group->hideTimer();
    }
    centerCameraOnGroup(group, [this] { playNext(); });
}

void TasksActionViewer::showChangeVariationForTask(const SerTask& task, CallbackSuccess callback) {
    const SerTaskAction* choice = task.getVariationTask();
    if (!choice) {
        callback(false);
        return;
    }
    if (!start(task, task.actions.size(), callback)) {
        return;
    }
    isChoosingAnew_ = true;
    play(*choice, whilePlaying([this] { playNext(); }));
}

CallbackVoid TasksActionViewer::whilePlaying(CallbackVoid step) {
    return [step, scene = scene_, self = Ref<TasksActionViewer>(this)] {
        if (self && self->isPlaying() && self->scene_ == scene) {
            step();
        }
    };
}

void TasksActionViewer::playNext() {
    if (next_ >= task_->actions.size()) {
        admire(whilePlaying([this] { finish(); }));
        return;
    }
    play(task_->actions[next_++], whilePlaying([this] { playNext(); }));
}

void TasksActionViewer::finish() {
    camera_.end();
    const SerTask& task = *std::exchange(task_, nullptr);
    bool wasChoosingAnew = std::exchange(isChoosingAnew_, false);
    uipanel->setActive(false);
    signalOnTaskFinished.Invoke();
    worldRenderer->heroesController().showAllHeroes();
    worldRenderer->heroesController().resumeHeroesAnimations();
    someTimeLaterViewer->hide({});
    Night::end();
    ApiPendingActions::Instance().forceSaveToStorage();
    if (CallbackSuccess callback = std::exchange(callback_, {})) {
        callback(true);
    }
    bool isTask = task.taskId != 0; // and no scene between two days, which leads on by itself
    if (isTask && !wasChoosingAnew && hookOnTaskFinished) {
        hookOnTaskFinished(task);
    }
}

void TasksActionViewer::play(const SerTaskAction& action, CallbackVoid done) {
    switch (action.type) {
    case TaskActionType::MoveTo:
        moveTo(action, done);
        break;
    case TaskActionType::SmallDialog:
        smallDialog(action, done);
        break;
    case TaskActionType::HeroAction:
        heroAction(*worldRenderer, action, done);
        break;
    case TaskActionType::Delay:
        EachSecond::waitSecondsInObject(*this, action.time(), done);
        break;
    case TaskActionType::SomeTimeLaterStart:
        floatingDialogViewer->stopDialogs();
        if (action.someTimeLaterMode() > 0) {
            Night::fall(*worldRenderer, action.someTimeLaterMode() == 2 ? Night::Weather::Storm
                                                                        : Night::Weather::Calm);
            EachSecond::waitSecondsInObject(*this, 1, done);
        } else {
            someTimeLaterViewer->show(done);
        }
        break;
    case TaskActionType::SomeTimeLaterHide:
        Night::end();
        someTimeLaterViewer->hide(done);
        break;
    case TaskActionType::ChangeState:
        approve(action.serverId1());
        changeState(task_->getStateByServerId(action.serverId1()), action.animated(),
                    action.animated() ? AnimationType::FullAnimation : AnimationType::Simplified,
                    done);
        break;
    case TaskActionType::ChangeStateTemporary:
        changeState(&action.stateId(), action.animated(), AnimationType::Simplified, done);
        break;
    case TaskActionType::ChangeStateWithTimer:
        changeStateWithTimer(action);
        break;
    case TaskActionType::ChangeStateChoose:
        changeStateChoose(action, done);
        break;
    case TaskActionType::BigDialog:
        bigDialog(action, done);
        break;
    case TaskActionType::CameraFollowHero:
        if (Hero3D* hero = findHero(*worldRenderer, action.heroId())) {
            camera_.follow(hero->walkContorller().isoTr.get());
        }
        done();
        break;
    case TaskActionType::HideHero:
        leave(action);
        done();
        break;
    case TaskActionType::MarkTaskDone:
        approve(TaskManager::ServerID_Done);
        done();
        break;
    case TaskActionType::CameraFocusOn:
        if (SerObject* object = worldRenderer->getIsoById(action.isoId())) {
            camera_.pointAt(*object, done);
        } else {
            logWarning(fmt::format("IsoId not found {}", action.isoId()));
            done();
        }
        break;
    case TaskActionType::GivePrize:
        givePrize(action, done);
        break;
    case TaskActionType::RotateTo:
        rotateTo(*worldRenderer, action, done);
        break;
    default:
        logWarning(fmt::format("Unsupported action type={}", static_cast<int>(action.type)));
        done();
    }
}

void TasksActionViewer::moveTo(const SerTaskAction& action, CallbackVoid done) {
    Hero3D* hero = findHero(*worldRenderer, action.heroId());
    GraphVertex* vertex = worldRenderer->world()->graph->getVertexByTrackId(action.trackId());
    if (!hero || !vertex) {
        if (!vertex) {
            logWarning(fmt::format("Vertex not found {}", action.trackId()));
        }
        done();
        return;
    }
    camera_.goOnFollowing();
    WalkController& walk = hero->walkContorller();
    auto turn = static_cast<WalkTargetAction>(action.walkTargetAction());
    if (!action.animated()) {
        walk.walkToGraphVertexImmediate(*vertex, turn);
        worldRenderer->input->updateFollow(true);
        done();
        return;
    }
    Graph& graph = *worldRenderer->world()->graph;
    graph.releaseTrack(); // several may come the same way
    GraphVertex* origin = graph.getVertexByTrackId(action.originId());
    if (origin) {
        constexpr float way = 6; // nobody waits long for him
        float queue = static_cast<float>(walkers_.size());
        if (walk.standBefore(*vertex, *origin, way + queue)) {
            worldRenderer->heroesController().fadeIn(*hero);
            if (worldRenderer->input->getFollowingTransform() == walk.isoTr) {
                worldRenderer->input->updateFollow(true);
            }
        } else {
            walk.walkToGraphVertexImmediate(*vertex, turn); // he can't walk there yet
        }
    }
    walkTo(*hero, *vertex, turn, done);
}

// Nobody waits until he is gone.
void TasksActionViewer::leave(const SerTaskAction& action) {
    WorldHerosController& heroes = worldRenderer->heroesController();
    Hero3D* hero = heroes.getVisibleHero(action.heroId());
    GraphVertex* way = worldRenderer->world()->graph->getVertexByTrackId(action.trackId());
    if (hero && way) {
        hurry(hero->walkContorller());
        heroes.sendAway(action.heroId(), *way);
    } else {
        heroes.hideHero(action.heroId());
    }
}

// Those who walk one after another in the book walk at the same time.
void TasksActionViewer::walkTo(Hero3D& hero, GraphVertex& place, WalkTargetAction turn,
                               CallbackVoid done) {
    const std::vector<SerTaskAction>& steps = task_->actions;
    bool walksAnother = next_ < steps.size() && steps[next_].type == TaskActionType::MoveTo &&
                        steps[next_].animated();
    WalkController& walk = hero.walkContorller();
    walk.canTeleport = false;
    hurry(walk);
    walkers_.push_back({&walk, &place, turn});
    if (!walksAnother) {
        arrived_ = done;
    }
    walk.walkToGraphVertex(
        place, turn,
        [self = Ref<TasksActionViewer>(this), legs = Ref<WalkController>(&walk)](bool) {
            if (legs) {
                legs->canTeleport = true;
                legs->haste = 1;
            }
            if (self) {
                std::erase_if(self->walkers_,
                              [&](const Walker& walker) { return walker.legs == legs; });
                self->arrive();
            }
        });
    if (walksAnother) {
        done();
    }
}

void TasksActionViewer::arrive() {
    if (walkers_.empty()) {
        if (CallbackVoid arrived = std::exchange(arrived_, {})) {
            arrived();
        }
    }
}

// Whoever is in a hurry doesn't wait until something is said, or somebody has come.
void TasksActionViewer::onTap() {
    CallbackVoid arrived = std::exchange(arrived_, {});
    for (const Walker& walker : std::exchange(walkers_, {})) {
        if (walker.legs) {
            walker.legs->walkToGraphVertexImmediate(*walker.place, walker.turn);
        }
    }
    floatingDialogViewer->onSkip();
    if (arrived) {
        arrived();
    }
}

void TasksActionViewer::smallDialog(const SerTaskAction& action, CallbackVoid done) {
    const SerDialog* dialog = WorldHolder::Instance().dialogs().getDialog(action.dialogId());
    Hero3D* hero = findHero(*worldRenderer, action.heroId());
    if (!dialog || !hero) {
        if (!dialog) {
            logWarning(fmt::format("Dialog missing {}", action.dialogId()));
        }
        done();
        return;
    }
    bool waits = action.blocked();
    if (!hero->walkContorller().isWalking()) {
        camera_.showSpeaker(*hero->walkContorller().isoTr);
    }
    floatingDialogViewer->startDialog(*dialog, hero->walkContorller().isoTr, [=](bool) {
        if (waits) {
            done();
        }
    });
    if (!waits) {
        done();
    }
}

void TasksActionViewer::bigDialog(const SerTaskAction& action, CallbackVoid done) {
    const SerDialog* dialog = WorldHolder::Instance().dialogs().getDialog(action.dialogId());
    if (!dialog) {
        logWarning(fmt::format("Dialog missing {}", action.dialogId()));
        done();
        return;
    }
    admire([this, dialog, done] {
        camera_.showTalk(*dialog);
        mainDialogViewer->startDialog(*dialog, [done](bool) { done(); });
    });
}

// While something new appears on the farm nobody talks, and no list opens.
void TasksActionViewer::admire(CallbackVoid goOn) {
    constexpr double duration = 2;
    double wait = changedAt_ + duration - gameClock().gameTime();
    if (wait > 0) {
        EachSecond::waitSecondsInObject(*this, static_cast<float>(wait), std::move(goOn));
    } else {
        goOn();
    }
}

void TasksActionViewer::heroAction(WorldRenderer& map, const SerTaskAction& action,
                                   CallbackVoid done) {
    Hero3D* hero = findHero(map, action.heroId());
    if (!hero) {
        done();
        return;
    }
    bool waits = !action.parallel();
    Ref<WalkController> legs = &hero->walkContorller();
    hurry(*legs); // to the thing
    hero->runHeroActionByName(action.actionId(), map.getIsoById(action.isoId()),
                              [=](Hero3D::Result) {
                                  if (legs) {
                                      legs->haste = 1;
                                  }
                                  if (waits) {
                                      done();
                                  }
                              });
    if (!waits) {
        done();
    }
}

void TasksActionViewer::rotateTo(WorldRenderer& map, const SerTaskAction& action,
                                 CallbackVoid done) {
    if (Hero3D* hero = findHero(map, action.heroId())) {
        if (SerObject* object = map.getIsoById(action.isoId())) {
            hero->walkContorller().rotateTo(object->position);
        } else {
            logWarning(fmt::format("IsoId not found {}", action.isoId()));
        }
    }
    done();
}

void TasksActionViewer::centerCameraOnGroup(SerGroup* group, CallbackVoid done) {
    if (group) {
        camera_.lookAt(Isometric::IsoToScreen(group->getGroupCenter()).xy(), whilePlaying(done));
    } else {
        done();
    }
}

void TasksActionViewer::changeState(const std::string* state, bool animated, AnimationType type,
                                    CallbackVoid done) {
    SerGroup* group = worldRenderer->getStateGroup(task_->groupId);
    if (!state || !group) {
        logWarning(fmt::format("The group \"{}\" or its new state doesn't exist", task_->groupId));
        done();
        return;
    }
    if (!animated) {
        group->transitToState(*state, false, type, true);
        done();
        return;
    }
    centerCameraOnGroup(group, [=, this, next = *state] {
        group->transitToState(next, true, type, type == AnimationType::FullAnimation);
        if (type == AnimationType::FullAnimation) {
            cheer(*worldRenderer, group->getGroupCenter());
        }
        changedAt_ = gameClock().gameTime() + longestWait();
        if (isSomethingArriving()) {
            camera_.showAll();
        } else {
            SoundManager::playEffect(soundChangeState);
        }
        done();
    });
}

// The rest of the scene comes after the timer.
void TasksActionViewer::changeStateWithTimer(const SerTaskAction& action) {
    constexpr std::int64_t reminderDelay = 300'000;
    const SerTask& task = *task_;
    approve(TaskManager::ServerID_Timer, task.getTimerTime());
    PushNotificationsManager::scheduleConstructionNotification(
        {.interval = task.getTimerTime() + reminderDelay, .taskId = task.taskId});
    SerGroup* group =
        worldRenderer->getStateGroup(task.groupId); // asked later, it would stop changing
    changeState(task.getStateByServerId(TaskManager::ServerID_Timer), action.animated(),
                AnimationType::FullAnimation, whilePlaying([this, &task, group] {
                    auto timer = TaskManager::Instance().getTaskTimer(task);
                    if (group && timer) {
                        group->showTimer(*timer);
                    }
                    next_ = task.actions.size();
                    playNext();
                }));
}

void TasksActionViewer::changeStateChoose(const SerTaskAction& action, CallbackVoid done) {
    SerGroup* group = worldRenderer->getStateGroup(task_->groupId);
    if (!group) {
        logWarning(fmt::format("Group not found with ID={}", task_->groupId));
        done();
        return;
    }
    ChooseDecorPopUp::Params params{
        .group = group,
        .task = task_,
        .variants = &action,
        .isFirstChoice = !isChoosingAnew_,
        .saveState = [taskId = task_->taskId, isKept = sendToServer](int serverId) {
            if (isKept) {
                TaskManager::approveTask(taskId, serverId, 0);
            }
        }};
    centerCameraOnGroup(group, [=] { chooseDecor(*GameScene::activeScene(), params, done); });
}

void TasksActionViewer::approve(int serverId, std::int64_t duration) const {
    if (sendToServer) {
        TaskManager::approveTask(task_->taskId, serverId, duration);
    }
}

void TasksActionViewer::givePrize(const SerTaskAction& action, CallbackVoid done) {
    const CompletedTask* record =
        Api::Instance().currentPlayer().getCompletedTaskById(task_->taskId);
    if (record && record->coinsPrize > 0) {
        done(); // the game ended in this scene once, after the prize
        return;
    }
    PrizeForTaskAction prize;
    prize.taskId = task_->taskId;
    prize.coins = action.prizeCoins();
    ChestCoinsPopUp::Params letter{action.prizeCoins(), action.chestCoinsText(),
                                   action.chestCoinsIcon()};
    ChestCoinsPopUp::createPopUp(*GameScene::activeScene(), letter, [=] {
        ApiPendingActions::Instance().addAction(prize);
        done();
    });
}

} // namespace game
