#pragma once

#include "framework/tweens/tween_manager.h"
#include "support/engine_test.h"

#include <string>

namespace framework {

// A view with its driver and one node, played in frames of a tenth of a second.
class TweenTest : public EngineTest {
public:
    UTweenable& makeNode(std::string name) {
        return Object::create(std::move(name)).add<UTweenable>();
    }
    void playTenths(int count) {
        for (int i = 0; i < count; ++i) {
            step(0.1f);
        }
    }
    CallbackVoid notes(std::string text) {
        return [this, text] { noted += text; };
    }
    // An action that writes its letter when it has ended.
    UTweenActionPtr noting(std::string letter, float duration = 0.1f) {
        UTweenActionPtr action = DelayTime(duration);
        action->onEnd.AddListener([this, letter](bool success) {
            noted += success ? letter : "(" + letter + " stopped)";
        });
        return action;
    }

    std::string noted;
    Ref<UTweenManager> tween = &Object::create("view").add<UTweenManager>();
    Ref<UTweenable> node = &makeNode("node");
};

} // namespace framework
