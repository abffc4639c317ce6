/*
 * Forward declarations, so that headers can name these types without including their definitions.
 */
#pragma once

#include "game/fwd.h"

namespace game {

class AimPanelProtocol;
class AnimationExtension;
class BasicAnimation;
struct FruitSprites;
struct LayerTexture;
struct ScoreColor;
class StateRouter;
class TableRenderer;
class TasksQueue;

} // namespace game
