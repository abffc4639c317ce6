/*
 * Advances a state machine of skeletal movements and puts the resulting poses on the screen.
 * `play` and `crossFade` turn a name into a number and then an index, and end in `enter`, as does
 * the automatic step to a `next` state. `onUpdate` moves the time on, tells the behaviours of the
 * current state and handles the clip's end. `show` then computes the poses, mixes in the earlier
 * ones during a fade and gives them to a ClipPlayer or to the objects themselves.
 */
#include "engine/animation/animator.h"

#include "engine/animation/clip_view.h"
#include "engine/frame/clock.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/rectangle.h"
#include "engine/values/log.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace engine {

void Animator::State::describe(FieldList& f) {
    f.required("name", &State::name);
    f.optional("clip", &State::clip);
    f.optional("backClip", &State::backClip);
    f.optional("next", &State::next);
    f.optional("once", &State::once);
    f.optional("fade", &State::fade);
    f.optional("speedParameter", &State::speedParameter);
}

void Animator::describe(ComponentClass& c) {
    c.required("states", &Animator::states);
    c.check(&Animator::findFaults);
}

std::vector<std::string> Animator::findFaults() const {
    std::vector<std::string> faults;
    for (const State& state : states) {
        if (!state.next.empty() && find(hash(state.next)) == none) {
            faults.push_back(fmt::format("{}: there is no next state {}", state.name, state.next));
        }
    }
    return faults;
}

void StateBehaviour::describe(ComponentClass& c) {
    c.required("state", &StateBehaviour::state);
    c.check(&StateBehaviour::findFaults);
}

std::vector<std::string> StateBehaviour::findFaults() const {
    const Animator* animator = object().find<Animator>();
    auto isMeant = [this](const Animator::State& known) { return known.name == state; };
    if (animator && std::any_of(animator->states.begin(), animator->states.end(), isMeant)) {
        return {};
    }
    return {"no Animator beside it has the state " + state};
}

// The numbers are only compared, but they must differ (FNV-1a).
int Animator::hash(std::string_view name) {
    std::uint32_t sum = 2166136261;
    for (char c : name) {
        // The cast makes bytes above 127 count alike whether `char` is signed or not; the product
        // wraps around at 32 bits.
        sum = (sum ^ static_cast<unsigned char>(c)) * 16777619;
    }
    return static_cast<int>(sum);
}

std::size_t Animator::find(int state) const {
    auto found = std::find_if(states.begin(), states.end(),
                              [&](const State& known) { return hash(known.name) == state; });
    return found == states.end() ? none : static_cast<std::size_t>(found - states.begin());
}

int Animator::currentState() const {
    return states.empty() ? 0 : hash(states[state_ == none ? 0 : state_].name);
}

float Animator::currentShare() const {
    // At 0.5 of 2 seconds the share is 0.25; a clip without length counts as finished.
    float length = clip().length();
    return length > 0 ? time_ / length : 1;
}

float Animator::parameter(std::string_view name) const {
    auto found = parameters_.find(name);
    return found == parameters_.end() ? 0 : found->second;
}

const SkeletalClip& Animator::clip() const {
    static const SkeletalClip nothing;
    if (state_ == none) {
        return nothing;
    }
    const State& state = states[state_];
    return showsBack_ && state.backClip.isValid() ? state.backClip : state.clip;
}

void Animator::face(Vec2 direction) {
    if (direction.x != 0) {
        // Only the sign changes: a scale of -2 turned to the right becomes 2. With no sideways
        // direction the figure keeps its side.
        Vec3 scale = object().localScale();
        object().setLocalScale({std::copysign(scale.x, direction.x), scale.y, scale.z});
    }
    showsBack_ = direction.y > 0;
}

void Animator::onStart() {
    if (!states.empty() && state_ == none) {
        enter(0, 0, 0);
    }
}

void Animator::enter(std::size_t state, float share, float fade) {
    if (state == none) {
        logWarning(fmt::format("{} has no such animation state", object().name()));
        return;
    }
    // Collected before any call, because a behaviour may add or remove components while it is
    // told.
    std::vector<StateBehaviour*> behaviours;
    for (Component* component : object().components()) {
        if (auto* behaviour = dynamic_cast<StateBehaviour*>(component)) {
            behaviours.push_back(behaviour);
        }
    }
    auto tell = [&](void (StateBehaviour::*what)(Animator&)) {
        for (StateBehaviour* behaviour : behaviours) {
            if (state_ != none && behaviour->isAlive() && behaviour->state == states[state_].name) {
                (behaviour->*what)(*this);
            }
        }
    };
    std::size_t before = state_;
    tell(&StateBehaviour::onStateExit);
    if (state_ != before) { // somebody has already sent it elsewhere
        return;
    }
    fade_ = fadeLeft_ = poses_.empty() ? 0 : fade;
    // The poses last shown are where the fade begins. In the middle of another fade they are
    // already a mixture, so the figure does not jump.
    fadingPoses_ = poses_;
    state_ = state;
    // `clip()` depends on `state_`, so that is set first. A share of 0.25 in a clip of 2 seconds
    // starts at 0.5.
    time_ = std::clamp(share, 0.0f, 1.0f) * clip().length();
    tell(&StateBehaviour::onStateEnter);
    show();
}

void Animator::onUpdate() {
    if (state_ == none) {
        return;
    }
    const std::size_t before = state_;
    const State& state = states[state_];
    float passed = gameClock().frameTime();
    fadeLeft_ = std::max(0.0f, fadeLeft_ - passed);
    // A named parameter that has not been set counts as 0 and holds the movement still.
    time_ += passed * (state.speedParameter.empty() ? 1 : parameter(state.speedParameter));
    for (std::size_t i = 0; i < object().components().size(); ++i) {
        auto* behaviour = dynamic_cast<StateBehaviour*>(object().components()[i]);
        if (behaviour && behaviour->isRunning() && behaviour->state == state.name) {
            behaviour->onStateUpdate(*this);
        }
        if (state_ != before) { // it may have sent it elsewhere
            // Below, `state` still means the old one, whose end must not be applied to the new.
            show();
            return;
        }
    }
    float length = clip().length();
    if (time_ >= length) {
        if (!state.next.empty()) {
            enter(find(hash(state.next)), 0, state.fade);
            return;
        }
        // `once` holds the last pose; otherwise 2.3 seconds in a clip of 2 go on at 0.3. A length
        // of 0 or an infinite time would make `fmod` return NaN.
        time_ =
            state.once || length <= 0 || !std::isfinite(time_) ? length : std::fmod(time_, length);
    }
    show();
}

void Animator::show() {
    const SkeletalClip& shown = clip();
    if (!shown.isValid()) {
        return;
    }
    poses_.resize(shown.figure()->parts().size());
    shown.pose(time_, poses_);
    // Poses are matched by index, so figures with different numbers of parts change at once. With
    // 0.05 of 0.2 seconds left the new pose weighs 0.75.
    if (fadeLeft_ > 0 && fadingPoses_.size() == poses_.size()) {
        for (std::size_t i = 0; i < poses_.size(); ++i) {
            poses_[i] = between(fadingPoses_[i], poses_[i], 1 - fadeLeft_ / fade_);
        }
    }
    if (ClipPlayer* player = object().findInChildren<ClipPlayer>(Search::All)) {
        player->show(shown, poses_);
    } else {
        moveObjects(*shown.figure());
    }
}

void Animator::moveRest(const Object& moved) {
    for (MovedObject& rest : moved_) {
        if (rest.object.get() == &moved) {
            // Before the first `moveObjects` the list is empty and nothing needs changing: the
            // rest is then taken from where the object stands.
            rest.position = moved.localPosition();
        }
    }
}

void Animator::moveObjects(const JointedFigure& figure) {
    const std::vector<JointedFigure::Part>& parts = figure.parts();
    // The rest is not recorded on every frame, since the objects by then show a pose. A part
    // without an object gets an entry too, which keeps the indexes equal.
    if (moved_.size() != parts.size()) {
        moved_.clear();
        for (const JointedFigure::Part& part : parts) {
            Object* moved =
                object().name() == part.name ? &object() : object().findChild(part.name);
            auto* rectangle = moved ? moved->find<AnchoredRectangle>() : nullptr;
            moved_.push_back({moved, moved ? moved->localPosition() : Vec3(),
                              moved ? moved->localRotation() : Vec3(),
                              moved ? moved->localScale() : Vec3(),
                              rectangle ? rectangle->alpha() : 1});
        }
    }
    for (std::size_t i = 0; i < parts.size(); ++i) {
        const MovedObject& rest = moved_[i];
        const JointedFigure::Pose& pose = poses_[i];
        if (!rest.object) {
            continue;
        }
        // Each pose is set against the rest, so nothing adds up over frames: rest 10 and pose 3
        // give 13 each time. Scales and alpha multiply: 0.5 by 0.5 gives 0.25.
        rest.object->setLocalPosition(rest.position + pose.position);
        rest.object->setLocalRotation(rest.rotation + Vec3{0, 0, pose.angle});
        rest.object->setLocalScale(
            {rest.scale.x * pose.scale.x, rest.scale.y * pose.scale.y, rest.scale.z});
        if (auto* rectangle = rest.object->find<AnchoredRectangle>()) {
            rectangle->setAlpha(rest.alpha * pose.alpha);
        }
    }
}

} // namespace engine
