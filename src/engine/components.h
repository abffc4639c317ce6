#pragma once

namespace engine {

// Makes the engine's own components known to layouts.
void registerEngineComponents();

} // namespace engine
