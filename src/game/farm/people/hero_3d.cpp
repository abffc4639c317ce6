#include "game/farm/people/hero_3d.h"

#include "engine/animation/animator.h"
#include "engine/animation/clip_view.h"
#include "engine/frame/clock.h"
#include "engine/objects/object.h"
#include "engine/scenes/template.h"
#include "engine/values/log.h"
#include "engine/values/random.h"
#include "framework/signals/awaitable_callback.h"
#include "framework/values/random.h"
#include "game/farm/people/short_phrases.h"
#include "game/farm/people/world_heros_controller.h"
#include "game/farm/story/floating_dialog_viewer.h"
#include "game/farm/story/tasks_action_viewer.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace game {

namespace {

constexpr Vec3 Standing{0.5f, 0.5f, 0.5f}; // the point of a body by which it is sorted

const HeroSeat& seatOn(const SerObject& object, const HeroKind& who) {
    for (const auto& [category, seat] : who.seats) {
        if (object.clickAction && category == object.clickAction->customAnimationAction) {
            return seat;
        }
    }
    return who.seat;
}

const HeroAction::Way& oneOf(const std::vector<HeroAction::Way>& ways) {
    float left = globalRandom().value();
    for (const HeroAction::Way& way : ways) {
        if ((left -= way.chance) < 0) {
            return way;
        }
    }
    return ways.back();
}

} // namespace

void Hero3D::init(const HeroKind& kind, WorldHerosController& controller) {
    kind_ = &kind;
    controller_ = &controller;
    walk_ = object().find<WalkController>();
    animator_ = object().findInChildren<Animator>(Search::All);
    figure_ = object().findInChildren<ClipRenderer>(Search::All);
    walk_->isoTr->sortingAnchor = Standing;
    walk_->signalOnWalkStart.AddListener(bind(this, &Hero3D::onWalkStart));
}

void Hero3D::onWalkStart() {
    if (restsOnWalkStart_) {
        resetActions();
    }
}

void Hero3D::runHeroActionByName(std::string_view actionId, SerObject* interactionWith,
                                 Callback callback) {
    if (actionId.empty()) {
        logWarning("Starting action which is NULL. Please fix");
        callback(Result::Failed);
        return;
    }
    const HeroAction* action = findAction(actionId);
    if (!action) {
        logWarning(fmt::format("The action {} is missing for hero {}", actionId, kind_->id));
        callback(Result::Failed);
        return;
    }
    if (action->needsObject() && !interactionWith) {
        logWarning(fmt::format("The action {} do not have object to interact with. Hero: {}",
                               actionId, kind_->id));
        callback(Result::Failed);
        return;
    }
    if (action->isPossible && !action->isPossible()) {
        callback(Result::Failed);
        return;
    }
    fallSilent();
    action_ = action;
    int run = ++run_;
    Callback replaced = std::exchange(callback_, std::move(callback));
    walk_->cancelCurrentWalking();
    if (replaced) {
        replaced(Result::Canceled); // and may let him do something else
    }
    if (run == run_) {
        perform(*action, interactionWith, run);
    }
}

const HeroAction* Hero3D::findAction(std::string_view id) const {
    for (const std::vector<HeroAction>* known : {&kind_->actions, &CommonActions}) {
        if (auto action = std::ranges::find(*known, id, &HeroAction::id); action != known->end()) {
            return &*action;
        }
    }
    return nullptr;
}

void Hero3D::cancelActiveAction() {
    finish(Result::Canceled);
    walk_->cancelCurrentWalking();
}

// What still waits for a walk or for time finds another run, and ends.
void Hero3D::finish(Result result) {
    fallSilent();
    ++run_;
    action_ = nullptr;
    if (Callback callback = std::exchange(callback_, nullptr)) {
        callback(result);
    }
}

void Hero3D::fallSilent() {
    TasksActionViewer* viewer = TasksActionViewer::Instance();
    if (std::exchange(isSpeaking_, false) && viewer) {
        viewer->floatingDialogViewer->stopDialogs();
    }
}

Task<> Hero3D::perform(const HeroAction& action, SerObject* object, int run) {
    if (action.needsObject()) {
        Task<bool> walking = walk(action, *object);
        bool hasArrived = co_await walking;
        if (run != run_) {
            co_return;
        }
        if (!hasArrived) {
            finish(Result::Failed);
            co_return;
        }
    }
    if (action.goes == HeroAction::Goes::Seat) {
        // Whoever sits on a thing is seen before it.
        walk_->isoTr->sortingAnchor = {-0.6f, 0, -0.6f};
        walk_->isoTr->Translate({});
    }
    if (!action.look.empty()) {
        setLook(action.look);
    }
    HeroAction::Way way{1, action.clip, phrasesFor(action, object)};
    if (!action.ways.empty()) {
        way = oneOf(action.ways);
    }
    if (!way.clip.empty()) {
        playClip(way.clip, action.fade);
    }
    if (action.does) {
        action.does(*this);
    }
    if (action.walks != HeroAction::Walks::Normally) {
        restsOnWalkStart_ = false;
        walk_->temporaryWalkingSpeed = action.speed;
        walksOnAndOn_ = action.walks == HeroAction::Walks::OnAndOn;
        if (walksOnAndOn_) {
            controller_->refreshHeroAction(*this);
        }
    }
    float wait = action.wait;
    if (!way.phrases.empty() && action.phraseChance >= globalRandom().value()) {
        isSpeaking_ = true;
        Task<bool> speaking = speak(way.phrases);
        bool wasHeard = co_await speaking;
        if (run != run_) {
            co_return;
        }
        isSpeaking_ = false;
        if (!wasHeard) { // somebody else began to speak
            resetActions();
            finish(Result::Failed);
            co_return;
        }
        wait = action.phraseWait;
    }
    if (wait > 0) {
        co_await seconds(wait);
        if (run != run_) {
            co_return;
        }
    }
    if (!action.next.empty()) {
        perform(*findAction(action.next), object, run);
        co_return;
    }
    if (!action.staysInClip) {
        resetActions();
    }
    if (action.returnsToTrack) {
        AwaitableCallback<bool> returned;
        walk_->walkToPoint(walk_->getMyGraphPoint(), WalkTargetAction::Auto, returned);
        bool isBack = co_await returned;
        if (run != run_) {
            co_return;
        }
        if (!isBack) {
            finish(Result::Failed);
            co_return;
        }
    }
    finish(Result::Success);
}

Task<bool> Hero3D::walk(const HeroAction& action, const SerObject& object) {
    AwaitableCallback<bool> stopped;
    switch (action.goes) {
    case HeroAction::Goes::BesideObject:
        walk_->walkStrictToPoint(object.foot(), 0.7f, WalkTargetAction::FaceTarget, stopped);
        break;
    case HeroAction::Goes::Seat: {
        const HeroSeat& seat = seatOn(object, *kind_);
        walk_->walkStrictToPoint(object.foot() + seat.place, 0, seat.turn, stopped);
        break;
    }
    default:
        walk_->walkTo(object, WalkTargetAction::FaceTarget, stopped);
    }
    return stopped.Wait();
}

std::string_view Hero3D::phrasesFor(const HeroAction& action, const SerObject* object) const {
    if (action.phrases != PhrasesOfObject) {
        return action.phrases;
    }
    for (const HeroPhrases& known : kind_->phrases) {
        if (object->clickAction && known.category == object->clickAction->customAnimationAction) {
            return known.batch;
        }
    }
    return {};
}

Task<bool> Hero3D::speak(std::string_view batch) {
    AwaitableCallback<bool> heard;
    showDialogNearMe(batch, heard);
    return heard.Wait();
}

void Hero3D::showDialogNearMe(std::string_view batchId, CallbackSuccess callback) {
    TasksActionViewer* viewer = TasksActionViewer::Instance();
    std::optional<SerDialog> dialog = ShortPhrases::getDialog(batchId);
    if (!viewer || !dialog) {
        callback(dialog.has_value()); // without words there is nothing to miss
        return;
    }
    viewer->floatingDialogViewer->startDialog(std::move(*dialog), walk_->isoTr, callback,
                                              FloatingDialogViewer::Speech::Remark);
}

void Hero3D::onWorldObjectClick(SerObject& object, ClickActionCategory category,
                                Callback callback) {
    constexpr float reach = 1; // from his track to the thing
    std::vector<std::string_view> possible;
    if (!isIdle_) {
        std::optional<GraphPoint> near = walk_->nearestPoint(object.foot());
        bool isNear = near && distance(near->point, object.foot()) < reach;
        for (const HeroReaction& reaction : kind_->reactions) {
            const HeroAction* action = findAction(reaction.action);
            if (reaction.category == category && (!action->needsObject() || isNear)) {
                possible.push_back(reaction.action);
            }
        }
    }
    if (possible.empty()) {
        callback(Result::Failed);
        return;
    }
    if (isBusy()) {
        resetActions();
    }
    std::string_view chosen = URandom::getArrayRandomElement(possible);
    runHeroActionByName(
        chosen, &object, [chosen, id = kind_->id, callback = std::move(callback)](Result result) {
            if (result == Result::Failed) {
                logInfo(fmt::format("Click Action {} failed for hero {}", chosen, id));
            }
            callback(result);
        });
}

bool Hero3D::canReactToAction(ClickActionCategory category) const {
    return !isIdle_ &&
           std::any_of(kind_->reactions.begin(), kind_->reactions.end(),
                       [&](const HeroReaction& reaction) { return reaction.category == category; });
}

std::vector<std::string_view> Hero3D::getSelfPerformingActions() const {
    std::vector<std::string_view> possible;
    for (std::string_view id : kind_->selfPerforming) {
        const HeroAction* action = findAction(id);
        if (!isIdle_ && (!action->isPossible || action->isPossible())) {
            possible.push_back(id);
        }
    }
    return possible;
}

void Hero3D::setShouldBeIdle(bool isIdle) {
    if (std::exchange(isIdle_, isIdle) != isIdle) {
        cancelActiveAction();
        resetActions();
    }
}

void Hero3D::hideTemporary() {
    if (!std::exchange(isHidden_, true)) {
        cancelActiveAction(); // it couldn't go on
        resetActions();
        vanish();
    }
}

void Hero3D::cancelTemporaryHidden() {
    if (std::exchange(isHidden_, false)) {
        object().setActive(true);
        fadeTo(1);
    }
}

Task<> Hero3D::vanish() {
    Ref<Hero3D> self(this);
    Task<bool> fading = fadeTo(0);
    if (co_await fading && self) {
        self->object().setActive(false);
    }
}

void Hero3D::fadeIn() {
    figure_->colour.a = 0;
    fadeTo(1);
}

Task<bool> Hero3D::fadeTo(float opacity) {
    constexpr float duration = 0.3f;
    auto counts = [self = Ref<Hero3D>(this), run = ++fading_] {
        return self && self->figure_ && run == self->fading_;
    };
    Ref<ClipRenderer> figure = figure_;
    while (counts() && figure->colour.a != opacity) {
        co_await nextFrame(); // whoever is hidden and shown at once stays as he is
        if (counts()) {
            float step = gameClock().frameTime() / duration;
            figure->colour.a += std::clamp(opacity - figure->colour.a, -step, step);
        }
    }
    co_return counts();
}

void Hero3D::resetActions() {
    if (!std::exchange(clip_, {}).empty()) {
        animator_->crossFade("idle", 0.1f);
    }
    restsOnWalkStart_ = true;
    walksOnAndOn_ = false;
    walk_->temporaryWalkingSpeed = -1;
    walk_->isoTr->sortingAnchor = Standing;
}

void Hero3D::playClip(std::string_view name, float fade) {
    clip_ = name;
    animator_->crossFade(name, fade);
}

void Hero3D::setLook(std::string_view puppet) {
    Object& other = Template::named(fmt::format("Puppet_{}", puppet)).create(&object());
    animator_->states = other.find<Animator>()->states;
    other.destroy();
}

} // namespace game
