#pragma once

#include "engine/values/vector.h"
#include "game/fwd.h"

#include <optional>

namespace game {

// How high the heroine stands.
enum class TutorialHintPosition { Top = 0, Center = 1, Bottom = 2, UpperEdge = 3, Default = 1000 };

// "Right" is the side on which she stands.
enum class TutorialTextBlockDesign {
    WithContinueButton,
    NoContinueButton,
    WithContinueButtonRight,
    NoContinueButtonRight,
};

struct TutorialArrowConfig {
    // Where the arrow comes from, as seen from what it points at: 0 for the right, 90 for above.
    float arrowAngle = 0;
    float arrowSize = 50;
    Vec2 arrowPosition; // in the space of the scene
};

struct TutorialConfig {
    bool animateContinueButton = false;
    bool flipTutorialImage = false;
    TutorialHintPosition hintPosition = TutorialHintPosition::Default;
    bool skipOnBlackOverlayClick = false; // a click anywhere stands for the continue button
    TutorialTextBlockDesign textBlockDesign = TutorialTextBlockDesign::WithContinueButton;
    std::optional<TutorialArrowConfig> tutorialArrow;
    bool showSkip = true;
    int additionalDepth = 0; // above the scene's own
};

} // namespace game
