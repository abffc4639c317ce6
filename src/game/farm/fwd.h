/*
 * Names the farm's types, so that headers can hold pointers and references to them without
 * including their definitions.
 */
#pragma once

#include "game/fwd.h"

namespace game {

struct AnimalHouseInfo;
struct BarnCapacityInfo;
struct BarnProduct;
struct CompletedTask;
struct FactoryInfo;
struct FarmLevelUnlockedItem;
enum class FieldGrowingPhase;
struct FieldState;
class IsoBacking;
class PlayerBuilder;
struct ProductQuantity;
class SerGroup;
class SerObject;
class SerTask;
class SerTaskDay;
class WorldRenderer;

} // namespace game
