#pragma once

#include "engine/fwd.h"
#include "framework/fwd.h"

#include <memory>

// The bootstrap library speaks the framework's words without naming them each time.
namespace bootstrap {
using namespace framework;

class BackOverlay;
class ConsumableAutoUpdate;
class IGameScene;
class ISceneLoadingWidget;
class ISkelderGameApi;
class RoutesLocker;
class TabSwitcher;
using SkelderGameApiPtr = std::shared_ptr<ISkelderGameApi>;
} // namespace bootstrap
