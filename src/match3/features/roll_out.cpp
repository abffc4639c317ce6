/*
 * Carries a bottom layer across the board along with detonations, and lets an obstacle leave that
 * layer behind. For a cell that a detonation reaches, the calculator asks whether the figure holds
 * an open carpeted cell or whether the running special effect brings carpet, and if so lays one
 * layer and reports it to the aim. Callbacks around the special pieces keep the type and centre of
 * the running effect in the detonation's extension info, which the calculator reads. The
 * obstacle's extension adds its carpet directly and so passes the aim by.
 */
#include "match3/features/roll_out.h"

#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/default_swipe_combos.h"
#include "match3/features/base/layers_algorithm_extension.h"

#include <algorithm>

namespace match3 {

namespace {

using Effect = DefaultFigureDetonation::FigureDetonationType;

class RollOutAlgorithmExtension : public Layers_AlgorithmExtension {
public:
    using Layers_AlgorithmExtension::Layers_AlgorithmExtension;

    // The callbacks of followEffects are added on top of what the base sets up. The preference for
    // the xFour piece is evaluated at each call, so carpet laid during the game is taken into
    // account, and without the aim it is false everywhere.
    void init() override {
        Layers_AlgorithmExtension::init();
        followEffects();
        standartCombinations->xFour->prefersFreeCells = [this](Point start) {
            return core->aims.hasAimWithType(config.aimInfo->taskType) &&
                   algorithm->table->getCell(start)->getLayer(layerId) > 0;
        };
    }
    std::vector<LayerDetonationCalculator> getBottomLayersCalculator() override {
        return {[this](int delay, FigureDetonation* info, Point p, Cell*, bool) {
            // The figure is asked first: one open carpeted cell in it is enough for every cell
            // that the detonation reaches, whichever effect is running. Only otherwise do the
            // effect's type and centre decide.
            if (figureHasRollOut(*info) || effectBringsRollOut(p, info)) {
                rollOut(p, delay, info);
            }
            return std::optional<LayerDetonationResult>(); // the hit goes on
        }};
    }

    // False where there is carpet already.
    bool addRollOut(const Hit& at) {
        // Keeps the carpet at one layer per cell. The result tells rollOut whether the cell is
        // new, so a cell that several effects reach is counted once.
        if (at.cell->getLayer(layerId) > 0) {
            return false;
        }
        addLayerSinglePoint(at, {.notify_statistics = true});
        return true;
    }

private:
    // Special pieces set each other off: the innermost effect is the one that brings carpet.
    void followEffects() {
        auto begins = [this](Effect effect) {
            return [this, effect](Point p, FigureDetonation* info, int delay) {
                // This must run before setNewTypeData, while the data still describes the effect
                // that hit this piece. If a bomb on carpet sets off a line piece at (5, 3), that
                // cell is first carpeted on the bomb's behalf, and then the line starts from a
                // carpeted centre and carries the carpet on.
                if (effectBringsRollOut(p, info)) {
                    rollOut(p, delay, info);
                }
                effectsOf(info)->setNewTypeData(effect, p);
            };
        };
        auto ends = [](Point, FigureDetonation* info, int) { effectsOf(info)->resetTypeData(); };
        DefaultSwipeCombos& combos = *standartCombinations;
        combos.beforeSuperFruitDetonationCallback() += begins(Effect::SuperFruit);
        combos.afterSuperFruitDetonationCallback() += ends;
        combos.beforeBombDetonationCallback() += begins(Effect::Bomb);
        combos.afterBombDetonationCallback() += ends;
        combos.beforeLineDetonationCallback() += begins(Effect::Line);
        combos.afterLineDetonationCallback() += ends;

        // Here the centre comes as an argument, so the type data isn't consulted: the replaced
        // cell gets carpet if the super piece stood on open carpet.
        combos.beforeSuperFruitReplaceCallback() +=
            [this](Point p, int delay, Point center, FigureDetonation* info) {
                if (isPointHasRollOutOnIt(center, *info)) {
                    rollOut(p, delay, info);
                }
            };

        // The figure is the cell of the piece that was swapped.
        auto erasesPartner = [this](Point p, FigureDetonation* info, int delay) {
            if (figureHasRollOut(*info)) {
                rollOut(p, delay, info);
            }
        };
        combos.beforeErasingOtherInBombBomb() += erasesPartner;
        combos.beforeErasingOtherInLineLine() += erasesPartner;
        combos.beforeErasingOtherInLineBomb() += erasesPartner;
    }

    static DefaultFigureDetonation* effectsOf(FigureDetonation* info) {
        return info->getExtensionInfo<DefaultFigureDetonation>(extensionIdForFigureDetonation);
    }

    void rollOut(Point p, int delay, FigureDetonation* info) {
        Cell* cell = algorithm->table->getCell(p);
        // The order matters: addRollOut reads the cell's layers, so the cell has to pass the check
        // first, and the aim is told only when a layer was really added.
        if (Cell::canDetonateCell(cell) && addRollOut({delay, info, p, cell})) {
            core->aims.onAimIsCollected(delay, info, p, config.aimInfo->taskType, 0);
        }
    }

    // Carpet under an obstacle doesn't spread, nor does it in the detonation that removes the
    // obstacle.
    bool isPointHasRollOutOnIt(Point p, const FigureDetonation& info) const {
        // Both the present cell and its copy from before the detonation have to be open. When a
        // detonation has just removed an obstacle, the cell is open by now, but its copy still
        // blocks, so the answer is false. Without a copy the present state decides alone.
        const Cell* cell = algorithm->table->getCell(p);
        const Cell* before = info.detonatedTopLayersBeforeDetonation.find(p);
        auto isOpen = [](const Cell& c) { return !c.blockDetonation && !c.blockMovement; };
        return cell && cell->getLayer(layerId) > 0 && isOpen(*cell) && (!before || isOpen(*before));
    }

    bool figureHasRollOut(const FigureDetonation& info) const {
        return std::any_of(info.figurePoints.begin(), info.figurePoints.end(),
                           [&](Point p) { return isPointHasRollOutOnIt(p, info); });
    }

    // The centre is read only for the special types. A normal detonation brings nothing here, as
    // its figure has already been looked at by figureHasRollOut.
    bool effectBringsRollOut(Point p, FigureDetonation* info) const {
        const DefaultFigureDetonation& effect = *effectsOf(info);
        switch (effect.type()) {
        case Effect::Normal:
            return false;
        case Effect::Line:
            return isAfterRolledOutOnTheLineWay(p, *effect.specialFruitDetonationCenter(), *info);
        case Effect::Bomb:
        case Effect::SuperFruit:
            return isPointHasRollOutOnIt(*effect.specialFruitDetonationCenter(), *info);
        }
        return false;
    }

    // Looks only at the cells between p and the centre, so carpet spreads outward and not back.
    // With the centre at (2, 4) and carpet at (4, 4), the cell (5, 4) finds carpet on its way,
    // while (3, 4) finds none. A cell that shares neither row nor column with the centre isn't on
    // the line at all.
    bool isAfterRolledOutOnTheLineWay(Point p, Point center, const FigureDetonation& info) const {
        if (p.x != center.x && p.y != center.y) {
            return false;
        }
        bool found = false;
        Line(p, center).forEach([&](Point way) { found |= isPointHasRollOutOnIt(way, info); });
        return found;
    }

    static inline const int extensionIdForFigureDetonation = FigureDetonation::getExtensionId();
};

class RollOutCreator_AlgorithmExtension : public Layers_AlgorithmExtension {
public:
    using Layers_AlgorithmExtension::Layers_AlgorithmExtension;

private:
    // Only the last layer leaves carpet: an obstacle of three layers passes here with 2 and 1
    // remaining and nothing happens, then with 0 the carpet is laid. It calls addRollOut and not
    // rollOut, hence no progress for the aim.
    void onLayerRemoved(const Hit& hit, int remaining) override {
        if (remaining == 0) {
            algorithm->getExtension<RollOutAlgorithmExtension>(RollOutFeature.config.extensionId)
                ->addRollOut(hit);
        }
    }
};

} // namespace

StandartLayers RollOutFeature{{
    .featureName = "RollOut",
    .levelInfoField = "rollOut",
    .layerInfo = {.allowNeigboorDetonation = true, .isBottomLayer = true},
    .aim = "RollOut",
    .noDetonation = true,
    .algorithmCreator = creates<RollOutAlgorithmExtension>,
    .drawOrder = 200,
    .showNewImmediate = true,
    .showDetonationEffect = false,
}};

// onLayerRemoved uses the carpet's extension without a null check, so this feature depends on
// RollOutFeature being in the game, which .needs declares.
StandartLayers RollOutCreatorFeature{{
    .featureName = "RollOutCreator",
    .levelInfoField = "rollOutCreator",
    .layerInfo = {.blockMovement = true,
                  .blockDetonation = true,
                  .allowFruitBelow = false,
                  .allowNeigboorDetonation = true,
                  .isTopLayer = true,
                  .solverScoreCreate = -0.05F,
                  .solverScoreRemove = 0.4F},
    .needs = {&RollOutFeature},
    .algorithmCreator = creates<RollOutCreator_AlgorithmExtension>,
    .drawOrder = 400,
}};

} // namespace match3
