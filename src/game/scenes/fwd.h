#pragma once

#include "game/fwd.h"

namespace game {

class CandyButton;
class CandyLabel;
class GGButton;
class GameScene;
class ISceneLayer;
class LoadingOverlay;
class LoadingScene;
struct MiniRouteParams;
class PopUp;
class StateLayout;
class ToastViewer;
class Tutorial;

} // namespace game
