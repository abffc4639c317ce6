/*
 * Creates super pieces from runs of five or more and sets them off, alone or in a swap. The ways
 * to fire one meet in detonateSuperTargets: it takes the piece off the board, gives each target a
 * start time by its angle, plans the rays and gets back the time at which each target is reached.
 * Then the targets are either hit at those times or, in a swap with a line or bomb, turned into
 * such pieces that wait with a count in `delayedDetonation`.
 */
#include "match3/board/pieces/default_super_fruit.h"

#include "engine/values/random.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/combo_utils.h"
#include "match3/board/pieces/default_normal_fruit.h"
#include "match3/board/pieces/standart_ids.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace match3 {

namespace {

constexpr float RayLength = 4.7F; // cells, for a ray drawn at its own size

// Halves go to the even neighbour in the default rounding mode: 12.5 becomes 12.
int nearest(float value) { return static_cast<int>(std::nearbyint(value)); }

bool isSuper(const Fruit* piece) { return piece && piece->type == StandartFruitType::Super; }

} // namespace

Default_SuperFruit::Default_SuperFruit(Algorithm* algorithm, ComboUtils* comboUtils)
    : algorithm(algorithm), comboUtils(comboUtils) {}

// The new piece has no ordinary colour, so the colour of the match is not checked as it is for
// lines. It is recorded on the figure as a replacement, and the table stays unchanged here.
void Default_SuperFruit::placeSuperInFigure(FigureDetonation* info) {
    std::optional<Line> run = findLineForSuper(info->figure);
    if (!run) {
        return;
    }
    ShuffleMatch3Core* core = comboUtils->core;
    PointPtr place =
        comboUtils->findEmptySpaceForSpecialFruit(*run, core->swipe.getLastSwipeInfo(), info);
    if (!place) {
        return;
    }
    auto piece = make<Fruit>(algorithm->NextID(), FruitColor::Special, StandartFruitType::Super,
                             FruitLineDirection::None);
    info->figureCenter = *place;
    info->addPointScore(*place, CreateSuperScore, algorithm->table->getCell(*place)->fruit);
    core->solver.onFruitCreated(piece);
    info->replaceFruitsDuringDetonation.set(*place, std::move(piece));
}

// The first run that is long enough wins, even if a later one is longer.
std::optional<Line> Default_SuperFruit::findLineForSuper(const Figure& figure) {
    auto run = std::find_if(figure.lines.begin(), figure.lines.end(),
                            [](const Line& line) { return line.size() >= 5; });
    return run == figure.lines.end() ? std::nullopt : std::optional(*run);
}

std::optional<FruitDetonationResult>
Default_SuperFruit::superFruit(int delay, FigureDetonation* info, Point p, Cell* cell) {
    Shared<Fruit> piece = cell->fruit;
    // Counts of 2 and more are run down by one per hit, and the piece stays in its cell.
    if (piece->delayedDetonation >= 2) {
        --piece->delayedDetonation;
        return std::nullopt;
    }
    // The figure belongs to the detonation already running, so it is not sent from here. The call
    // also empties the cell; `piece` keeps the object for the result.
    detonateSuperTargetsWithMaxColor(delay, p, info, false);
    return comboUtils->createFruitNormalResult(std::move(piece), delay);
}

// Returns whether the swap is a combination, and sets it off only if `detonate` is true. The super
// piece may be at either end of the swipe; if both are super, the one at the swipe's start is the
// main one and the other is the partner.
bool Default_SuperFruit::comboProcessor(const SwipeInfo& swipe, bool detonate) {
    bool fromSuper = isSuper(swipe.swipeCell->fruit);
    if (!fromSuper && !isSuper(swipe.toCell->fruit)) {
        return false;
    }
    Point main = fromSuper ? swipe.swipe : swipe.to;
    Point other = fromSuper ? swipe.to : swipe.swipe;
    Shared<Fruit> partner = (fromSuper ? swipe.toCell : swipe.swipeCell)->fruit;
    if (!partner) {
        return false;
    }
    bool isLine = partner->type == StandartFruitType::Line;
    bool isBomb = partner->type == StandartFruitType::Bomb;
    bool isCombo = isSuper(partner) || isLine || isBomb || Fruit::hasColor(partner);
    if (!isCombo || !detonate) {
        return isCombo;
    }
    if (isSuper(partner)) {
        detonateSuperAll(0, main, other);
    } else if (isLine) {
        detonateSuperTargetsWithColor(0, main, partner->color, getLineReplacement(partner));
    } else if (isBomb) {
        detonateSuperTargetsWithColor(0, main, partner->color, getBombReplacement(partner));
    } else {
        // An empty replacement means that the targets are simply hit.
        detonateSuperTargetsWithColor(0, main, partner->color, nullptr);
    }
    return true;
}

SmallMap<int, PointList> Default_SuperFruit::groupFruitsByColor() const {
    SmallMap<int, PointList> groups;
    algorithm->table->forEach([&](const Cell* cell, Point p) {
        int colour = Cell::getCellColor(cell);
        // Pieces that already have a count are left out, as they are due to go off anyway. A
        // colour of 0 or more has to imply a piece in the cell, since the piece is read right
        // after.
        if (colour >= 0 && cell->fruit->delayedDetonation == 0) {
            groups[colour].push_back(p);
        }
    });
    return groups;
}

PointList Default_SuperFruit::findMaxFruitsOnTable() const {
    PointList most;
    for (auto& [colour, points] : groupFruitsByColor()) {
        // On a tie the group met later wins: sizes 6, 9 and 9 give the last one. Without coloured
        // pieces the list stays empty.
        if (points.size() >= most.size()) {
            most = points;
        }
    }
    return most;
}

void Default_SuperFruit::detonateSuperTargetsWithMaxColor(int delay, Point p,
                                                          Shared<FigureDetonation> info,
                                                          bool autostart) {
    detonateSuperTargets(delay, p, findMaxFruitsOnTable(), std::move(info), nullptr, autostart,
                         false);
}

// No figure is passed in, so the call below creates its own and has to send it as well.
void Default_SuperFruit::detonateSuperTargetsWithColor(int delay, Point p, int colour,
                                                       const FruitReplacement& replacement) {
    detonateSuperTargets(delay, p, groupFruitsByColor().get(colour), nullptr, replacement, true,
                         false);
}

// The second super piece is taken out first and shown as a normal piece, so that
// processFigurePoint meets an empty cell and does not set off its effect too. The main piece then
// aims at the other cells, empty ones included, within the same figure.
void Default_SuperFruit::detonateSuperAll(int delay, Point main, Point second) {
    auto info = FigureDetonation::createFromPoint(second);
    Cell* cell = algorithm->table->getCell(second);
    Shared<Fruit> piece = std::exchange(cell->fruit, nullptr);
    comboUtils->normalFruit->removePointAsNormalFruit(delay, info, second, piece);
    comboUtils->core->calculateDetonation.processFigurePoint(info, second, delay);

    PointList targets;
    algorithm->table->forEach([&](const Cell*, Point p) {
        if (p != main) {
            targets.push_back(p);
        }
    });
    detonateSuperTargets(delay, main, targets, info, nullptr, true, true);
}

// The rays leave one after another, clockwise, so that they sweep around the super piece.
PointMap<int> Default_SuperFruit::getSuperDetonationDelay(int delay, Point centre,
                                                          const PointList& targets) const {
    float smallest = 360;
    for (Point p : targets) {
        smallest = std::min(smallest, algorithm->table->getAngleBetweenPoints(centre, p));
    }
    PointMap<int> starts;
    starts.reserve(targets.size());
    for (Point p : targets) {
        float angle = algorithm->table->getAngleBetweenPoints(centre, p);
        // One degree is worth 2.5 in time, so a target 90 degrees further round starts about 225
        // later.
        starts.set(p, delay + nearest(angle / 10 * 25) - nearest(smallest));
    }
    return starts;
}

float Default_SuperFruit::getSuperRayScale(Point centre, Point p) {
    return distance(Vec2(centre), Vec2(p)) / RayLength;
}

// Callers pass either the figure of a running detonation, with `autostart` false, or let this one
// be sent at the end. The order matters: the rays' end times decide when targets are hit, so they
// are planned before the expansion or replacement.
void Default_SuperFruit::detonateSuperTargets(int delay, Point centre, const PointList& targets,
                                              Shared<FigureDetonation> info,
                                              const FruitReplacement& replacement, bool autostart,
                                              bool isDetonateAllFruits) {
    if (!info) {
        info = FigureDetonation::createFromPoint(centre);
    }
    Core_CalculateDetonation& calculation = comboUtils->core->calculateDetonation;
    beforeSuperFruitDetonationCallback(centre, info, delay);
    // The first callback still sees the super piece in its cell. It must be gone before the cell
    // is processed, or the piece would be met again.
    Shared<Fruit> piece = std::exchange(algorithm->table->getCell(centre)->fruit, nullptr);
    calculation.processFigurePoint(info, centre, delay);

    PointMap<int> starts = getSuperDetonationDelay(delay, centre, targets);
    // Looks for the ray that leaves last, as the centre's picture has to last at least until that
    // one arrives. Without targets, or if none starts later than `delay`, the default ray time is
    // used.
    int lastOffset = 0;
    int lastRayTime = SuperDefaultRayDetonationTime;
    for (const auto& [p, start] : starts) {
        if (start - delay > lastOffset) {
            lastOffset = start - delay;
            lastRayTime = rayTime(centre, p);
        }
    }
    int duration = lastRayTime + lastOffset + SuperDetonate;
    // Without a replacement the targets still glow, pulse and vanish after the ray, and the centre
    // stays for that long.
    if (!replacement) {
        duration +=
            SuperDetonateOtherStartTime + SuperDetonateOtherPulseTime + SuperDetonateOtherEndTime;
    }
    info->addAnimationAction(centre, StateChange::create(DefaultFruitStates::DetonateSuperCenter,
                                                         centre, duration, delay,
                                                         piece ? piece->ID : 0, nullptr, true));
    info->addPointScore(centre, DetonateSuperScore * comboUtils->getIterationCoeficient(), nullptr);

    // The glow is left out when the targets are replaced and when the whole board goes off.
    PointMap<int> ends =
        addSuperRayAnimationTasks(info, centre, starts, !replacement && !isDetonateAllFruits);
    if (replacement) {
        replaceAndDetonateSuperPoints(delay, info, centre, ends, replacement);
    } else {
        calculation.expandDetonation(ends, info);
    }
    if (autostart) {
        calculation.sendToAnimation(info);
    }
    afterSuperFruitDetonationCallback(centre, info, delay);
}

// The time grows with the distance, so rays move at the same speed: 4.7 cells take the default
// time, 9.4 cells twice that.
int Default_SuperFruit::rayTime(Point centre, Point p) {
    return nearest(getSuperRayScale(centre, p) * SuperDefaultRayDetonationTime);
}

// Returns for each target the time when its pictures are over. That is the moment at which it is
// hit or replaced.
PointMap<int> Default_SuperFruit::addSuperRayAnimationTasks(FigureDetonation* info, Point centre,
                                                            const PointMap<int>& starts,
                                                            bool glows) const {
    auto record = make<SuperFruitDetonationInfo>();
    record->superFruitPoint = centre;

    PointMap<int> ends;
    ends.reserve(starts.size());
    for (auto target = starts.begin(); target != starts.end(); ++target) {
        auto [p, time] = *target;
        if (const Fruit* piece = algorithm->table->getCell(p)->fruit) {
            // `time` is this target's own clock, a copy that leaves `starts` untouched. It is
            // captured by reference so that each planned picture begins where the one before it
            // ended.
            auto plan = [&, p = p, &time = time](int state, int duration) {
                info->addAnimationAction(
                    p, StateChange::create(state, p, duration, time, piece->ID, record, true));
                time += duration;
            };
            // A ray too close in time to that of an earlier target is not drawn, even if the
            // earlier one was not drawn either. If the minimum were 40, starts of 0, 30 and 60
            // would draw the first alone. A target without a ray also skips the ray's time, so its
            // glow begins at once.
            bool isDrawnAlready =
                std::any_of(starts.begin(), target, [start = time](const auto& earlier) {
                    return std::abs(earlier.second - start) < MinDelayBetweenSuperFruitRays;
                });
            if (!isDrawnAlready) {
                plan(DefaultFruitStates::DetonateFromSuperRay, rayTime(centre, p));
            }
            if (glows) {
                plan(DefaultFruitStates::DetonateFromSuperRadiance, SuperDetonateOtherStartTime);
                plan(DefaultFruitStates::DetonateFromSuperPulse, SuperDetonateOtherPulseTime);
            }
        }
        // Empty cells get an entry too, with their start time unchanged, so that the expansion
        // still reaches them.
        ends.set(p, time);
    }
    return ends;
}

// Nothing is hit yet: the pieces count down and go off row by row, from the top.
void Default_SuperFruit::replaceAndDetonateSuperPoints(int delay, FigureDetonation* info,
                                                       Point centre, const PointMap<int>& ends,
                                                       const FruitReplacement& replacement) const {
    // The count depends on the row alone, so a row runs down together: on a board 9 wide, y = 8
    // gets 2 and y = 0 gets 10, and larger y go off first.
    for (const auto& [p, end] : ends) {
        // Called for empty cells as well, before they are skipped.
        beforeReplacingPoint(p, delay, centre, info);
        Cell* cell = algorithm->table->getCell(p);
        Shared<Fruit> old = cell->fruit;
        if (!old) {
            continue;
        }
        // Boards may be taller than wide, and a count of 0 would never go off.
        int count = std::max(1, algorithm->table->width - p.y + 1);
        auto record = make<SuperFruitDetonationInfo>();
        record->superFruitPoint = centre;
        // Only normal pieces are exchanged. Special ones keep their type and just get the count,
        // unless one is already running.
        if (old->type == StandartFruitType::Normal) {
            cell->fruit = replacement(count);
            record->replacementFruit = cell->fruit;
        } else if (old->delayedDetonation == 0) {
            old->delayedDetonation = count;
        }
        info->addAnimationAction(p, StateChange::create(DefaultFruitStates::DetonateSuperReplace, p,
                                                        SuperReplaceTime, delay + end, old->ID,
                                                        std::move(record), true));
    }
}

Default_SuperFruit::FruitReplacement
Default_SuperFruit::getLineReplacement(Shared<Fruit> colourSource) const {
    // The closure shares ownership of the partner, whose colour is needed for each new piece even
    // if its cell has been changed by then. It also holds a plain `this`, so it must not outlive
    // this object.
    return [this, colourSource = std::move(colourSource)](int detonationDelay) {
        return replaceWithLine(colourSource, detonationDelay);
    };
}

Default_SuperFruit::FruitReplacement
Default_SuperFruit::getBombReplacement(Shared<Fruit> colourSource) const {
    return [this, colourSource = std::move(colourSource)](int detonationDelay) {
        return replaceWithBomb(colourSource, detonationDelay);
    };
}

Shared<Fruit> Default_SuperFruit::replaceWithLine(const Fruit* colourSource,
                                                  int detonationDelay) const {
    // The direction is drawn for each piece separately, so one swap usually gives a mix of rows
    // and columns.
    int direction = globalRandom().below(2) == 1 ? StandartFruitLineDirection::Vertical
                                                 : StandartFruitLineDirection::Horizontal;
    auto piece =
        make<Fruit>(algorithm->NextID(), colourSource->color, StandartFruitType::Line, direction);
    piece->delayedDetonation = detonationDelay;
    return piece;
}

Shared<Fruit> Default_SuperFruit::replaceWithBomb(const Fruit* colourSource,
                                                  int detonationDelay) const {
    auto piece = make<Fruit>(algorithm->NextID(), colourSource->color, StandartFruitType::Bomb,
                             FruitLineDirection::None);
    // The count must be at least 1, which the caller's lower bound ensures; it tells the piece
    // when to go off.
    piece->delayedDetonation = detonationDelay;
    return piece;
}

} // namespace match3
