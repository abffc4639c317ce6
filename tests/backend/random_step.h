#pragma once

#include "engine/values/vector.h"
#include "framework/json/json_fields.h"

#include <functional>
#include <string>
#include <vector>

namespace backend {

// Something on the screen by its path in the tree, or without one a place in thousandths of the screen.
struct Place {
    std::string path;
    int index = 0; // among those of the same path
    int x = 0;
    int y = 0;
};

// What somebody can do who presses at random.
enum class Deed {
    Tap,
    TapTwice,   // `amount` milliseconds lie between
    TapTwo,     // with two fingers at once
    TapAnother, // `amount` milliseconds after the first
    Drag,       // for `amount` milliseconds
    Pull,       // the same, and around the place where it ends
    Hold,       // after a drag, while other things happen
    Lift,       // what is held
    PlayBoard,  // `amount` moves, as the solver would
    SpoilBoard, // as it never would
    DoChore,    // the next one of the farm, faster with a smaller `amount`
    Type,
    TurnWheel,
    GoBack,
    LeaveGame, // for `amount` seconds; it rests in the background
    Sleep,     // the whole device, for `amount` seconds
    SetClock,  // by `amount` hours
    ResizeWindow,
    ChangeConnection,
    PlayElsewhere,  // the record changes on another device, as `amount` draws it
    TakeOtherPhone, // after a proper end of the game, or a sudden one
    ComeHome,       // and see whether all is well
    EndGame,        // and start it again
    KillGame,
};

// A line each in a file, so that an evening can be played again.
struct Step {
    Deed deed = Deed::Tap;
    Place at;
    Place to;
    int amount = 0;
    int pause = 0; // afterwards, in milliseconds

    std::string text() const;
    static Step read(const std::string& line);

private:
    void describe(framework::JsonFields& fields);
};

std::vector<Step> readSteps(const std::string& file);
void writeSteps(const std::string& file, const std::vector<Step>& steps);

// Leaves out what isn't needed for a fault, as long as there is time. `play` answers the steps up to it, or
// none if it doesn't show.
std::vector<Step> shortened(std::vector<Step> steps, double seconds,
                            const std::function<std::vector<Step>(const std::vector<Step>&)>& play);

} // namespace backend
