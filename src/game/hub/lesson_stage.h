#pragma once

#include "game/farm/map/iso_input.h"
#include "game/scenes/block_gui.h"

namespace game {

class ChooseLevelScene;

// The hub and its map as a lesson needs them, for as long as this lives: no button can be pressed, the
// people are out of the way, the view stands still, and only what the lesson allows answers a tap. Then
// all is as it was before, however the lesson has ended.
class LessonStage {
public:
    struct Look {
        float zoomLevel = 0.3f;
        IsoInput::AllowClick isClickAllowed;
    };
    LessonStage(ChooseLevelScene& hub, Look look);
    ~LessonStage();
    LessonStage(const LessonStage&) = delete;
    LessonStage& operator=(const LessonStage&) = delete;

private:
    Ref<ChooseLevelScene> hub_;
    BlockGUI blockGUI_;
};

} // namespace game
