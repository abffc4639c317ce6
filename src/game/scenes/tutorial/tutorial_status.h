#pragma once

#include <string>
#include <utility>

namespace game {

// How far a tutorial has come. Nothing of it is stored.
class TutorialStatus {
public:
    explicit TutorialStatus(std::string tutorialId) : tutorialId(std::move(tutorialId)) {}

    const std::string tutorialId;

    int getStep() const { return active_step_; }
    void moveToStep(int step) { active_step_ = step; }
    bool isFinished() const { return finished_; }
    void fullTutorialPassed() { finished_ = true; }
    void fullTutorialSkipped() { finished_ = true; }

private:
    int active_step_ = 1;
    bool finished_ = false;
};

} // namespace game
