#pragma once

#include "engine/drawing/image.h"

// What the player sees just now, for failures that no text explains. Drawn without a display, so it is
// slow and not smoothed.
engine::Image pictureOfScreen();
