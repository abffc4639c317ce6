#pragma once

#include "engine/objects/component.h"
#include "engine/values/vector.h"
#include "game/scenes/fwd.h"

#include <functional>
#include <map>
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
    // Presses each button that he meets at least once, wherever it leads, and looks what it does.
    bool isCurious = false;
    bool wantsToLose = false;
    bool isFarmer = false;           // looks after his farm before he plays on
    std::vector<std::string> wishes; // what he rather presses than anything else, with its screen
    std::function<std::string()> outside; // what he would notice besides the screen

    // What outlives the game, when he starts it again.
    struct Memory {
        int presses = 0;
        std::vector<std::string> diary; // the last ones
        // Each button with its screen, and each chore of a farmer: how often he has tried it, and what
        // was wrong with the button.
        std::map<std::string, int> tried;
        std::map<std::string, std::string> faults;
    };
    std::shared_ptr<Memory> memory = std::make_shared<Memory>();

private:
    struct Choice {
        GGButton* button;
        Vec2 pixel;
        float worth;
    };

    // What he saw before he pressed a button, until it has done something.
    struct Expectation {
        std::string button;
        std::string seen;
        double since;
    };

    void onStart() override;
    void onUpdate() override;
    void decide();
    bool isWaiting(const std::string& seen);
    const Choice* untried(const std::vector<Choice>& possible) const;
    void lookForCovered();
    bool swipe();
    std::vector<Choice> choices() const;
    static std::string nameOf(const GGButton& button);
    static std::string describe(const GGButton& button);
    float worthOf(const GGButton& button) const;
    void pressButton(const Choice& choice);
    void press(Vec2 from, std::vector<Vec2> way);
    void note(std::string what);

    double next_ = 0;
    std::vector<Vec2> way_; // where the finger still goes before it is lifted
    int heldFrames_ = 0;
    std::string seen_;    // when he looked last
    int hesitations_ = 0; // looks since the last press at something that doesn't come to rest
    std::optional<Expectation> expected_;
    std::map<std::string, std::string> covered_; // buttons that lay under nothing visible then
};

} // namespace game
