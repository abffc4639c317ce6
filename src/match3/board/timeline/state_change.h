#pragma once

#include "match3/board/memory/shared.h"
#include "match3/board/model/point.h"
#include "match3/fwd.h"

namespace match3 {

// Base of what a record tells the view besides its fields; each state has a type of its own.
struct StateArgument : Counted {
    virtual ~StateArgument() = default;
    // The piece that takes the cell when the record ends, or null.
    virtual const Fruit* newPiece() const { return nullptr; }
};

// One timed event of an action: what the view is to show, where and when.
struct StateChange : Counted {
    static constexpr int FPS = 1000; // units of time a second
    static constexpr float FrameTime = 0.001F;

    int detonationId = 0; // the detonation that made it, or 0
    int newState = 0;     // see StateId
    int startTime = 0;    // milliseconds from the start of the action
    int duration = 0;
    bool isBlockingTask = true; // it keeps its cell busy until it ends
    bool noPoint = false;       // it concerns no cell
    Point point;
    int textureId = 0; // the ID of the piece whose sprite it moves, or 0
    Shared<StateArgument> argument;

    static Shared<StateChange> create(int state, Point point, int duration, int startTime,
                                      int textureId, Shared<StateArgument> argument,
                                      bool isBlockingTask);
    static Shared<StateChange> createNoPoint(int state, int duration, int startTime, int textureId,
                                             Shared<StateArgument> argument, bool isBlockingTask);

    int endTime() const { return startTime + duration; }
    float durationTime() const { return static_cast<float>(duration) * FrameTime; }

    // Null when the argument is missing or of another type.
    template <class T> T* argumentAs() const { return dynamic_cast<T*>(argument.get()); }
};

using StateChanges = List<Shared<StateChange>>;

} // namespace match3
