/*
 * Hands the same two subjects to whoever announces or awaits a pause or a return.
 */
#include "bootstrap/host/game_pause_resume.h"

#include "engine/values/process_value.h"

namespace bootstrap {

namespace {

ProcessValue<Subject<>> paused;
ProcessValue<Subject<>> resumed;

} // namespace

Subject<>& GamePauseResume::onGamePause() { return *paused; }
Subject<>& GamePauseResume::onGameResume() { return *resumed; }

} // namespace bootstrap
