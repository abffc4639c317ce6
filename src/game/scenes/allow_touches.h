#pragma once

namespace game {

// To be called when a scene or a pop-up is asked for, and when it has come. Nothing can be pressed in
// between: it would ask for something else over what isn't seen yet.
void allowTouches();

} // namespace game
