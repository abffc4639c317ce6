#pragma once

#include "engine/objects/component.h"
#include "engine/values/vector.h"
#include "framework/tweens/tweenable.h"
#include "game/farm/world/ser_object.h"
#include "game/fwd.h"

#include <functional>

namespace game {

class ClickAction;

// The place of something on the farm's map. It moves its object to where the projection shows it, and
// as deep as it stands: nearer things hide what is behind them.
class IsoTransform : public Component {
public:
    static void describe(ComponentClass& c);

    using ClickDelegate = std::function<bool()>; // true: there is no more to be done
    using LongClickHandler = std::function<bool(IsoTransform&)>;

    Vec3 Position() const { return position_; }
    void setPosition(Vec3 position);
    void Translate(Vec3 way) { setPosition(position_ + way); }
    Vec3 Size() const { return size_; }
    void setSize(Vec3 size);
    Vec3 sortingAnchor;
    // Where it looks: degrees about the vertical; 0 is along z, and -135 towards the player.
    virtual float Rotation() const { return rotation_; }
    virtual void setRotation(float angle) { rotation_ = angle; }

    ColliderType colliderType = ColliderType::NoCollider;
    void updateCollider();

    ClickDelegate signalOnClick;
    LongClickHandler longClickHandler;
    LongClickHandler touchStartHandler;
    LongClickHandler touchEndHandler;
    bool handleClick();
    bool handleLongClick();
    void handleClickStart();
    void handleClickFinish();

    Ref<ClickAction> clickActionCache;
    UTweenable& tweenNode();

private:
    void onStart() override { resolve(); }
    void resolve();

    Vec3 position_;
    Vec3 size_{1, 1, 1};
    float rotation_ = 0;
    Ref<UTweenable> tweenNode_;
};

// Of somebody who can turn: his figure looks where he does.
class IsoTransform3D final : public IsoTransform {
public:
    static void describe(ComponentClass& c);

    Ref<Animator> animator;

    void setRotation(float angle) override;
};

} // namespace game
