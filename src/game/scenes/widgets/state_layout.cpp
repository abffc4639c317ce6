/*
 * Shows the nodes of one named variant, hides those that belong only to others, and puts parts in
 * their places. onWake works out what each variant hides; setState stores a name, and the view
 * follows at once or, before the start, in onStart. From then on onLateUpdate places parts anew
 * when the window turns upright or back. A reference hands its state names to the layout, where
 * findFaults compares them with the variants.
 */
#include "game/scenes/widgets/state_layout.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/widget.h"
#include "engine/values/log.h"
#include "game/scenes/widgets/upright_place.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace game {

void StateLayoutPlace::describe(FieldList& f) {
    f.required("transform", &StateLayoutPlace::transform);
    f.optional("localPosition", &StateLayoutPlace::localPosition);
    f.optional("size", &StateLayoutPlace::size);
    f.optional("uprightPosition", &StateLayoutPlace::uprightPosition);
    f.optional("uprightSize", &StateLayoutPlace::uprightSize);
}

void StateLayoutVariant::describe(FieldList& f) {
    f.required("visibleNodes", &StateLayoutVariant::visibleNodes);
    f.optional("places", &StateLayoutVariant::places);
}

void StateLayout::describe(ComponentClass& c) {
    c.required("variants", &StateLayout::variants);
    c.optional("debugOnlyVisibility", &StateLayout::debugOnlyVisibility);
    c.check(&StateLayout::findFaults);
}

std::vector<std::string> StateLayout::findFaults() const {
    std::vector<std::string> faults;
    // The names come from a StateLayoutReference. Without them there is nothing to compare the
    // variants with.
    if (stateNames_.empty()) {
        return faults;
    }
    // It compares both ways: with the states One and Two and the variants One and Three, this loop
    // reports Two and the next one Three.
    for (std::string_view name : stateNames_) {
        if (!variants.contains(name)) {
            faults.push_back(fmt::format("there is no variant \"{}\"", name));
        }
    }
    for (const auto& [id, variant] : variants) {
        if (std::ranges::find(stateNames_, id) == stateNames_.end()) {
            faults.push_back(fmt::format("no state is named as the variant \"{}\"", id));
        }
    }
    return faults;
}

void StateLayoutReference::readBindings(const JsonValue& value, FieldReader& reader,
                                        std::vector<std::string_view> stateNames) {
    readField(layout_, value, reader);
    if (layout_) {
        // The check runs on the layout, which doesn't know the states of its reference by itself.
        layout_->stateNames_ = std::move(stateNames);
    }
}

void StateLayoutReference::copyBindings(const StateLayoutReference& from,
                                        const CopiedObjects& copies) {
    copyField(layout_, from.layout_, copies);
}

void StateLayout::onWake() {
    // If one variant shows x and y and another y and z, the first hides z and the second x.
    // Neither hides y, as both show it.
    std::vector<Ref<Object>> all;
    for (const auto& [id, variant] : variants) {
        all.insert(all.end(), variant.visibleNodes.begin(), variant.visibleNodes.end());
    }
    for (auto& [id, variant] : variants) {
        // Cleared first, so that waking again doesn't add the same nodes twice.
        variant.hideNodes.clear();
        for (const Ref<Object>& node : all) {
            if (std::ranges::find(variant.visibleNodes, node) == variant.visibleNodes.end()) {
                variant.hideNodes.push_back(node);
            }
        }
    }
}

void StateLayout::onStart() {
    // From here on setState changes the view at once; before, it only stores the name.
    isStartCalled_ = true;
    refreshActiveStateView();
}

void StateLayout::setState(std::string_view newState) {
    // Setting the same state again touches no node, so what was changed on them in the meantime
    // stays.
    if (newState == activeState_) {
        return;
    }
    activeState_ = newState;
    if (isStartCalled_) {
        refreshActiveStateView();
    }
}

void StateLayout::refreshActiveStateView() {
    if (activeState_.empty()) {
        return;
    }
    auto found = variants.find(activeState_);
    if (found == variants.end()) {
        logError(fmt::format("Missing layout state {}", activeState_));
        return;
    }
    const StateLayoutVariant& variant = found->second;
    // Hiding goes first, so nodes of two states aren't active together on the way.
    for (const Ref<Object>& node : variant.hideNodes) {
        if (node) {
            node->setActive(false);
        }
    }
    for (const Ref<Object>& node : variant.visibleNodes) {
        if (node) {
            node->setActive(true);
        }
    }
    // Must be read before the places are set, because place chooses its values by it.
    isUpright_ = isWindowUpright();
    for (const StateLayoutPlace& part : variant.places) {
        place(part);
    }
}

void StateLayout::place(const StateLayoutPlace& place) const {
    if (debugOnlyVisibility || !place.transform) {
        return;
    }
    // Position and size fall back separately: a place with only an upright size takes that and the
    // usual position. What has no value at all is left alone.
    const auto& position =
        isUpright_ && place.uprightPosition ? place.uprightPosition : place.localPosition;
    const auto& size = isUpright_ && place.uprightSize ? place.uprightSize : place.size;
    if (position) {
        place.transform->setLocalPosition(*position);
    }
    if (size) {
        // A place with a size needs a Widget on its object. The size is rounded to whole units, so
        // 99.6 becomes 100.
        place.transform->find<Widget>()->setSize(static_cast<int>(std::lround(size->x)),
                                                 static_cast<int>(std::lround(size->y)));
    }
}

void StateLayout::onLateUpdate() {
    auto shown = variants.find(activeState_);
    // Without a variant for the state there is nothing to place; isUpright_ then stays as it is
    // until the next full refresh reads it.
    if (isUpright_ == isWindowUpright() || shown == variants.end()) {
        return;
    }
    isUpright_ = !isUpright_;
    for (const StateLayoutPlace& part : shown->second.places) {
        // Other parts have the same values either way, so they aren't put back if something has
        // moved them.
        if (part.uprightPosition || part.uprightSize) {
            place(part);
        }
    }
}

} // namespace game
