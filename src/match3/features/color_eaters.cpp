/*
 * Runs the creatures' turn after a player's move. Each cell with an eater is listed as either free
 * or dizzy; a hit moves it from the first list to the second. When the move finishes, act lets the
 * free ones eat and jump, then wakes the dizzy ones that were not hit. Layers, lists and animation
 * records have to change together, since the lists are what act goes by.
 */
#include "match3/features/color_eaters.h"

#include "framework/values/random.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/default_swipe_combos.h"
#include "match3/features/base/layers_algorithm_extension.h"

#include <algorithm>

namespace match3 {

namespace {

constexpr int JUMP_TIME = 500;
// One full turn: eight directions at 150 each make 1200. A change to one of these numbers or to
// the list of directions calls for a change to the others.
constexpr int EATING_DURATION = 1200;
constexpr int EAT_SINGLE_POINT_DURATION = 150;

// The eater turns around once and takes what it can eat when it looks there.
constexpr Point eatPointsList[] = {{-1, 0}, {-1, 1}, {0, 1},  {1, 1},
                                   {1, 0},  {1, -1}, {0, -1}, {-1, -1}};

bool contains(const PointList& points, Point p) {
    return std::find(points.begin(), points.end(), p) != points.end();
}

struct ColorEaterInPlay {
    bool listeningMove = false; // the player's move is running
    // Together with the dizzy list this holds the eaters' cells; init puts them all here.
    PointList freeColorEaters;
    PointList dizzyColorEaters;
    PointList dizzyDuringThisMove; // hit since the move began
};

class ColorEater_AlgorithmExtension : public Layers_AlgorithmExtension {
public:
    explicit ColorEater_AlgorithmExtension(const ColorEaterFeature& kind)
        : Layers_AlgorithmExtension(kind.config), kind(kind) {}

    void init() override {
        Layers_AlgorithmExtension::init();
        play.freeColorEaters = getLayerPoints();
    }
    std::vector<DetonationStartCallback> getDetonationStartCallbacks() override {
        // Only a player's start empties the list of hits, so hits from later cycles of the same
        // move still count.
        return {[this](bool user_initiated) {
            if (user_initiated) {
                play.listeningMove = true;
                play.dizzyDuringThisMove.clear();
            }
        }};
    }
    std::vector<DetonationFinishedCallback> getDetonationFinishedCallbacks() override {
        return {[this](bool has_something_detonated) {
            return play.listeningMove && has_something_detonated && act();
        }};
    }
    Effects getAnimationExtensions() override { return {ColorEaterEffect(kind)}; }

private:
    // Each hit is noted, even on an eater that is dizzy already, because a fresh hit prolongs the
    // dizziness. The erase succeeds only for a free eater, so the change of list and the animation
    // happen once.
    void onLayerUnderDetonation(const Hit& hit) override {
        play.dizzyDuringThisMove.push_back(hit.point);
        if (std::erase(play.freeColorEaters, hit.point) > 0) {
            play.dizzyColorEaters.push_back(hit.point);
            auto dizzy = make<Layers_DetonationInfo>();
            dizzy->layerId = layerId;
            hit.info->addAnimationAction(hit.point, StateChange::create(kind._dizzy_state,
                                                                        hit.point, 0, hit.delay, 0,
                                                                        std::move(dizzy), false));
        }
    }

    // True when the board has changed.
    bool act() {
        // Cleared before anything else, so that further finishes in the same move do not give the
        // eaters a second turn.
        play.listeningMove = false;
        int start = algorithm->taskPlanner.lastTaskEndFrame;

        // A copy, because it gets sorted and because jump rewrites entries of the original. Eaters
        // with a lower y go first; those with equal y keep their order.
        PointList eaters = play.freeColorEaters;
        std::stable_sort(eaters.begin(), eaters.end(), [](Point a, Point b) { return a.y < b.y; });
        bool acted = false;
        for (Point eater : eaters) {
            // With |= the call is made for each eater, even after one has already acted.
            acted |= eatAndJump(start, eater);
        }

        // Copied because removeDizziness erases from the original. It runs after the free eaters'
        // turn, so an eater hit in move 1 and spared in move 2 wakes at the end of move 2 and acts
        // again at the end of move 3.
        PointList dizzy = play.dizzyColorEaters;
        for (Point eater : dizzy) {
            if (!contains(play.dizzyDuringThisMove, eater)) {
                removeDizziness(start, eater);
            }
        }
        return acted;
    }

    // Looks at the eight neighbours in turn: pieces of its own colour are eaten, plain pieces of
    // other colours become places to jump to. Returns false when it found neither.
    bool eatAndJump(int delay, Point eater) {
        auto info = FigureDetonation::createFromPoint(eater);
        PointList jumpPoints;
        bool eats = false;
        int turned = 0;
        for (Point offset : eatPointsList) {
            Point p = eater + offset;
            const Cell* cell = algorithm->table->getCell(p);
            if (canJumpToCell(cell)) {
                if (cell->fruit->color == kind.color) {
                    // The removal is timed to the moment the eater faces the piece: one in the
                    // third direction goes at delay + 300.
                    standartCombinations->removePointFruit(delay + turned, info, p);
                    eats = true;
                } else {
                    jumpPoints.push_back(p);
                }
            }
            // Grows for directions with nothing to eat as well, to stay in step with the turning.
            turned += EAT_SINGLE_POINT_DURATION;
        }
        if (eats) {
            info->addAnimationAction(eater,
                                     StateChange::create(kind._eat_state, eater, EATING_DURATION,
                                                         delay, 0, nullptr, true));
            // The jump waits for the whole turn, however few pieces were eaten; without a meal it
            // starts at once.
            delay += EATING_DURATION;
        }
        if (!jumpPoints.empty()) {
            jump(delay, info, eater, URandom::getArrayRandomElement(jumpPoints));
        }
        core->calculateDetonation.sendToAnimation(info);
        return eats || !jumpPoints.empty();
    }

    // Serves both eating and jumping. hasFruit comes first, as the neighbour may lie outside the
    // board.
    static bool canJumpToCell(const Cell* cell) {
        return Cell::hasFruit(cell) && !cell->blockMovement &&
               cell->fruit->type == FruitType::Normal;
    }

    // Moves the layer in the model, the entry in the free list and the picture. The layer arrives
    // JUMP_TIME after it left. Without the replace, the next turn would start from the cell it has
    // left.
    void jump(int delay, FigureDetonation* info, Point from, Point to) {
        removeLayerSinglePoint({delay, info, from, algorithm->table->getCell(from)}, 1);
        addLayerSinglePoint({delay + JUMP_TIME, info, to, algorithm->table->getCell(to)}, {});
        std::replace(play.freeColorEaters.begin(), play.freeColorEaters.end(), from, to);
        info->addAnimationAction(from,
                                 StateChange::create(kind._jump_state, from, JUMP_TIME, delay, 0,
                                                     make<MovingLayer_Task>(from, to), false));
    }

    void removeDizziness(int delay, Point eater) {
        std::erase(play.dizzyColorEaters, eater);
        play.freeColorEaters.push_back(eater);
        auto info = FigureDetonation::createFromPoint(eater);
        info->addAnimationAction(
            eater, StateChange::create(kind._idle_state, eater, 0, delay, 0, nullptr, true));
        core->calculateDetonation.sendToAnimation(info);
    }

    const ColorEaterFeature& kind;
    InPlay<ColorEaterInPlay> play{this};
};

} // namespace

// The colour member binds to the id that the Kind refers to, not to the Kind, which may be a
// temporary. The creator captures this and is called later, when the whole object exists.
ColorEaterFeature::ColorEaterFeature(const Kind& kind)
    : StandartLayers({
          .featureName = kind.featureName,
          .levelInfoField = kind.levelInfoField,
          .layerInfo = {.blockMovement = true, .blockDetonation = true, .isTopLayer = true},
          .noDetonation = true,
          .maxLayers = 1,
          .algorithmCreator =
              [this](const Config&) {
                  return std::make_unique<ColorEater_AlgorithmExtension>(*this);
              },
          .removeDuration = 0,
          .createDuration = 0,
          .drawOrder = 400,
          .showNewImmediate = true,
          .showDetonationEffect = false,
      }),
      color(kind.color) {}

// The base init goes first. A new tag for each state keeps the four records apart.
void ColorEaterFeature::init() {
    StandartLayers::init();
    for (int* state : {&_idle_state, &_eat_state, &_jump_state, &_dizzy_state}) {
        *state = config.stateId.createState(config.stateId.createTag());
    }
}

} // namespace match3
