/*
 * Holds the chosen script as a process value, which starts as Letters, the zero enumerator.
 */
#include "engine/values/script.h"

#include "engine/values/process_value.h"

namespace engine {

namespace {

ProcessValue<Script> chosen;

} // namespace

Script script() { return *chosen; }
void setScript(Script script) { *chosen = script; }

} // namespace engine
