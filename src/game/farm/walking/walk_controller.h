#pragma once

#include "engine/objects/component.h"
#include "engine/values/claims.h"
#include "framework/signals/callbacks.h"
#include "framework/signals/signals.h"
#include "game/farm/fwd.h"
#include "game/farm/map/iso_transform.h"
#include "game/farm/walking/graph.h"

#include <memory>
#include <optional>

namespace game {

class IsoInput;

// How somebody turns when he has arrived.
enum class WalkTargetAction { Auto, RotateToCamera, FaceTarget, Angle270, Angle180 };

// Lets somebody walk on the tracks of the farm. He goes to the point of his tracks that is nearest to
// his target, keeps the way free for himself, and turns to where he goes. What the player doesn't see
// of a way is skipped.
//
// Each walk answers once: true when he has arrived, false when there is no way, or when another walk
// or a jump took its place.
class WalkController final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<IsoTransform> isoTr;
    Ref<Animator> animator; // its parameter "WalkSpeed" goes from 0 to 1
    TrackHeroType heroTrack = TrackHeroType::Other;
    float walkingSpeed = 1;           // units of the map a second
    float temporaryWalkingSpeed = -1; // counts instead while it is more than 0
    bool canTeleport = true;          // over what the player doesn't see
    std::shared_ptr<Graph> graph;
    Ref<IsoInput> input;

    SignalVoid signalOnWalkStart;

    void walkTo(const SerObject& target, WalkTargetAction action, CallbackSuccess callback);
    void walkToPoint(std::optional<GraphPoint> end, WalkTargetAction action,
                     CallbackSuccess callback);
    void walkToGraphVertex(GraphVertex& vertex, WalkTargetAction action, CallbackSuccess callback);
    // Leaves the tracks at the end, and stops so far from the point.
    void walkStrictToPoint(Vec3 point, float distanceToPoint, WalkTargetAction action,
                           CallbackSuccess callback);
    // These are there at once.
    void walkToImmediate(const SerObject& target, WalkTargetAction action);
    void walkToGraphVertexImmediate(GraphVertex& vertex, WalkTargetAction action);
    // On the way between the two, so far from the second. Answers false without a way.
    bool standBefore(GraphVertex& to, GraphVertex& from, float away);

    bool isWalking() const { return walk_.has_value(); }
    Vec3 destination() const; // or where he stands
    void cancelCurrentWalking() { finishWalking(false); }

    std::optional<GraphPoint> getMyGraphPoint() const { return nearestPoint(isoTr->Position()); }
    std::optional<GraphPoint> nearestPoint(Vec3 position) const;

    void rotateTo(Vec3 point);
    // The same, but the player goes on seeing his face.
    void lookAt(Vec3 point);
    void rotateToFaceCamera() { rotateToAngle(FacingCamera); }
    void rotateToAngle(float angle) { targetAngle_ = angle; }
    float targetAngle() const { return targetAngle_; } // he may still be turning there
    void rotateToAngleImmediately(float angle);

    float getWalkingSpeed() const {
        return temporaryWalkingSpeed > 0 ? temporaryWalkingSpeed : walkingSpeed;
    }
    bool isVisibleIsoPoint(Vec3 point) const;

    // On their own the farm's people stroll. Whoever is waited for hurries, until nobody waits any more.
    [[nodiscard]] Claim hurry() { return haste_.add(); }

private:
    static constexpr float SearchRadius = 5;
    static constexpr float FacingCamera = -135;

    struct Walk {
        std::vector<Vec3> points;        // still to be reached, the next one last
        std::vector<GraphVertex*> track; // kept free, the next one last
        WalkTargetAction action;
        std::optional<Vec3> target; // what he looks at in the end
        CallbackSuccess callback;
    };

    void onDestroy() override { finishWalking(false); }
    void onUpdate() override;
    float haste() const; // how many times faster he goes, with his feet
    void start(std::optional<GraphPoint> end, std::optional<Vec3> target, WalkTargetAction action,
               CallbackSuccess callback);
    void standAt(std::optional<GraphPoint> place, std::optional<Vec3> target,
                 WalkTargetAction action);
    bool begin(std::optional<GraphPoint> end, std::optional<Vec3> target, WalkTargetAction action,
               CallbackSuccess callback); // false without a way
    std::optional<Walk> endWalk();
    void animateWalk(float seconds);
    void reachNextPoint();
    void finishWalking(bool success);
    void turnAtEnd(WalkTargetAction action, std::optional<Vec3> target);

    std::optional<Walk> walk_;
    Claims haste_;
    float speedShare_ = 0;
    float speedVelocity_ = 0;
    float targetAngle_ = FacingCamera;
};

} // namespace game
