/*
 * Keeps a shared list of scenes on their way and takes them further when the engine loop asks.
 * loadScene() adds a SceneLoad; advanceSceneLoads() gives it a share of the frame until its layout
 * is done and it may wake, then creates the root and drops the load from the list. A failure is
 * kept in the load, thrown to whoever asks about it, and ends it.
 */
#include "engine/scenes/scene.h"

#include "engine/frame/clock.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"

#include <vector>

namespace engine {

namespace {

ProcessValue<std::vector<std::shared_ptr<SceneLoad>>> loads;

// What a load takes of a frame for which nobody asked.
constexpr double ownBudget = 0.004;

// The progress of a scene that only has to wake: not below 0.9 for those who compare doubles
// either.
constexpr float readyToWake = 0.9000001f;

} // namespace

std::shared_ptr<SceneLoad> loadScene(std::string name, bool heldBack) {
    auto load = std::make_shared<SceneLoad>();
    load->allowed_ = !heldBack;
    try {
        load->layout_ = std::make_unique<LayoutLoad>(name);
        load->layout_->takeFurther();
    } catch (...) {
        load->failure_ = std::current_exception();
        logFailure(load->failure_);
    }
    loads->push_back(load);
    return load;
}

Object& openScene(std::string_view name) { return Template::named(name).create(); }

void SceneLoad::check() const {
    if (failure_) {
        std::rethrow_exception(failure_);
    }
}

float SceneLoad::progress() {
    check();
    if (done_) {
        return 1;
    }
    try {
        return layout_->progress() * readyToWake;
    } catch (...) {
        failure_ = std::current_exception();
        throw;
    }
}

bool SceneLoad::isDone() const {
    check();
    return done_;
}

void SceneLoad::advance() {
    try {
        double start = gameClock().stopwatch();
        // Builds one layout even if that alone exceeds the budget, as the clock is compared
        // afterwards.
        while (layout_->takeFurther() && gameClock().stopwatch() - start < ownBudget) {
        }
        if (layout_->isDone() && allowed_) {
            root_ = &layout_->result().create();
            done_ = true;
        }
    } catch (...) {
        failure_ = std::current_exception();
        logFailure(failure_);
    }
}

void advanceSceneLoads() {
    if (loads->empty()) {
        return;
    }
    // Runs over a copy, so that a loadScene() during the loop can't upset it.
    for (const std::shared_ptr<SceneLoad>& load : std::vector(*loads)) {
        if (!load->failure_ && !load->done_) {
            load->advance();
        }
    }
    std::erase_if(*loads, [](const auto& load) { return load->done_ || load->failure_; });
}

bool isSceneLoading() {
    for (const std::shared_ptr<SceneLoad>& load : *loads) {
        // failure_ is asked first, since layout_ may be missing after a failed start. A scene that
        // is held back counts until its layout is done, not while it waits for permission.
        if (!load->failure_ && (load->allowed_ || !load->layout_->isDone())) {
            return true;
        }
    }
    return false;
}

} // namespace engine
