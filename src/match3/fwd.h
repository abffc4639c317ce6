/*
 * Declares the types of the game without defining them, so that a header can use pointers,
 * references and function signatures without including the full definitions. Code that creates
 * such an object, reads a member or derives from the type still needs its real header. The empty
 * engine namespace is there because a using directive must name a namespace that is already
 * declared.
 */
#pragma once

// The names of the match-3 game, for headers that only mention them.

namespace engine {}

namespace framework {
// These have to be declared in their own namespace. Inside match3 they would be new, unrelated
// types, and the using directive would then make the plain names ambiguous or hide the real ones.
class JSONArray;
class JSONObject;
} // namespace framework

namespace match3 {

using namespace engine;
using namespace framework;

// board/model
struct Point;
struct Size;
struct LayerInfo;
class Cell;
class Fruit;
class MultiLayer;
class StringToInt;
class Table;

// board/level
struct AimInfo;
class AimList;
class AimPart;
class Collection;
struct ExtendedLevelInfo;
class ILevelInfoExtra;
class LevelInfo;
class ShuffleMatch3Core_LevelInfo;

// board/timeline
struct FallDownMovement;
struct StateArgument;
struct StateChange;
class StateId;
struct SwipeTaskArgument;
class TaskPlanner;
struct Timeframe;

// board/host
class Algorithm;
class AlgorithmExtension;
class AnimationInterface;
// A declaration is enough for a list of pointers, such as the std::vector<Feature*> that
// Replacements::needs returns.
class Feature;
class FeatureManager;
class ShuffleMatch3Input;
class UserInput;

// board/core
class BoosterStock;
class Core_Aims;
class Core_Boosters;
class Core_CalculateDetonation;
class Core_Detonation;
class Core_FallDown;
class Core_FindFigures;
class Core_FindMoves;
class Core_FruitPlacement;
class Core_FruitSpawn;
class Core_GameRunner;
class Core_Input;
class Core_Shuffle;
class Core_Solver;
class Core_Swipe;
class Figure;
class FigureDetonation;
class FindMoves;
struct FruitDetonationResult;
struct FruitsOffer;
struct GameMove;
class GameStatus;
struct LayerDetonationResult;
class Line;
struct MoveDownStats;
struct NewFruitTypeInfo;
struct ScorePoint;
class ShuffleMatch3Core;
struct SolverMoveStatistics;
struct SwipedPlaces;
struct SwipeInfo;

// board/pieces
class ComboUtils;
struct Default_DetonateInfo;
class Default_BonusScore;
class Default_Bomb;
class Default_Lines;
class Default_NormalFruit;
class Default_StartingBoosters;
class Default_SuperFruit;
class Default_XFour;
class DefaultFigureDetonation;
class DefaultSwipeCombos;
struct LineDetonationInfo;
struct SuperFruitDetonationInfo;
struct XFourDetonationInfo;

// features/base
class AutoCreateFruitsFeature;
class CustomFruit_AlgorithmExtension;
struct CustomFruit_Config;
struct Hit;
class Layers_AlgorithmExtension;
struct Layers_DetonationInfo;
class StandartLayers;

} // namespace match3
