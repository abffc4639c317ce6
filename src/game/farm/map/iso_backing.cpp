#include "game/farm/map/iso_backing.h"

#include "game/farm/map/map_config.h"
#include "game/farm/world/isometric.h"
#include "game/farm/world/ser_object.h"

#include <algorithm>
#include <cmath>

namespace game {

int IsoBacking::bake(const SerObject& object) {
    float depth = Isometric::depthOf(object.position, object.size, object.sortingAnchor);
    nodes_.push_back({static_cast<int>(std::lround(depth * 10000)),
                      MapConfig::mapSprite(object.getCurrentSpriteName()),
                      object.screenPosition().xy(), object.flipX, object.flipY, Colour()});
    isStale_ = true;
    return static_cast<int>(nodes_.size()) - 1;
}

void IsoBacking::setColor(int node, Colour colour) {
    nodes_.at(static_cast<std::size_t>(node)).colour = colour;
    isStale_ = true;
}

void IsoBacking::clear() {
    nodes_.clear();
    isStale_ = true;
}

void IsoBacking::draw(Painter& painter) const {
    if (isStale_) {
        finishBaking();
    }
    painter.beginStill(version_);
    for (const Part& part : parts_) {
        painter.mesh({part.texture.get()}, part.mesh);
    }
    painter.endStill();
}

void IsoBacking::finishBaking() const {
    static std::uint64_t lastVersion = 0; // another farm's ground is another one
    version_ = ++lastVersion;
    isStale_ = false;
    std::vector<const Node*> order;
    for (const Node& node : nodes_) {
        if (node.sprite && node.sprite->region().texture) {
            order.push_back(&node);
        } else if (node.sprite) {
            isStale_ = true; // its picture comes in one of the next frames
        }
    }
    std::stable_sort(order.begin(), order.end(),
                     [](const Node* a, const Node* b) { return a->depth > b->depth; });
    parts_.clear();
    for (const Node* node : order) {
        const std::shared_ptr<const Texture>& texture = node->sprite->texture();
        if (parts_.empty() || parts_.back().texture != texture) {
            parts_.push_back({texture, {}});
        }
        append(*node, parts_.back().mesh);
    }
}

void IsoBacking::append(const Node& node, Mesh& mesh) {
    Mesh picture = node.sprite->mesh();
    auto first = static_cast<int>(mesh.vertices.size());
    for (Vec3 vertex : picture.vertices) {
        mesh.vertices.emplace_back(node.position.x + (node.flipX ? -vertex.x : vertex.x),
                                   node.position.y + (node.flipY ? -vertex.y : vertex.y));
        mesh.colours.push_back(node.colour);
    }
    mesh.uvs.insert(mesh.uvs.end(), picture.uvs.begin(), picture.uvs.end());
    for (int corner : picture.triangles) {
        mesh.triangles.push_back(first + corner);
    }
}

} // namespace game
