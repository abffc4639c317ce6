#pragma once

#include "match3/board/core/figure_detonation.h"
#include "match3/board/host/booster.h"
#include "match3/board/memory/shared.h"
#include "match3/board/model/point.h"
#include "match3/fwd.h"

#include <functional>
#include <optional>
#include <utility>
#include <vector>

// The questions that the pipeline asks the extensions of a game. Their answers to "who listens?"
// are gathered once, when the game is built; the pipeline then walks short lists of functions.
//
// Times are milliseconds; `delay` counts from the start of the running detonation. `is_neighboor`
// says that the cell itself wasn't hit, only one next to it.

namespace match3 {

// Whether the swap of these two pieces is a combo; plays it when `detonate` is set.
using SwipeComboProcessor = std::function<bool(const SwipeInfo& swipe, bool detonate)>;

// What a hit does to a layer or a piece; nothing when it isn't theirs or nothing happens. `info` is
// null when a conditional piece goes off by itself.
using LayerDetonationCalculator = std::function<std::optional<LayerDetonationResult>(
    int delay, FigureDetonation* info, Point point, Cell* cell, bool is_neighboor)>;
using FruitDetonationCalculator = std::function<std::optional<FruitDetonationResult>(
    int delay, FigureDetonation* info, Point point, Cell* cell, bool is_neighboor)>;

using DetonationStartCallback = std::function<void(bool user_initated)>;
using DetonationFinishedCallback = std::function<bool(bool has_something_detonated)>; // true: go on
using DetonationStepCallback = std::function<bool(int iteration)>;

// Promises new special pieces to the cells of a matched figure.
using PlaceSpecialFruitsInFigure = std::function<void(FigureDetonation* info)>;

using TimedCallback = std::function<void(int delay)>;
using PredefinedFruitsHook = std::function<void()>;
using BoosterCallback = std::function<bool(Point point, Booster booster_id)>; // true: applied
using RandomFruitCreator = std::function<Shared<Fruit>(Point p)>;             // null: not this time

// A method of `self` as a hook: member<&Default_Bomb::comboProcessor>(this).
template <auto Method, class T> auto member(T* self) {
    return [self](auto&&... args) -> decltype(auto) {
        return (self->*Method)(std::forward<decltype(args)>(args)...);
    };
}

// A point in the special pieces' effects to which features add their own callbacks; they run in the
// order of adding.
template <class... Args> class CallbackChain {
public:
    CallbackChain& operator+=(std::function<void(Args...)> callback) {
        callbacks_.push_back(std::move(callback));
        return *this;
    }
    void operator()(Args... args) const {
        for (const auto& callback : callbacks_) {
            callback(args...);
        }
    }

private:
    std::vector<std::function<void(Args...)>> callbacks_;
};

using DetonationCallback = CallbackChain<Point, FigureDetonation*, int>; // cell, info, delay

} // namespace match3
