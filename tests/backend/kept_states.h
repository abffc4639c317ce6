#pragma once

#include "engine/frame/clock.h"
#include "game/scenes/game_scene.h"

#include <algorithm>
#include <deque>
#include <string>
#include <utility>
#include <vector>

namespace backend {

using namespace engine;
using namespace game;

// Each state of the record since the game began. What a sudden end leaves is never half of a change, and
// nothing older than the last change of scene.
class KeptStates {
public:
    void begin(std::string state) {
        seen_.assign(1, std::move(state));
        kept_ = 0;
        changes_.clear();
        scene_ = GameScene::activeScene();
    }
    void add(std::string state) {
        if (state != seen_.back()) {
            seen_.push_back(std::move(state));
        }
    }
    // After each frame.
    void watchScene() {
        // A change of scene is over soon after the new one has come; then all of before it must be kept.
        constexpr double duration = 2;
        double now = gameClock().realTime();
        if (scene_ != GameScene::activeScene()) {
            scene_ = GameScene::activeScene();
            changes_.emplace_back(now, std::ssize(seen_) - 1);
        }
        while (!changes_.empty() && changes_.front().first + duration < now) {
            kept_ = changes_.front().second;
            changes_.pop_front();
        }
    }

    const std::string& last() const { return seen_.back(); }
    std::vector<std::string> possible() const { return {seen_.begin() + kept_, seen_.end()}; }

private:
    std::vector<std::string> seen_;
    std::ptrdiff_t kept_ = 0;
    std::deque<std::pair<double, std::ptrdiff_t>> changes_; // when, and what was seen last before
    Ref<GameScene> scene_;
};

} // namespace backend
