#pragma once

#include "engine/drawing/painter.h"
#include "engine/drawing/sprite.h"
#include "engine/objects/fields.h"
#include "engine/values/curve.h"
#include "engine/values/ordered_map.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A jointed picture and its movements, from resources/figures/NAME.json:
//
//     {
//         "size": [200, 240],
//         "parts": [
//             { "name": "body", "sprite": "girl/body", "position": [0, -20] },
//             { "name": "arm", "parent": "body", "sprite": "girl/arm", "position": [30, 40] }
//         ],
//         "clips": {
//             "wave": {
//                 "length": 0.8,
//                 "arm": { "rotation": [[0, 0], [0.4, 60], [0.8, 0]] },
//                 "body": { "sprite": [[0, "girl/body"], [0.5, "girl/laughing"]] }
//             }
//         }
//     }
//
// Parts are drawn in their order, each around its own origin, and follow their parents, which stand
// before them. A clip says at which times a part differs from its rest, and by how much: [time,
// value] or [time, x, y]. "position" and "rotation" are added, "scale" and "alpha" multiplied.
// Between two keys the movement is smooth; sprites change at once.
class JointedFigure {
public:
    // How a part differs from its rest.
    struct Pose {
        Vec2 position;
        float angle = 0;
        Vec2 scale{1, 1};
        float alpha = 1;
        const Sprite* sprite = nullptr;
    };

    struct Track {
        std::size_t part;
        Curve x, y, angle, scaleX, scaleY, alpha; // empty where nothing changes
        std::vector<std::pair<float, std::shared_ptr<const Sprite>>> sprites;
    };
    struct Clip {
        float length = 0;
        std::vector<Track> tracks;
    };
    struct Part {
        std::string name;
        int parent = -1;
        Pose rest;
        std::shared_ptr<const Sprite> sprite;
    };

    static std::shared_ptr<const JointedFigure> read(const JsonValue& file);

    Vec2 size() const { return size_; }
    const std::vector<Part>& parts() const { return parts_; }
    const Clip* findClip(std::string_view name) const;
    std::vector<Pose> restingPoses() const { return std::vector<Pose>(parts_.size()); }
    static void pose(const Clip& clip, float time, std::vector<Pose>& poses);

    // Around the origin, in pixels of the figure's size.
    void draw(const Painter& painter, const std::vector<Pose>& poses, Colour colour) const;

private:
    std::size_t indexOf(std::string_view part) const;

    Vec2 size_{100, 100};
    std::vector<Part> parts_;
    OrderedMap<std::string, Clip> clips_;
};

// Some of the way from one pose to another.
JointedFigure::Pose between(const JointedFigure::Pose& from, const JointedFigure::Pose& to,
                            float share);

// The shipped figure of that name; nothing when there is none.
std::shared_ptr<const JointedFigure> findFigure(std::string_view name);

template <class T> struct FieldKind;
template <> struct FieldKind<std::shared_ptr<const JointedFigure>> {
    static std::shared_ptr<const JointedFigure> read(const JsonValue& value, FieldReader&);
};

} // namespace engine
