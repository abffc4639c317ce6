#pragma once

#include "engine/objects/component.h"
#include "engine/objects/fields.h"
#include "engine/values/enum_names.h"
#include "engine/values/ordered_map.h"
#include "engine/values/vector.h"
#include "game/scenes/fwd.h"

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace game {

// An object that has another place or size in one of the looks.
struct StateLayoutPlace {
    static void describe(FieldList& f);

    Ref<Object> transform;
    std::optional<Vec3> localPosition;
    std::optional<Vec2> size; // of its widget
    // In an upright window, if they are others there.
    std::optional<Vec3> uprightPosition;
    std::optional<Vec2> uprightSize;
};

struct StateLayoutVariant {
    static void describe(FieldList& f);

    std::vector<Ref<Object>> visibleNodes;
    std::vector<StateLayoutPlace> places;
    std::vector<Ref<Object>> hideNodes; // worked out: what only other looks show
};

// Gives a piece of the interface several looks, each with a name. Setting one shows its objects and
// hides those of the others; what stands in no look is left alone.
//
//     "StateLayout": { "variants": {
//         "Start": { "visibleNodes": ["playButton", "boosters"] },
//         "Lost": { "visibleNodes": ["retryButton"],
//                   "places": [{ "transform": "title", "localPosition": [0, 80] }] }
//     } }
//
// Views refer to it by a StateLayoutOf.
class StateLayout final : public Component {
public:
    static void describe(ComponentClass& c);

    OrderedMap<std::string, StateLayoutVariant> variants;
    bool debugOnlyVisibility = false; // leaves places and sizes alone

    // Shown when the layout starts, or at once after that.
    void setState(std::string_view newState);
    const std::string& activeState() const { return activeState_; }

private:
    friend class StateLayoutReference;

    void onWake() override;
    void onStart() override;
    void onLateUpdate() override;
    void refreshActiveStateView();
    void place(const StateLayoutPlace& place) const;
    std::vector<std::string> findFaults() const;

    std::string activeState_;
    std::vector<std::string_view> stateNames_; // there must be exactly one look for each
    bool isStartCalled_ = false;
    bool isUpright_ = false;
};

class StateLayoutReference {
public:
    explicit operator bool() const { return static_cast<bool>(layout_); }
    StateLayout* operator->() const { return layout_.operator->(); } // throws without one
    void copyBindings(const StateLayoutReference& from, const CopiedObjects& copies);

protected:
    void readBindings(const JsonValue& value, FieldReader& reader,
                      std::vector<std::string_view> stateNames);

private:
    Ref<StateLayout> layout_;
};

// A view's reference to the layout whose looks are the members of its enumeration:
//
//     StateLayoutOf<Mode> popUpStateLayout;
//     popUpStateLayout.setState(Mode::Lost);
//
// The test of all layouts finds members without a look, and looks without a member.
template <class E> class StateLayoutOf : public StateLayoutReference {
public:
    void setState(E value) const {
        if (*this) {
            (*this)->setState(enumName(value));
        }
    }

    void readBindings(const JsonValue& value, FieldReader& reader) {
        std::vector<std::string_view> names;
        for (E member : enumMembers<E>()) {
            names.push_back(enumName(member));
        }
        StateLayoutReference::readBindings(value, reader, std::move(names));
    }
};

} // namespace game
