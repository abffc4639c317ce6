#pragma once

#include "engine/animation/skeletal_clip.h"
#include "engine/objects/component.h"
#include "framework/signals/signals.h"
#include "game/fwd.h"

namespace game {

// The heroine at the end of a won level: she fills her jar and holds it up, and later puts it down
// and claps.
class GirlEndLevel final : public Component {
public:
    static void describe(ComponentClass& c);

    SkeletalClip clipStart;
    SkeletalClip clipLoopJar;
    SkeletalClip clipDown;
    SkeletalClip clipLoopClap;
    Ref<ClipWidget> clipRenderer;
    // The jar is full. The score waits for this, so it comes whatever clip is missing.
    SignalVoid signalStartAnimationEnded;

    void showJarAnimation();
    void hideJarAnimation();
    void showLoopJarAnimation();
    void showLoopClapAnimation();

private:
    void playOnce(const SkeletalClip& clip, const char* name, void (GirlEndLevel::*then)());
    void playLooped(const SkeletalClip& clip, const char* name);
};

} // namespace game
