#pragma once

#include "game/fwd.h"

namespace game {

struct FeatureSprite;
class GlobalIconStorage;
class IconStorage;
class ResourceHolder;
struct TableObject;
class TableSprite;

} // namespace game
