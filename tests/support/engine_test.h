#pragma once

#include "engine/engine_loop.h"
#include "engine/frame/clock.h"
#include "engine/objects/object.h"
#include "engine/values/random.h"

#include <gtest/gtest.h>

// The fixture of every test that needs objects, frames or process-wide values. Each test begins
// like a fresh start of the game, with time that only the test moves.
class EngineTest : public testing::Test {
public:
    EngineTest() { startAnew(); }
    ~EngineTest() override { startAnew(); }

    // One frame.
    void step(float seconds = 1.0f / 60) {
        clock.pass(seconds);
        engine::runFrame(seconds);
    }
    // Frames of a usual length until so much time has passed.
    void play(float seconds) {
        for (double end = clock.gameTime() + seconds - 1e-6; clock.gameTime() < end;) {
            step();
        }
    }
    // Frames without time until everything asked of the pool and of the disk has arrived.
    void settle() {
        do {
            engine::waitForLoads();
            step(0);
        } while (engine::isLoading());
        step(0);
    }

    engine::ScriptedClock clock;

private:
    static void startAnew() {
        engine::resetProcess();
        engine::seedGlobalRandom(1);
    }
    engine::ClockScope scope_{clock};
};
