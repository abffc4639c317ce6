// How the farm's map is written: what has its usual value is left out.

#include "game/farm/world/ser_world.h"
#include "game/farm/world/set_unless_empty.h"

namespace game {

namespace {

template <class List> JSONArray written(const List& records) {
    JSONArray made;
    for (const auto& record : records) {
        made.Add(record->toJSON());
    }
    return made;
}

JSONObject write(const SerSpriteState& state) {
    JSONObject json;
    json.set("si", state.stateId);
    if (!state.stateTexture.empty()) {
        json.set("st", state.stateTexture);
        json.set("atc", state.animateTextureChange ? 1 : 0);
    }
    return json;
}

JSONObject write(const SerMapAnimation& animation) {
    JSONObject json;
    json.set("at", static_cast<int>(animation.type));
    json.set("fn", animation.fileName);
    json.set("cn", animation.clipName);
    return json;
}

JSONObject write(const SerObject::ClickAction& action) {
    JSONObject json;
    json.set("daa", action.defaultAnimationAction);
    setUnlessEmpty(json, "caa", static_cast<int>(action.customAnimationAction));
    setUnlessEmpty(json, "cs", action.clickSound);
    setUnlessEmpty(json, "cps", action.clickParticleSystem);
    setUnlessEmpty(json, "i", action.autoId);
    return json;
}

JSONObject write(const SerBuilding& building) {
    JSONObject json;
    json.set("t", static_cast<int>(building.type));
    json.set("id", building.id);
    return json;
}

JSONObject write(const SerSpriteAnimation& animation) {
    JSONObject json;
    json.set("f", animation.FPS);
    json.set("sp", JSONArray::toArray(animation.sprites));
    json.set("st", JSONArray::toArray(animation.states));
    return json;
}

template <class T> JSONArray writeAll(const std::vector<T>& records) {
    JSONArray made;
    for (const T& record : records) {
        made.Add(write(record));
    }
    return made;
}

} // namespace

JSONObject SerObject::vector3ToJson(Vec3 vector) {
    JSONObject json;
    json.set("x", vector.x);
    json.set("y", vector.y);
    json.set("z", vector.z);
    return json;
}

JSONObject SerObject::toJSON() const {
    JSONObject json;
    json.set("sa", vector3ToJson(sortingAnchor));
    json.set("sc", sortingConstant);
    setUnlessEmpty(json, "ct", static_cast<int>(colliderType));
    setUnlessEmpty(json, "sn", spriteName);
    setUnlessEmpty(json, "fx", flipX);
    setUnlessEmpty(json, "fy", flipY);
    if (building) {
        json.set("b", write(*building));
    }
    json.set("pos", vector3ToJson(position));
    json.set("size", vector3ToJson(size));
    if (clickAction) {
        json.set("_ca", write(*clickAction));
    }
    if (spriteAnimation) {
        json.set("anim", write(*spriteAnimation));
    }
    if (states) {
        json.set("_s", writeAll(*states));
    }
    if (!mapAnimations.empty()) {
        json.set("_ma", writeAll(mapAnimations));
    }
    setUnlessEmpty(json, "i", id);
    return json;
}

JSONObject SerGroup::toJSON() const {
    JSONObject json;
    json.set("g", written(childGroups));
    json.set("o", written(childObjects));
    setUnlessEmpty(json, "b", bakeGroup);
    setUnlessEmpty(json, "sgi", statesGroupId);
    if (!stateIcons.empty()) {
        json.set("si", JSONArray::toArrayDictionary(stateIcons));
    }
    if (!visibleInStates.empty()) {
        std::vector<std::pair<std::string, int>> states;
        for (const auto& [state, style] : visibleInStates) {
            states.emplace_back(state, static_cast<int>(style));
        }
        json.set("vis", JSONArray::toArrayDictionary(states));
    }
    setUnlessEmpty(json, "hod", hideOnDay);
    setUnlessEmpty(json, "bud", blackUntilDay);
    setUnlessEmpty(json, "sod", showOnDay);
    return json;
}

JSONObject SerWorld::toJSON() const {
    JSONArray borders;
    for (const SerCameraBorderInfo& border : cameraBorder) {
        JSONObject json;
        json.set("t", static_cast<int>(border.type));
        json.set("p", SerObject::vector3ToJson(border.position));
        json.set("m", border.minDay);
        borders.Add(json);
    }
    JSONObject json;
    json.set("root", root->toJSON());
    json.set("graph", *graph);
    json.set("graphAccessibility", *graphAccessibility);
    json.set("camera", borders);
    return json;
}

} // namespace game
