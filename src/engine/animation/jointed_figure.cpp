/*
 * Loads jointed figures from JSON, poses them at a given time and draws them. findFigure() reads a
 * file once and keeps the result by name; reading resolves part names to indices, which tracks and
 * parents use from then on. Posing turns a clip and a time into one difference from rest for each
 * part, and drawing combines these with the resting places, from parents down to children. The
 * list of poses belongs to the caller and must be as long as the figure's list of parts.
 */
#include "engine/animation/jointed_figure.h"

#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "engine/values/own_json.h"
#include "engine/values/process_value.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

// Sizes the array of places in draw(), which doesn't check it again; read() refuses figures with
// more parts.
constexpr std::size_t maxParts = 64;

ProcessValue<OrderedMap<std::string, std::shared_ptr<const JointedFigure>>> figures;

// Reading a field takes a reader that can look up objects. A figure's file stands outside any
// layout, so a field that asks for one fails here.
struct NoObjects : FieldReader {
    Object& findObject(std::string_view) override { throw FieldError("figures have no objects"); }
};

template <class T> T read(const JsonValue& value) {
    NoObjects reader;
    T result{};
    readField(result, value, reader);
    return result;
}

// Where a part stands in its parent. Angles are in degrees and add up: a rest of 30 and a pose of
// 60 make 90, so the x axis becomes (0, 1) and the y axis (-1, 0), each then stretched by both
// scales.
Affine2 placeOf(const JointedFigure::Pose& rest, const JointedFigure::Pose& pose) {
    float angle = (rest.angle + pose.angle) * 3.14159265f / 180;
    Vec2 along{std::cos(angle), std::sin(angle)};
    return {along * (rest.scale.x * pose.scale.x),
            Vec2{-along.y, along.x} * (rest.scale.y * pose.scale.y), rest.position + pose.position};
}

Curve smooth(std::vector<Curve::Key> keys) {
    Curve curve(std::move(keys));
    // Ends are flat, and so are the turning points: nothing swings over its key.
    for (int i = 1; i + 1 < static_cast<int>(curve.keys().size()); ++i) {
        std::size_t at = static_cast<std::size_t>(i);
        float before = curve.keys()[at].value - curve.keys()[at - 1].value;
        float after = curve.keys()[at + 1].value - curve.keys()[at].value;
        if (before * after > 0) {
            curve.smoothTangents(i);
        }
    }
    return curve;
}

struct Keys {
    std::vector<Curve::Key> x;
    std::vector<Curve::Key> y;
};

// [time, value] stands for the same value in both directions.
Keys readKeys(const JsonValue& value) {
    Keys keys;
    for (const auto& key : read<std::vector<std::vector<float>>>(value)) {
        if (key.size() != 2 && key.size() != 3) {
            throw FieldError("each key must be [time, value] or [time, x, y]");
        }
        // Equal times are refused too, so there is always some time between two neighbouring keys.
        if (!keys.x.empty() && key[0] <= keys.x.back().time) {
            throw FieldError("times must grow");
        }
        keys.x.push_back({key[0], key[1]});
        // The last number is the value itself in [0.4, 60], giving 60 for both, and y in [0.4, 30,
        // 40].
        keys.y.push_back({key[0], key.back()});
    }
    return keys;
}

JointedFigure::Track readTrack(std::size_t part, const JsonMap& movements) {
    JointedFigure::Track track{.part = part};
    for (const auto& [kind, value] : movements) {
        // Sprite keys pair a time with a picture instead of numbers, so they must not reach
        // readKeys() below.
        if (kind == "sprite") {
            for (const JsonValue& key : detail::readList(value)) {
                const JsonList& pair = detail::readList(key);
                if (pair.size() != 2) {
                    throw FieldError("each key must be [time, picture]");
                }
                track.sprites.emplace_back(read<float>(pair[0]),
                                           read<std::shared_ptr<const Sprite>>(pair[1]));
            }
            continue;
        }
        Keys keys = readKeys(value);
        if (kind == "position") {
            track.x = smooth(keys.x);
            track.y = smooth(keys.y);
        } else if (kind == "rotation") {
            // Rotation and alpha have one value, so the keys for y are dropped.
            track.angle = smooth(keys.x);
        } else if (kind == "scale") {
            track.scaleX = smooth(keys.x);
            track.scaleY = smooth(keys.y);
        } else if (kind == "alpha") {
            track.alpha = smooth(keys.x);
        } else {
            throw FieldError(kind, "there is no such movement");
        }
    }
    return track;
}

} // namespace

// While the parts are still being read, this finds just those that came before, which is what
// forces parents to stand first.
std::size_t JointedFigure::indexOf(std::string_view part) const {
    auto found =
        std::find_if(parts_.begin(), parts_.end(), [&](const Part& p) { return p.name == part; });
    return found != parts_.end() ? static_cast<std::size_t>(found - parts_.begin())
                                 : throw FieldError(fmt::format("there is no part \"{}\"", part));
}

// Goes through the file twice: first for size and parts, then for clips. Tracks refer to parts by
// index, so all parts must be known by then, even if "clips" is written first. Unknown names
// throw, and no half-read figure gets out.
std::shared_ptr<const JointedFigure> JointedFigure::read(const JsonValue& file) {
    auto figure = std::make_shared<JointedFigure>();
    for (const auto& [key, value] : detail::readMap(file)) {
        if (key == "size") {
            figure->size_ = engine::read<Vec2>(value);
        } else if (key == "parts") {
            for (const JsonValue& given : detail::readList(value)) {
                Part part;
                for (const auto& [name, field] : detail::readMap(given)) {
                    if (name == "name") {
                        part.name = engine::read<std::string>(field);
                    } else if (name == "parent") {
                        // The part itself isn't in the list yet, so it can't be its own parent,
                        // and a parent's index is always smaller than the child's.
                        part.parent =
                            static_cast<int>(figure->indexOf(engine::read<std::string>(field)));
                    } else if (name == "sprite") {
                        part.sprite = engine::read<std::shared_ptr<const Sprite>>(field);
                    } else if (name == "position") {
                        part.rest.position = engine::read<Vec2>(field);
                    } else if (name == "rotation") {
                        part.rest.angle = engine::read<float>(field);
                    } else if (name == "scale") {
                        // The rest takes one number for both directions; clips can scale them
                        // apart.
                        part.rest.scale = Vec2{1, 1} * engine::read<float>(field);
                    } else {
                        throw FieldError(name, "a part has nothing of this name");
                    }
                }
                figure->parts_.push_back(std::move(part));
            }
        } else if (key != "clips") {
            throw FieldError(key, "a figure has nothing of this name");
        }
    }
    if (figure->parts_.size() > maxParts) {
        throw FieldError(fmt::format("has more than {} parts", maxParts));
    }
    const JsonMap& map = detail::readMap(file);
    if (auto clips = map.find("clips"); clips != map.end()) {
        for (const auto& [name, given] : detail::readMap(clips->second)) {
            Clip& clip = figure->clips_[name];
            for (const auto& [part, movements] : detail::readMap(given)) {
                // The length shares its map with the names of the parts, so "length" is taken here
                // and can't address a part.
                if (part == "length") {
                    clip.length = engine::read<float>(movements);
                } else {
                    clip.tracks.push_back(
                        readTrack(figure->indexOf(part), detail::readMap(movements)));
                }
            }
            if (clip.length <= 0) {
                throw FieldError(name, "needs a length");
            }
        }
    }
    return figure;
}

// The result points into the figure and is good for as long as the figure lives; whoever keeps it
// must hold the figure as well.
const JointedFigure::Clip* JointedFigure::findClip(std::string_view name) const {
    auto found = clips_.find(name);
    return found == clips_.end() ? nullptr : &found->second;
}

void JointedFigure::pose(const Clip& clip, float time, std::vector<Pose>& poses) {
    // Parts without a track in this clip must go back to their rest, or they would keep what an
    // earlier clip did to them.
    std::fill(poses.begin(), poses.end(), Pose());
    // A movement without keys gives the value that changes nothing: 0 where it is added, 1 where
    // it is multiplied.
    auto at = [time](const Curve& curve, float usual) {
        return curve.keys().empty() ? usual : curve.evaluate(time);
    };
    for (const Track& track : clip.tracks) {
        Pose& pose = poses[track.part];
        pose.position = {at(track.x, 0), at(track.y, 0)};
        pose.angle = at(track.angle, 0);
        pose.scale = {at(track.scaleX, 1), at(track.scaleY, 1)};
        pose.alpha = at(track.alpha, 1);
        // The last entry that has begun wins: with keys at 0 and 0.5, a time of 0.6 matches both
        // and the second stays. Before the first key the pose has no sprite, and draw() takes the
        // part's own.
        for (const auto& [start, sprite] : track.sprites) {
            if (start <= time) {
                pose.sprite = sprite.get();
            }
        }
    }
}

// Angles go straight from number to number, not the shorter way round: halfway from 350 to 10 is
// 180. A sprite can't be mixed, so it changes at a share of 0.5.
JointedFigure::Pose between(const JointedFigure::Pose& from, const JointedFigure::Pose& to,
                            float share) {
    return {from.position + (to.position - from.position) * share,
            std::lerp(from.angle, to.angle, share), from.scale + (to.scale - from.scale) * share,
            std::lerp(from.alpha, to.alpha, share), share < 0.5f ? from.sprite : to.sprite};
}

void JointedFigure::draw(const Painter& painter, const std::vector<Pose>& poses,
                         Colour colour) const {
    Affine2 places[maxParts];
    for (std::size_t i = 0; i < parts_.size(); ++i) {
        const Part& part = parts_[i];
        places[i] = placeOf(part.rest, poses[i]);
        if (part.parent >= 0) {
            // The parent's place is already complete, with its own parents in it, because its
            // index is smaller. Children inherit position, rotation and scale this way, but not
            // alpha.
            places[i] = places[static_cast<std::size_t>(part.parent)] * places[i];
        }
        // A part without any picture isn't drawn, yet its place above still counts for its
        // children.
        if (const Sprite* sprite = poses[i].sprite ? poses[i].sprite : part.sprite.get()) {
            Vec2 size{static_cast<float>(sprite->width()), static_cast<float>(sprite->height())};
            painter.within(places[i]).sprite(*sprite, Box::around({}, size),
                                             colour.withAlpha(colour.a * poses[i].alpha));
        }
    }
}

std::shared_ptr<const JointedFigure> findFigure(std::string_view name) {
    auto found = figures->find(name);
    if (found != figures->end()) {
        return found->second;
    }
    std::shared_ptr<const JointedFigure> figure;
    std::string file = fmt::format("figures/{}", name);
    if (OptionalText text = platform().resources->readText(file)) {
        try {
            figure = JointedFigure::read(parseOwnJson(*text));
        } catch (const std::exception& failure) {
            logError(fmt::format("{}.json: {}", file, failure.what()));
        }
    }
    // Failures are kept as well: a missing or broken figure stays null under its name, so it is
    // not read again and a broken one is logged once. A missing file isn't logged here.
    figures->set(name, figure);
    return figure;
}

std::shared_ptr<const JointedFigure>
FieldKind<std::shared_ptr<const JointedFigure>>::read(const JsonValue& value, FieldReader&) {
    const std::string& name = detail::readText(value);
    std::shared_ptr<const JointedFigure> figure = findFigure(name);
    // Layouts must name a figure that exists, so the null of findFigure() becomes an error here.
    return figure ? figure : throw FieldError(fmt::format("there is no figure \"{}\"", name));
}

} // namespace engine
