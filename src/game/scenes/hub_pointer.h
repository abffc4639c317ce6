#pragma once

#include "engine/frame/task.h"
#include "engine/values/vector.h"
#include "game/scenes/fwd.h"
#include "game/scenes/tutorial/tutorial_config.h"

#include <string>

namespace game {

// How a tutorial of the hub points at a button. Places are relative to its middle.
struct HubPointer {
    Vec2 windowRadius;
    Vec2 arrowPlace;
    float arrowAngle = -45;
    float arrowSize = 150;
    TutorialHintPosition hintPosition = TutorialHintPosition::Center;
    float hintRaisedBy = 0; // above that
    TutorialTextBlockDesign textBlockDesign = TutorialTextBlockDesign::NoContinueButtonRight;
    bool showSkip = true;
    GGButton* wayOut = nullptr; // stays bright, too, for whoever goes on without
};

enum class PointerAnswer { Pressed, Skipped };

// Leaves only the button of that scene or pop-up bright, and waits until the player presses it or wants
// to go on without.
Task<PointerAnswer> pointAt(ISceneLayer& layer, Ref<GGButton> target, std::string text,
                            HubPointer look);

} // namespace game
