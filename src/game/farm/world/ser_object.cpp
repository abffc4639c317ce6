/*
 * Reads one thing on the map from its JSON record and picks the look that fits the present state.
 * The object keeps no state of its own: it asks its parent group, which climbs to the nearest
 * group with states, and the name found there selects one of the object's records. Look-ups by
 * current state therefore work only once a group has set the parent pointer.
 */
#include "game/farm/world/ser_object.h"

#include "game/farm/world/isometric.h"
#include "game/farm/world/ser_group.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace game {

namespace {

std::vector<std::string> textsOf(const JSONObject& json, std::string_view key) {
    std::vector<std::string> texts;
    for (OptionalText& text : JSONArray::readString(json.getArray(key))) {
        texts.push_back(std::move(text).value_or(""));
    }
    return texts;
}

// An entry that isn't an object is passed to read as an empty record.
template <class T, class Read>
std::vector<T> recordsOf(const std::optional<JSONArray>& array, Read read) {
    return JSONArray::readAny<T>(array, [&](const JSONArray& from, std::int32_t index) {
        return read(from.getObject(index).value_or(JSONObject()));
    });
}

SerSpriteState readState(const JSONObject& json) {
    SerSpriteState state{json.getText("si"), json.getText("st")};
    // A state without a picture has nothing to change to, so its flag stays off whatever the file
    // says.
    state.animateTextureChange = !state.stateTexture.empty() && json.getInt("atc") > 0;
    return state;
}

SerMapAnimation readAnimation(const JSONObject& json) {
    return {static_cast<MapAnimationType>(json.getInt("at")), json.getText("fn"),
            json.getText("cn")};
}

SerObject::ClickAction readClickAction(const JSONObject& json) {
    return {json.getBool("daa"), static_cast<ClickActionCategory>(json.getInt("caa")),
            json.getText("cs"), json.getText("cps"), json.getInt("i")};
}

} // namespace

// The anchor, the position and the size are required, and the first one missing throws. The flips
// go by the presence of their key, so even a 0 there would turn them on.
SerObject::SerObject(const JSONObject& json)
    : sortingAnchor(vector3FromJson(json, "sa")), sortingConstant(json.getFloat("sc")),
      position(vector3FromJson(json, "pos")), size(vector3FromJson(json, "size")),
      colliderType(static_cast<ColliderType>(json.getInt("ct"))), spriteName(json.getText("sn")),
      flipX(json.hasKey("fx")), flipY(json.hasKey("fy")), id(json.getText("i")),
      mapAnimations(recordsOf<SerMapAnimation>(json.getArray("_ma"), readAnimation)) {
    if (auto record = json.getObject("b")) {
        building = {static_cast<MapBuildingType>(record->getInt("t")), record->getInt("id")};
    }
    if (auto record = json.getObject("_ca")) {
        clickAction = readClickAction(*record);
    }
    if (auto record = json.getObject("anim")) {
        spriteAnimation = {record->getInt("f"), textsOf(*record, "sp"), textsOf(*record, "st")};
    }
    // Without the key, states stays unset and the group leaves the object out of its stateObjects.
    // An empty array still sets it.
    if (auto array = json.getArray("_s")) {
        states = recordsOf<SerSpriteState>(array, readState);
    }
}

// The exception names the missing key. The camera borders of SerWorld are read through this as
// well.
Vec3 SerObject::vector3FromJson(const JSONObject& json, std::string_view key) {
    auto vector = json.getObject(key);
    if (!vector) {
        throw std::runtime_error(fmt::format("something on the map has no \"{}\"", key));
    }
    return {vector->getFloat("x"), vector->getFloat("y"), vector->getFloat("z")};
}

const SerSpriteState* SerObject::getState(std::string_view stateId) const {
    if (!states) {
        return nullptr;
    }
    // Of several with the same name the last counts.
    auto found = std::find_if(states->rbegin(), states->rend(), [&](const SerSpriteState& state) {
        return state.stateId == stateId;
    });
    // The pointer leads into the states vector and is good only while that isn't changed.
    return found == states->rend() ? nullptr : &*found;
}

const std::string* SerObject::getCurrentState() const { return parent->getCurrentState(); }

// A state that is found wins even when its texture is empty, so the object then has no picture.
// The plain spriteName serves when no group above has states or this object has no record for the
// present one.
const std::string& SerObject::getCurrentSpriteName() const {
    const std::string* current = getCurrentState();
    const SerSpriteState* state = current ? getState(*current) : nullptr;
    return state ? state->stateTexture : spriteName;
}

// Here the first match counts, unlike in getState().
const SerMapAnimation* SerObject::getAnimationForType(MapAnimationType type) const {
    auto found = std::find_if(mapAnimations.begin(), mapAnimations.end(),
                              [&](const SerMapAnimation& known) { return known.type == type; });
    return found == mapAnimations.end() ? nullptr : &*found;
}

// A step of 1 along x moves the middle by about 0.71 to the right and 0.35 up, and adds 0.61 to
// the depth.
Vec3 SerObject::screenPosition() const { return Isometric::IsoToScreen(position); }

} // namespace game
