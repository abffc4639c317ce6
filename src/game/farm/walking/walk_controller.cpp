/*
 * Moves a character along the tracks and turns and animates him on the way. The walkTo methods
 * choose an end point and hand it to start(), which ends the walk before, has the graph search a
 * way and stores it as a list of points. onUpdate() then takes him along that list frame by frame,
 * and finishWalking() turns him and reports to the callback. While he walks, the vertices ahead
 * are marked as taken, and whichever way a walk ends, endWalk() has to release them. The Immediate
 * methods and standBefore() skip the walk and set the position at once.
 */
#include "game/farm/walking/walk_controller.h"

#include "engine/animation/animator.h"
#include "engine/frame/clock.h"
#include "engine/objects/field_kinds.h"
#include "engine/values/log.h"
#include "engine/values/smooth.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/world/isometric.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

namespace game {

namespace {

constexpr float Reached = 0.02f; // on the ground
// Measured in all three dimensions, unlike Reached. An order to go where he stands succeeds at
// once, without a walk.
constexpr float AlreadyThere = 0.005f;
constexpr float TurnSpeed = 500; // degrees a second

float groundDistance(Vec3 a, Vec3 b) { return Vec2{a.x - b.x, a.z - b.z}.length(); }

// Degrees from the z axis towards the x axis: (0,0,1) gives 0 and (1,0,0) gives 90.
float angleTowards(Vec3 way) { return std::atan2(way.x, way.z) * 180 / std::numbers::pi_v<float>; }

// The shorter way round.
float turned(float angle, float target, float most) {
    // The remainder lies between -180 and 180. From 350 to 10 it is 20 and not -340, so with at
    // most 5 degrees a frame he turns to 355. The last step returns the target itself, which lets
    // onUpdate() compare the angles exactly.
    float way = std::remainder(target - angle, 360.0f);
    return std::abs(way) <= most ? target : angle + std::copysign(most, way);
}

} // namespace

void WalkController::describe(ComponentClass& c) {
    c.required("isoTr", &WalkController::isoTr);
    c.optional("animator", &WalkController::animator);
    c.optional("heroTrack", &WalkController::heroTrack);
    c.optional("walkingSpeed", &WalkController::walkingSpeed);
}

std::optional<GraphPoint> WalkController::nearestPoint(Vec3 position) const {
    return graph ? graph->getNearestPoint(position, heroTrack, SearchRadius) : std::nullopt;
}

Vec3 WalkController::destination() const {
    // The points are stored backwards, so the front is the end of the walk and the back is the
    // next one to reach.
    return walk_ && !walk_->points.empty() ? walk_->points.front() : isoTr->Position();
}

void WalkController::walkTo(const SerObject& target, WalkTargetAction action,
                            CallbackSuccess callback) {
    // Without a track near the target the end is empty; start() then still ends the current walk
    // and reports false.
    start(nearestPoint(target.position), target.position, action, std::move(callback));
}

void WalkController::walkToPoint(std::optional<GraphPoint> end, WalkTargetAction action,
                                 CallbackSuccess callback) {
    start(std::move(end), std::nullopt, action, std::move(callback));
}

void WalkController::walkToGraphVertex(GraphVertex& vertex, WalkTargetAction action,
                                       CallbackSuccess callback) {
    start(GraphPoint::on(vertex), std::nullopt, action, std::move(callback));
}

void WalkController::walkStrictToPoint(Vec3 point, float distanceToPoint, WalkTargetAction action,
                                       CallbackSuccess callback) {
    std::optional<GraphPoint> end = nearestPoint(point);
    if (!end) {
        callback(false); // and he goes on to where he was sent before
        return;
    }
    float away = groundDistance(end->point, point);
    // He leaves the track and goes straight towards the point until the wanted distance is left.
    // With the track's nearest place at x = 0, the point at x = 10 and a distance of 2, the share
    // is 0.8 and he stops at x = 8. If the track comes close enough, he stays on it. The height
    // remains that of the track.
    if (away >= Reached && away >= distanceToPoint) {
        float share = (away - distanceToPoint) / away;
        end->point += Vec3((point.x - end->point.x) * share, 0, (point.z - end->point.z) * share);
    }
    start(end, point, action, std::move(callback));
}

void WalkController::start(std::optional<GraphPoint> end, std::optional<Vec3> target,
                           WalkTargetAction action, CallbackSuccess callback) {
    // The old walk has to end before the search, because its marks would make his own vertices
    // look occupied. Its callback waits until the new walk stands: it may give another order,
    // which then replaces the new walk in the usual way.
    std::optional<Walk> replaced = endWalk();
    std::optional<bool> atOnce;
    if (end && distance(isoTr->Position(), end->point) < AlreadyThere) {
        turnAtEnd(action, target);
        // begin() gets a copy of the callback, since after a failure it still has to be called
        // from here, and only after the callback of the replaced walk.
        atOnce = true;
    } else if (!begin(end, target, action, callback)) {
        atOnce = false;
    }
    if (replaced && replaced->callback) {
        replaced->callback(false); // and may send him elsewhere
    }
    if (atOnce) {
        callback(*atOnce);
    }
}

bool WalkController::begin(std::optional<GraphPoint> end, std::optional<Vec3> target,
                           WalkTargetAction action, CallbackSuccess callback) {
    std::optional<GraphPoint> from = getMyGraphPoint();
    if (!from || !end) {
        logWarning("No start or end points found");
        return false;
    }
    std::optional<GraphTrace> trace =
        graph->buildTrace(*from, *end, TaskManager::Instance().getCurrentDayId(), heroTrack);
    if (!trace) {
        return false;
    }
    // The list is built from the end: with the track V3, V2, V1 the points are end, V3, V2, V1 and
    // then the place where he joins the tracks. reachNextPoint() counts on this order.
    Walk walk{{end->point}, trace->track, action, target, std::move(callback)};
    for (GraphVertex* vertex : walk.track) {
        vertex->isOnActiveWalkingPath = true;
        walk.points.push_back(vertex->position);
    }
    // If he stands on the track already, the joining point would only be a step of no length.
    if (groundDistance(isoTr->Position(), from->point) >= Reached) {
        walk.points.push_back(from->point);
    }
    walk_ = std::move(walk);
    signalOnWalkStart.Invoke();
    return true;
}

void WalkController::walkToImmediate(const SerObject& target, WalkTargetAction action) {
    standAt(nearestPoint(target.position), target.position, action);
}

void WalkController::walkToGraphVertexImmediate(GraphVertex& vertex, WalkTargetAction action) {
    standAt(GraphPoint::on(vertex), std::nullopt, action);
}

bool WalkController::standBefore(GraphVertex& to, GraphVertex& from, float away) {
    finishWalking(false);
    std::optional<GraphTrace> trace =
        graph->buildTrace(GraphPoint::on(from), GraphPoint::on(to),
                          TaskManager::Instance().getCurrentDayId(), heroTrack);
    if (!trace) {
        return false;
    }
    Vec3 place = to.position;
    // Goes back from `to` along the way and uses up `away`. With vertices 3 and then 4 units
    // further and 5 to go, the first takes 3, and the remaining 2 put him halfway along the
    // second. If the whole way is shorter than `away`, he stands at its last vertex.
    for (const GraphVertex* next : trace->track) { // from its end
        float step = distance(place, next->position);
        place = step <= away ? next->position : place + (next->position - place) * (away / step);
        away = std::max(away - step, 0.0f);
        if (away == 0) {
            break;
        }
    }
    isoTr->setPosition(place);
    return true;
}

void WalkController::standAt(std::optional<GraphPoint> place, std::optional<Vec3> target,
                             WalkTargetAction action) {
    // The current walk ends with a failure even if there turns out to be no place to stand.
    finishWalking(false);
    if (!place) {
        logWarning("There is no track near the place where somebody should stand");
        return;
    }
    isoTr->setPosition(place->point);
    turnAtEnd(action, target);
    // Takes on the angle at once instead of turning over the next frames. With Auto it is the
    // angle he was to turn to before.
    rotateToAngleImmediately(targetAngle_);
}

void WalkController::rotateTo(Vec3 point) {
    Vec3 way = point - isoTr->Position();
    // A point right at his place has no direction, so he keeps the angle he has.
    if (groundDistance(way, {}) > 0) {
        targetAngle_ = angleTowards(way);
    }
}

void WalkController::lookAt(Vec3 point) {
    constexpr float downToTheRight = 180;
    constexpr float downToTheLeft = 270;
    // The direction as seen on the screen. With a positive y he gets one of two fixed angles,
    // otherwise the exact one.
    Vec3 way = Isometric::IsoToScreen(point - isoTr->Position());
    if (way.y > 0) {
        rotateToAngle(way.x > 0 ? downToTheRight : downToTheLeft);
    } else {
        rotateTo(point);
    }
}

void WalkController::rotateToAngleImmediately(float angle) {
    targetAngle_ = angle;
    isoTr->setRotation(angle);
}

bool WalkController::isVisibleIsoPoint(Vec3 point) const {
    // Without an input there is no camera to ask, and everything counts as visible, so
    // animateWalk() never lets him jump.
    if (!input) {
        return true;
    }
    Box seen = input->getCameraSize(); // and a little around it
    return Box::around(seen.centre(), seen.size() * 1.3f)
        .contains(Isometric::IsoToScreen(point).xy());
}

float WalkController::haste() const {
    constexpr float pace = 1.8f; // units a second
    // Lifts a slow walker to the pace and leaves a faster one alone. At a speed of 1.2 the factor
    // is 1.5, which makes 1.8 units a second; at 2 it stays 1.
    return haste_.exist() ? std::max(pace / getWalkingSpeed(), 1.0f) : 1;
}

void WalkController::onUpdate() {
    float seconds = gameClock().frameTime();
    float wanted = walk_ ? haste() : 0.0f;
    // The share eases towards its goal, so he starts gently, and the animation fades out after the
    // walk is over. Close to the goal it is set exactly, or this block would run in every frame
    // for good.
    if (speedShare_ != wanted) {
        speedShare_ = followSmoothly(speedShare_, wanted, speedVelocity_, 0.2f, seconds);
        if (std::abs(speedShare_ - wanted) < 0.001f) {
            speedShare_ = wanted;
        }
        if (animator) {
            animator->setParameter("WalkSpeed", speedShare_);
            // Standing and walking change into each other; what else he does goes on.
            bool walks = speedShare_ > 0.1f;
            if (animator->currentState() == Animator::hash(walks ? "idle" : "walk")) {
                animator->crossFade(walks ? "walk" : "idle", 0.2f);
            }
        }
    }
    if (walk_) {
        animateWalk(seconds);
    }
    // Comes after the walk, so that a direction chosen in this frame is already turned to in it.
    if (isoTr->Rotation() != targetAngle_) {
        isoTr->setRotation(turned(isoTr->Rotation(), targetAngle_, TurnSpeed * seconds));
    }
}

void WalkController::animateWalk(float seconds) {
    // Goes round again for each point that is reached or jumped to, so several can fall into one
    // frame; an actual step ends the frame.
    while (!walk_->points.empty()) {
        Vec3 next = walk_->points.back();
        Vec3 position = isoTr->Position();
        // Both the place he leaves and the one he jumps to have to be out of sight, or the player
        // would see him vanish or appear.
        if (canTeleport && !isVisibleIsoPoint(position) && !isVisibleIsoPoint(next)) {
            isoTr->setPosition(next);
            reachNextPoint();
            continue;
        }
        if (groundDistance(position, next) < Reached) {
            reachNextPoint();
            continue;
        }
        rotateTo(next);
        Vec3 way = next - position;
        float step = getWalkingSpeed() * seconds * speedShare_;
        // A step that is too long stops at the point instead of passing it. The division is sound
        // because `way` is at least as long as Reached here.
        isoTr->setPosition(step >= way.length() ? next : position + way * (step / way.length()));
        return;
    }
    // Must stay the last thing done here: the callback may start a new walk, and walk_ is then
    // that one.
    finishWalking(true);
}

// Releases vertices as he passes them, so that others can use them. With the end, three vertices
// and a joining point there are 5 points and 3 marks. Reaching the joining point leaves 4 and 3,
// and nothing is released; reaching the first vertex leaves 3 and 3, and its mark goes.
void WalkController::reachNextPoint() {
    walk_->points.pop_back();
    // Behind the point where he joins the tracks come their vertices, then the end.
    while (!walk_->track.empty() && walk_->track.size() >= walk_->points.size() &&
           walk_->points.size() > 0) {
        walk_->track.back()->isOnActiveWalkingPath = false;
        walk_->track.pop_back();
    }
}

std::optional<WalkController::Walk> WalkController::endWalk() {
    // walk_ is empty before anybody hears of the end, so a callback finds him without a walk and
    // can start one. The track holds just the vertices not yet passed; those behind him were
    // released on the way.
    std::optional<Walk> walk = std::exchange(walk_, std::nullopt);
    if (walk) {
        for (GraphVertex* vertex : walk->track) {
            vertex->isOnActiveWalkingPath = false;
        }
    }
    return walk;
}

void WalkController::finishWalking(bool success) {
    if (std::optional<Walk> walk = endWalk()) {
        // After a broken walk he doesn't turn, but the callback still hears of it.
        if (success) {
            turnAtEnd(walk->action, walk->target);
        }
        if (walk->callback) {
            walk->callback(success);
        }
    }
}

void WalkController::turnAtEnd(WalkTargetAction action, std::optional<Vec3> target) {
    switch (action) {
    // Keeps the direction of the last stretch he walked.
    case WalkTargetAction::Auto:
        break;
    case WalkTargetAction::RotateToCamera:
        rotateToFaceCamera();
        break;
    case WalkTargetAction::FaceTarget:
        // Orders to a graph point or a vertex carry no target, and FaceTarget then changes
        // nothing.
        if (target) {
            rotateTo(*target);
        }
        break;
    case WalkTargetAction::Angle270:
        rotateToAngle(270);
        break;
    case WalkTargetAction::Angle180:
        rotateToAngle(180);
        break;
    }
}

} // namespace game
