#pragma once

#include "engine/values/vector.h"

#include <vector>

// What the widgets below all roots come to: in which order they are drawn and touched, how
// transparent they are and what clips them. All of it is read from the tree anew whenever somebody
// looks, so there is nothing that a change of the tree could leave behind.

namespace engine {

class Camera;
class DrawList;
class Object;
class UiRoot;

void drawUi(const Camera& camera, DrawList& to);

// The uppermost object that can be touched at this pixel, through the camera that draws it.
Object* touchedObject(Vec2 pixel);

struct UiTree {
    std::vector<UiRoot*> roots;
};
UiTree& uiTree();

} // namespace engine
