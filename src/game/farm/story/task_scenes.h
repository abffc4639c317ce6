#pragma once

#include "framework/signals/callbacks.h"
#include "game/farm/fwd.h"

#include <string_view>

namespace game {

struct TimerInfo;

// What a task shows and asks on the farm. The state behind it is TaskManager's.

// False at once when no scene can be played now, otherwise true at its end.
void startTaskAnimation(const SerTask& task, CallbackSuccess callback);
void continueTaskAnimation(const SerTask& task, CallbackSuccess callback);
void startCustomTaskAnimation(std::string_view id, CallbackSuccess callback);

// A tap on the timer over the farm.
void onTimerClick(TimerInfo info);
// Ends the timer for coins and plays the rest of the scene. Answers whether it was played.
void speedUpTask(const TimerInfo& info, CallbackSuccess callback);

} // namespace game
