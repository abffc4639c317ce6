#pragma once

#include "engine/drawing/mesh.h"
#include "engine/drawing/painter.h"
#include "engine/drawing/sprite.h"
#include "engine/objects/component.h"

#include <memory>

namespace engine {

class Camera;

// Something that stands on the map, as against the widgets. Higher sorting orders are drawn over
// lower ones; among equals, what has the smaller z is nearer.
class Renderer : public Component {
public:
    static void describe(ComponentClass& c);

    int sortingOrder = 0;

    virtual void draw(Painter& painter) const = 0;

protected:
    void onEnable() override;
    void onDisable() override;
};

class SpriteRenderer : public Renderer {
public:
    static void describe(ComponentClass& c);

    std::shared_ptr<const Sprite> sprite;
    Colour colour;
    bool flipX = false;
    bool flipY = false;

    // In units, before the object's scale.
    Vec2 size() const;
    // Whether the picture is to be seen at that point, if nothing stands before it.
    bool covers(Vec2 worldPoint) const;
    void draw(Painter& painter) const override;
};

// A mesh whose texture coordinates are those of the texture, as Sprite::mesh gives them.
class MeshRenderer : public Renderer {
public:
    std::shared_ptr<const Texture> texture;
    Mesh mesh;

    void draw(Painter& painter) const override;
};

// What the camera sees of the map.
void drawMap(const Camera& camera, DrawList& to);

} // namespace engine
