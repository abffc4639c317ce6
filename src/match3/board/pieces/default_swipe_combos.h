#pragma once

#include "match3/board/host/algorithm_extension.h"
#include "match3/board/pieces/combo_utils.h"
#include "match3/board/pieces/default_bomb.h"
#include "match3/board/pieces/default_bonus_score.h"
#include "match3/board/pieces/default_figure_detonation.h"
#include "match3/board/pieces/default_lines.h"
#include "match3/board/pieces/default_normal_fruit.h"
#include "match3/board/pieces/default_starting_boosters.h"
#include "match3/board/pieces/default_super_fruit.h"
#include "match3/board/pieces/default_x_four.h"
#include "match3/fwd.h"

#include <memory>
#include <optional>
#include <vector>

namespace match3 {

inline const Effect<> DetonationEffect{"Detonation"};

// The standard pieces in a game, and what features need of them: removing and adding pieces in the
// usual way, and a place in the special pieces' effects (`combos->beforeLineDetonationCallback() +=
// ...`).
//
// Pieces swapped together; the processors are asked in the order super, line, bomb, x-four.
//   super + super               rays to every cell
//   super + line, bomb          all of that colour become such, and go off from the top down
//   super + x-four, normal      all of that colour go off
//   line + line                 a row and a column
//   line + bomb                 three columns, then three rows
//   bomb + bomb                 both explosions are five cells wide
//   x-four + x-four, line, bomb both go off at once
class DefaultSwipeCombos : public AlgorithmExtension {
public:
    static inline const int ID = assignExtensionID();

    std::unique_ptr<ComboUtils> comboUtils;
    std::unique_ptr<Default_SuperFruit> superFruit;
    std::unique_ptr<Default_Bomb> bomb;
    std::unique_ptr<Default_Lines> lines;
    std::unique_ptr<Default_XFour> xFour;
    std::unique_ptr<Default_NormalFruit> detonations;
    std::unique_ptr<Default_BonusScore> bonusScore;
    std::unique_ptr<Default_StartingBoosters> startingBoosters;

    int getId() const override { return ID; }
    void init() override;
    std::vector<SwipeComboProcessor> getSwipeCombos() override;
    std::vector<PlaceSpecialFruitsInFigure> getSpecialFruitsPlacer() override;
    std::vector<FruitDetonationCalculator> getCalculatorFruit() override;
    Effects getAnimationExtensions() override;
    std::vector<BoosterCallback> getApplyBooster() override;

    auto& beforeSuperFruitReplaceCallback() { return superFruit->beforeReplacingPoint; }
    auto& beforeSuperFruitDetonationCallback() {
        return superFruit->beforeSuperFruitDetonationCallback;
    }
    auto& afterSuperFruitDetonationCallback() {
        return superFruit->afterSuperFruitDetonationCallback;
    }
    auto& beforeBombDetonationCallback() { return bomb->beforeBombDetonationCallback; }
    auto& afterBombDetonationCallback() { return bomb->afterBombDetonationCallback; }
    auto& beforeErasingOtherInBombBomb() { return bomb->beforeErasingOtherInBombBomb; }
    auto& beforeLineDetonationCallback() { return lines->beforeLineDetonationCallback; }
    auto& afterLineDetonationCallback() { return lines->afterLineDetonationCallback; }
    auto& beforeErasingOtherInLineLine() { return lines->beforeErasingOtherInLineLine; }
    auto& beforeErasingOtherInLineBomb() { return lines->beforeErasingOtherInLineBomb; }

    FruitDetonationResult createFruitNormalResult(Shared<Fruit> piece, int delay) const;
    // Takes a cell's piece away. With `allowAutoReplace` the piece that was promised to the cell
    // comes.
    void removePointFruit(int delay, FigureDetonation* info, Point p);
    void removePointFruitExtended(int delay, FigureDetonation* info, Point p,
                                  bool allowAutoReplace);
    void addRandomFruit(int type, int delay, FigureDetonation* info, Point p, Cell* cell);
    void addCustomFruit(Shared<Fruit> piece, int delay, FigureDetonation* info, Point p,
                        Cell* cell);

    // Which special piece's effect is running in the detonation.
    static DefaultFigureDetonation* getDefaultInfo(FigureDetonation* info);

private:
    std::optional<FruitDetonationResult> detonateFruit(int delay, FigureDetonation* info, Point p,
                                                       Cell* cell, bool isNeighbour);
    bool applyStandartBooster(Point p, Booster booster);

    static inline const int extensionIdForFigureDetonation = FigureDetonation::getExtensionId();
};

} // namespace match3
