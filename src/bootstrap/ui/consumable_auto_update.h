#pragma once

#include "bootstrap/fwd.h"
#include "engine/animation/clip_view.h"
#include "engine/frame/task.h"
#include "engine/objects/component.h"
#include "engine/scenes/template.h"
#include "engine/sound/sound_clip.h"

#include <cstdint>
#include <memory>

// The counter of something that the player has, into which prizes fly:
//
//     class VegetableCounter final : public ConsumableAutoUpdate {
//         void onStart() override {
//             auto& context = object().findOrAdd<RootSubjectContext>();
//             garden().vegetables.subscribe(context, [this] { refresh(); });
//         }
//         std::int32_t getCurrentCount() const override { return garden().vegetables.value(); }
//         void updateDisplay(std::int32_t newCount) override { … }
//     };
//
//     counter.flyFrom(bed, 3);               // before the player gets them: the number waits
//     garden().vegetables.setValue(has + 3); // and goes up when they arrive

namespace bootstrap {

// What flies.
class IConsumablePrizeFlyingPiece {
public:
    virtual ~IConsumablePrizeFlyingPiece() = default;
    virtual void onAnimationStarted() = 0;
    virtual void onAnimationFinished() = 0;
    virtual Object& object() const = 0;
    virtual UTweenable& tweenNode() const = 0;
};

class ConsumablePrizeFlyingPiece final : public Component, public IConsumablePrizeFlyingPiece {
public:
    static void describe(ComponentClass& c);

    void onAnimationStarted() override;
    void onAnimationFinished() override;
    Object& object() const override { return Component::object(); }
    UTweenable& tweenNode() const override;

    // Both may be left out: a clip that it plays on its way, and the sound of its arrival.
    Ref<ClipWidget> animationViewer;
    SkeletalClip animationClip;
    std::shared_ptr<const SoundClip> sound;
};

class IConsumableAutoUpdate {
public:
    virtual ~IConsumableAutoUpdate() = default;
    // Between the two only `addCount` and `subtractCount` move the number. Several may ask for it;
    // with the last one it catches up with what the player really has.
    virtual void enableAnimationMode() = 0;
    virtual void disableAnimationMode() = 0;
    virtual void subtractCount(std::int32_t amount) = 0;
    virtual void addCount(std::int32_t amount) = 0;
    // A new one beside the counter; none if it can't be made.
    virtual IConsumablePrizeFlyingPiece* createPrizePiece() = 0;
};

class ConsumableAutoUpdate : public Component, public IConsumableAutoUpdate {
public:
    static void describe(ComponentClass& c);

    // Shows what the player has now. To be called whenever that changes.
    void refresh();
    void refreshDisplay() { updateDisplay(displayedCount_); }

    void enableAnimationMode() override;
    void disableAnimationMode() override;
    void subtractCount(std::int32_t amount) override;
    void addCount(std::int32_t amount) override;
    IConsumablePrizeFlyingPiece* createPrizePiece() override;

    // Lets a piece fly here from where the player sees the object, and counts up when it arrives.
    Task<> flyFrom(const Object& from, std::int32_t amount);

    Ref<UTweenable> tweenNode; // what pulses: the counter itself, unless another is named
    Template flyingPrizePrefab;

protected:
    void onStart() override { refresh(); }

    // For a counter that reckons its number itself: `updateDisplay` then gets what was added, or 0.
    bool customCalculation_ = false;
    std::int32_t subtractCustom_ = 0; // what was last taken away then

private:
    // Negative while it isn't known: then nothing is drawn.
    virtual std::int32_t getCurrentCount() const = 0;
    virtual void updateDisplay(std::int32_t newCount) = 0;

    void updateCount(std::int32_t count);
    void pulse();

    std::int32_t animationModeRequests_ = 0;
    std::int32_t displayedCount_ = -1;
};

} // namespace bootstrap
