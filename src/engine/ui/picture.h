#pragma once

namespace engine {

class DrawList;

// All that the player sees now: for each camera, first its part of the map, then its widgets.
void drawPicture(DrawList& to);

} // namespace engine
