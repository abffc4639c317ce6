/*
 * Builds a tree of map groups from JSON, copies it, and answers what state holds for a group, what
 * it shows then and where its middle lies. Building and cloning both work from the leaves up, so a
 * group collects its lists from children whose own lists are complete. States are looked up the
 * other way, through the parent pointers that the same collecting step sets.
 */
#include "game/farm/world/ser_group.h"

#include <algorithm>
#include <stdexcept>

namespace game {

// The mere presence of "vis" makes the group conditional, so an empty list there leaves it visible
// in no state. A child group that isn't a JSON object becomes an empty group, while such a child
// object makes the load throw, because it has no position.
SerGroup::SerGroup(const JSONObject& json, int depth)
    : statesGroupId(json.getText("sgi")), isConditionalGroup(json.hasKey("vis")),
      bakeGroup(json.hasKey("b")), hideOnDay(json.getInt("hod")), blackUntilDay(json.getInt("bud")),
      showOnDay(json.getInt("sod")) {
    // The root has depth 0, so depth 32 is still read and 33 throws. The test comes before any
    // child is built, which bounds the recursion.
    if (depth > MaxDepth) {
        throw std::runtime_error("the map has too many groups within groups");
    }
    auto groups = json.getArray("g");
    for (std::int32_t i = 0; groups && i < groups->Count(); ++i) {
        childGroups.push_back(
            std::make_unique<SerGroup>(groups->getObject(i).value_or(JSONObject()), depth + 1));
    }
    auto objects = json.getArray("o");
    for (std::int32_t i = 0; objects && i < objects->Count(); ++i) {
        childObjects.push_back(
            std::make_unique<SerObject>(objects->getObject(i).value_or(JSONObject())));
    }
    auto icons = json.getArray("si");
    for (std::int32_t i = 0; icons && i < icons->Count(); ++i) {
        if (auto pair = icons->getArray(i); pair && pair->Count() >= 2) {
            stateIcons.emplace_back(pair->getString(0).value_or(""),
                                    pair->getString(1).value_or(""));
        }
    }
    auto visible = json.getArray("vis");
    for (std::int32_t i = 0; visible && i < visible->Count(); ++i) {
        if (auto pair = visible->getArray(i)) {
            visibleInStates.emplace_back(pair->getString(0).value_or(""),
                                         static_cast<MapVisibilityFolderStyle>(pair->getInt(1)));
        }
    }
    rebuildReferences();
}

// The current state isn't taken over: the copy starts in DefaultState, whatever this group shows
// now.
std::unique_ptr<SerGroup> SerGroup::clone() const {
    std::unique_ptr<SerGroup> copy(new SerGroup());
    for (const auto& group : childGroups) {
        copy->childGroups.push_back(group->clone());
    }
    for (const auto& object : childObjects) {
        copy->childObjects.push_back(std::make_unique<SerObject>(*object));
    }
    copy->statesGroupId = statesGroupId;
    copy->stateIcons = stateIcons;
    copy->isConditionalGroup = isConditionalGroup;
    copy->visibleInStates = visibleInStates;
    copy->bakeGroup = bakeGroup;
    copy->hideOnDay = hideOnDay;
    copy->blackUntilDay = blackUntilDay;
    copy->showOnDay = showOnDay;
    // Copied objects still point to their old parent until this call, so it has to follow the
    // filling of both child lists.
    copy->rebuildReferences();
    return copy;
}

// Appends without clearing, so it counts on empty lists; the constructor and clone() each call it
// once on a new group. The collected pointers survive growth of the child vectors, since
// unique_ptr holds the children, but not the removal of a child.
void SerGroup::rebuildReferences() {
    auto append = [](auto& to, const auto& from) { to.insert(to.end(), from.begin(), from.end()); };
    for (const auto& group : childGroups) {
        group->parent = this;
        // Deeper groups go in before the one that holds them: if A holds B and B holds C, all with
        // states, A's list is C, B.
        append(stateGroups, group->stateGroups);
        if (!group->statesGroupId.empty() || group->isConditionalGroup) {
            stateGroups.push_back(group.get());
        }
        append(idObjects, group->idObjects);
        append(clickActionObjects, group->clickActionObjects);
    }
    for (const auto& object : childObjects) {
        object->parent = this;
        if (object->states) {
            stateObjects.push_back(object.get());
        }
        if (!object->id.empty()) {
            idObjects.push_back(object.get());
        }
        if (object->clickAction) {
            clickActionObjects.push_back(object.get());
        }
    }
}

// Needs a tree whose root has been given its parentWorld, which SerWorld does.
SerWorld& SerGroup::world() const {
    const SerGroup* top = this;
    while (top->parent) {
        top = top->parent;
    }
    return *top->parentWorld;
}

// The search starts with the group itself. The pointer leads to the live currentState, so it shows
// later changes too.
const std::string* SerGroup::getCurrentState() const {
    for (const SerGroup* group = this; group; group = group->parent) {
        if (!group->statesGroupId.empty()) {
            return &group->currentState;
        }
    }
    return nullptr;
}

const std::string* SerGroup::getStateIconSprite(std::string_view stateId) const {
    for (const auto& [state, icon] : stateIcons) {
        if (state == stateId) {
            return &icon;
        }
    }
    return nullptr;
}

bool SerGroup::isVisibleIn(std::string_view stateId) const {
    return std::any_of(visibleInStates.begin(), visibleInStates.end(),
                       [&](const auto& state) { return state.first == stateId; });
}

// Own objects come before those of child groups, depth first. With onlyDrawn, an object that
// exists only as part of the merged ground is passed over, as it has no objectTransform.
SerObject* SerGroup::getFirstObject(bool onlyDrawn) const {
    for (const auto& object : childObjects) {
        if (!onlyDrawn || object->objectTransform) {
            return object.get();
        }
    }
    for (const auto& group : childGroups) {
        if (SerObject* found = group->getFirstObject(onlyDrawn)) {
            return found;
        }
    }
    return nullptr;
}

Vec3 SerGroup::getGroupCenter() const {
    Vec3 sum;
    int count = 0;
    auto add = [&](Vec3 point) {
        sum += point;
        ++count;
    };
    for (const SerObject* object : stateObjects) {
        add(object->position);
    }
    for (const SerGroup* group : stateGroups) {
        // A group with nothing to average answers zero, which would pull the middle towards the
        // origin if it were counted.
        if (Vec3 center = group->getGroupCenter(); center != Vec3()) {
            add(center);
        }
    }
    // Without a result from the states, this group's direct objects are averaged: two at x = 2 and
    // x = 6 give 8 / 2 = 4.
    if (sum == Vec3()) {
        for (const auto& object : childObjects) {
            add(object->position);
        }
    }
    return count == 0 ? Vec3() : sum * (1 / static_cast<float>(count));
}

} // namespace game
