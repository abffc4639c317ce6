#include "engine/engine_loop.h"

#include "engine/frame/clock.h"
#include "engine/frame/routine.h"
#include "engine/frame/thread_pool.h"
#include "engine/input/input.h"
#include "engine/objects/messages.h"
#include "engine/objects/object_world.h"
#include "engine/scenes/scene.h"
#include "engine/sound/sound_mixer.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/touch.h"
#include "engine/values/process_value.h"

namespace engine {

namespace {

ProcessValue<Claim> background;

} // namespace

void runFrame(float seconds) {
    gameClock().beginFrame(seconds);
    ObjectWorld& world = ObjectWorld::instance();
    detail::Scheduler& routines = detail::Scheduler::instance();
    beginFrameOfOtherThreads();
    input().beginFrame();
    deliverMessages();
    uiTouches().update();
    advanceSceneLoads();
    world.start();
    world.update();
    routines.run();
    deliverInFrame();
    routines.run();
    world.lateUpdate();
    world.start();
    updateLayout();
    world.bury();
}

void pauseApplication(bool paused) {
    // The last frames of a game that ends are seen by nobody: nothing shall come in them either.
    *background = paused ? uiTouches().pause() : nullptr;
    if (paused) {
        input().cancelPresses();
    }
    soundMixer().enterBackground(paused);
    ObjectWorld::instance().pause(paused);
}

void focusApplication(bool focused) { ObjectWorld::instance().focus(focused); }

bool isLoading() { return isPoolBusy() || isSceneLoading(); }

void waitForLoads() { waitForPool(); }

void resetProcess() {
    ObjectWorld::instance().destroyAll();
    // The pool's work may still refer to what is dropped next; what it brings back is thrown away.
    endWorkOfOtherThreads();
    dropMessages();
    ProcessValueBase::dropAll();
}

} // namespace engine
