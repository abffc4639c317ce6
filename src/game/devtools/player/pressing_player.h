#pragma once

#include "engine/objects/component.h"
#include "engine/values/vector.h"
#include "game/fwd.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace game {

// Plays the game with a finger alone, like somebody who has never seen it: it presses what can be
// pressed, and swipes where the solver would. Whatever it does goes through the real hit test, so it
// gets stuck where a player would.
class PressingPlayer final : public Component {
public:
    float pause = 0.5f;                            // between two presses, in seconds
    std::function<bool(const GGButton&)> mayPress; // every button, without one

    // What outlives the game, when he starts it again.
    struct Memory {
        int presses = 0;
        std::vector<std::string> diary; // the last ones
    };
    std::shared_ptr<Memory> memory = std::make_shared<Memory>();

private:
    struct Choice {
        GGButton* button;
        Vec2 pixel;
        float worth;
    };

    void onStart() override;
    void onUpdate() override;
    void decide();
    bool swipe();
    std::vector<Choice> choices() const;
    static std::string describe(const GGButton& button);
    float worthOf(const GGButton& button) const;
    void press(Vec2 from, Vec2 to);
    void note(std::string what);

    double next_ = 0;
    std::optional<Vec2> held_; // where the finger goes before it is lifted
    int heldFrames_ = 0;
};

} // namespace game
