#pragma once

namespace engine {

class Camera;
class DrawList;
struct Image;

// All that the player sees now: for each camera, first its part of the map, then its widgets.
void drawPicture(DrawList& to);
// What one camera would show in a window of that size.
Image pictureOf(const Camera& camera, int width, int height);

} // namespace engine
