/*
 * Creates the helpers for the standard pieces and connects them to the core. The core asks this
 * extension for lists of swap processors, placers and detonation calculators, and gets member
 * functions bound to the helpers that `init` made, so `init` has to run before those lists are
 * asked for. A touched cell arrives in `detonateFruit`, which picks the helper by the type of the
 * piece. While a super, bomb or line effect runs, callbacks keep its kind and point in data
 * attached to the detonation, where features can read it.
 */
#include "match3/board/pieces/default_swipe_combos.h"

#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/standart_ids.h"

#include <functional>
#include <utility>

namespace match3 {

// `comboUtils` comes first because the constructors of the other helpers take its raw pointer.
void DefaultSwipeCombos::init() {
    comboUtils = std::make_unique<ComboUtils>(algorithm);
    ComboUtils* utils = comboUtils.get();
    superFruit = std::make_unique<Default_SuperFruit>(algorithm, utils);
    bomb = std::make_unique<Default_Bomb>(algorithm, utils);
    lines = std::make_unique<Default_Lines>(algorithm, utils);
    xFour = std::make_unique<Default_XFour>(algorithm, utils);
    detonations = std::make_unique<Default_NormalFruit>(algorithm, utils);
    bonusScore = std::make_unique<Default_BonusScore>(algorithm, utils);
    startingBoosters = std::make_unique<Default_StartingBoosters>(utils);

    // The hooks refer to the helpers through `std::ref` and do not own them, so they may be called
    // only while this extension is alive.
    ShuffleMatch3Core* core = utils->core;
    core->detonation.hookAddBonusScore =
        bind(std::ref(*bonusScore), &Default_BonusScore::addBonusScore);
    core->detonation.hookAddFruitColorsIfFew =
        bind(std::ref(*bonusScore), &Default_BonusScore::addFruitColorsIfFew);
    core->boosters.hookAddStartingBoosters =
        bind(std::ref(*startingBoosters), &Default_StartingBoosters::addStartingBoosters);

    using Type = DefaultFigureDetonation::FigureDetonationType;
    // Builds one handler for each kind. The type is captured by value, since the handler is called
    // long after `begins` has returned.
    auto begins = [](Type type) {
        return [type](Point p, FigureDetonation* info, int) {
            getDefaultInfo(info)->setNewTypeData(type, p);
        };
    };
    // One end handler serves all three kinds, as it clears the data whatever kind was set.
    auto ends = [](Point, FigureDetonation* info, int) { getDefaultInfo(info)->resetTypeData(); };
    // These accessors reach into `superFruit`, `bomb` and `lines`, so subscribing has to wait
    // until the helpers exist.
    beforeSuperFruitDetonationCallback() += begins(Type::SuperFruit);
    afterSuperFruitDetonationCallback() += ends;
    beforeBombDetonationCallback() += begins(Type::Bomb);
    afterBombDetonationCallback() += ends;
    beforeLineDetonationCallback() += begins(Type::Line);
    afterLineDetonationCallback() += ends;
}

// The x-four processor also accepts a super piece as its partner. The super processor therefore
// has to stand before it, or a swap of super and x-four would end as two plain hits instead of a
// hit on a whole colour.
std::vector<SwipeComboProcessor> DefaultSwipeCombos::getSwipeCombos() {
    return {member<&Default_SuperFruit::comboProcessor>(superFruit.get()),
            member<&Default_Lines::comboProcessor>(lines.get()),
            member<&Default_Bomb::comboProcessor>(bomb.get()),
            member<&Default_XFour::comboProcessor>(xFour.get())};
}

std::vector<PlaceSpecialFruitsInFigure> DefaultSwipeCombos::getSpecialFruitsPlacer() {
    return {member<&Default_SuperFruit::placeSuperInFigure>(superFruit.get()),
            member<&Default_Bomb::placeBombInFigure>(bomb.get()),
            member<&Default_Lines::placeLineInFigure>(lines.get()),
            member<&Default_XFour::placeXFourInFigure>(xFour.get())};
}

std::vector<FruitDetonationCalculator> DefaultSwipeCombos::getCalculatorFruit() {
    return {member<&DefaultSwipeCombos::detonateFruit>(this)};
}

// Asked for every cell that a detonation touches, so all five kinds are one question.
std::optional<FruitDetonationResult> DefaultSwipeCombos::detonateFruit(int delay,
                                                                       FigureDetonation* info,
                                                                       Point p, Cell* cell,
                                                                       bool isNeighbour) {
    // A cell that is only a neighbour of the hit gets no result here, and its piece stays as it
    // is.
    if (isNeighbour) {
        return std::nullopt;
    }
    // From here on the cell must hold a piece. The ids of the special types are handed out at run
    // time, so they cannot be the case labels of a switch.
    const int type = cell->fruit->type;
    if (type == StandartFruitType::Normal) {
        return detonations->normalFruit(delay, info, p, cell);
    }
    if (type == StandartFruitType::Line) {
        return lines->lineFruit(delay, info, p, cell);
    }
    if (type == StandartFruitType::Bomb) {
        return bomb->bombFruit(delay, info, p, cell);
    }
    if (type == StandartFruitType::Super) {
        return superFruit->superFruit(delay, info, p, cell);
    }
    if (type == StandartFruitType::XFour) {
        return xFour->xFourFruit(delay, info, p, cell);
    }
    // A piece of some other type is not handled here; the empty result says so.
    return std::nullopt;
}

Effects DefaultSwipeCombos::getAnimationExtensions() { return {DetonationEffect()}; }

std::vector<BoosterCallback> DefaultSwipeCombos::getApplyBooster() {
    return {member<&DefaultSwipeCombos::applyStandartBooster>(this)};
}

// The result tells whether the booster is one of the two kinds handled here, not what it did to
// the cell. The bomb booster goes to the normal piece helper, not to `bomb`.
bool DefaultSwipeCombos::applyStandartBooster(Point p, Booster booster) {
    if (booster == Booster::Stripes) {
        lines->applyLineBooster(p);
        return true;
    }
    if (booster == Booster::Bomb) {
        detonations->applyBombBooster(p);
        return true;
    }
    return false;
}

FruitDetonationResult DefaultSwipeCombos::createFruitNormalResult(Shared<Fruit> piece,
                                                                  int delay) const {
    return comboUtils->createFruitNormalResult(std::move(piece), delay);
}

void DefaultSwipeCombos::removePointFruit(int delay, FigureDetonation* info, Point p) {
    removePointFruitExtended(delay, info, p, false);
}

// Does nothing on a cell without a piece, even if a replacement was promised to it. Otherwise the
// old piece is removed like a normal one, and the cell ends up with the replacement or empty.
void DefaultSwipeCombos::removePointFruitExtended(int delay, FigureDetonation* info, Point p,
                                                  bool allowAutoReplace) {
    Cell* cell = algorithm->table->getCell(p);
    if (!Cell::hasFruit(cell)) {
        return;
    }
    // Stays null unless there is a replacement. If there is one, the record and the cell share the
    // same piece.
    Shared<Default_DetonateInfo> record;
    Shared<Fruit> replacement = allowAutoReplace ? info->getReplacementFruit(p) : nullptr;
    if (replacement) {
        record = make<Default_DetonateInfo>();
        record->replacementFruit = replacement;
    }
    // The old piece is read from the cell here, so the cell may be overwritten only afterwards.
    detonations->removePointAsNormalFruit(delay, info, p, cell->fruit, std::move(record));
    cell->fruit = std::move(replacement);
}

void DefaultSwipeCombos::addRandomFruit(int type, int delay, FigureDetonation* info, Point p,
                                        Cell* cell) {
    comboUtils->addRandomFruit(type, delay, info, p, cell);
}

void DefaultSwipeCombos::addCustomFruit(Shared<Fruit> piece, int delay, FigureDetonation* info,
                                        Point p, Cell* cell) {
    comboUtils->addCustomFruit(std::move(piece), delay, info, p, cell);
}

// The id of this data is private to the class, so features reach it through this method.
DefaultFigureDetonation* DefaultSwipeCombos::getDefaultInfo(FigureDetonation* info) {
    return info->getExtensionInfo<DefaultFigureDetonation>(extensionIdForFigureDetonation);
}

} // namespace match3
