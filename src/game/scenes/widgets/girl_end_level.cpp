/*
 * Plays four clips on one renderer, in two chains: the start clip leads to the loop with the jar,
 * and the clip that puts it down leads to the clapping. A call from outside begins each chain, and
 * the end of its first clip calls the loop.
 */
#include "game/scenes/widgets/girl_end_level.h"

#include "engine/animation/clip_view.h"
#include "engine/objects/field_kinds.h"
#include "engine/values/log.h"

#include <fmt/format.h>

namespace game {

void GirlEndLevel::describe(ComponentClass& c) {
    c.required("clipStart", &GirlEndLevel::clipStart);
    c.required("clipLoopJar", &GirlEndLevel::clipLoopJar);
    c.required("clipDown", &GirlEndLevel::clipDown);
    c.required("clipLoopClap", &GirlEndLevel::clipLoopClap);
    c.required("clipRenderer", &GirlEndLevel::clipRenderer);
}

void GirlEndLevel::showJarAnimation() {
    playOnce(clipStart, "ClipStart", &GirlEndLevel::showLoopJarAnimation);
}

void GirlEndLevel::showLoopJarAnimation() {
    playLooped(clipLoopJar, "ClipLoopJar");
    // Reached also without a valid loop clip, as playLooped then just logs and returns. A direct
    // call of this method sends the signal too.
    signalStartAnimationEnded.Invoke();
}

void GirlEndLevel::hideJarAnimation() {
    playOnce(clipDown, "ClipDown", &GirlEndLevel::showLoopClapAnimation);
}

void GirlEndLevel::showLoopClapAnimation() { playLooped(clipLoopClap, "ClipLoopClap"); }

void GirlEndLevel::playOnce(const SkeletalClip& clip, const char* name,
                            void (GirlEndLevel::*then)()) {
    if (!clip.isValid()) {
        // There is no return here, unlike in playLooped: the renderer must still report an end, or
        // the next step would not be called.
        logError(fmt::format("{} in GirlEndLevel is missing", name));
    }
    clipRenderer->setClip(clip);
    clipRenderer->playOnce(bind(this, then)); // ends at once when there is nothing to play
}

void GirlEndLevel::playLooped(const SkeletalClip& clip, const char* name) {
    if (!clip.isValid()) {
        logError(fmt::format("{} in GirlEndLevel is missing", name));
        // Nothing waits for a loop to end, so the renderer can keep the clip it has.
        return;
    }
    clipRenderer->setClip(clip);
    clipRenderer->playLooped();
}

} // namespace game
