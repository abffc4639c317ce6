#pragma once

namespace engine {

// One frame of everything, in this order, which all code may rely on:
//
//   1. messages and input that arrived since the last frame
//   2. finished loads: scenes and templates wake
//   3. new components settle and start, parents first
//   4. updates, in the order in which the components were made
//   5. routines, in the order in which they were started, and repeating calls
//   6. answers from the pool and from the web, then the routines that waited for them
//   7. late updates
//   8. what was made since settles and starts, so that nothing is drawn before it
//   9. layout and geometry of widgets
//  10. what was destroyed goes
//
// The window draws after it. `seconds` is the game time that passes. The clock must be a real one,
// or have been told that time passes.
void runFrame(float seconds);

// The application goes to the background or comes back; the window loses or gains the player's eye.
void pauseApplication(bool paused);
void focusApplication(bool focused);

// Whether the pool or a load still has something to deliver.
bool isLoading();
// Waits, without a frame, until some of it can be delivered.
void waitForLoads();

// The process as it was at its start: no objects, no routines, and every ProcessValue anew.
// Programs call it before they end, tests before and after each test.
void resetProcess();

} // namespace engine
