#pragma once

#include "engine/objects/object.h"
#include "game/farm/fwd.h"
#include "game/farm/world/ser_object.h"

#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace game {

class BuildingTimer;
class SerWorld;
struct TimerInfo;

// Kept for whoever draws the map; here it changes nothing.
enum class MapVisibilityFolderStyle { Animated, Static };

// A part of the map with everything in it. A group with a `statesGroupId` is in one of several
// states: its objects look different in each, and conditional groups below it come and go. Tasks of
// the quest line change these states.
class SerGroup {
public:
    static constexpr const char* DefaultState = "default";
    static constexpr int MaxDepth = 32; // of groups within groups

    explicit SerGroup(const JSONObject& json, int depth = 0);
    JSONObject toJSON() const;
    // A copy that nobody has drawn. Its owner rebuilds the world's indexes.
    std::unique_ptr<SerGroup> clone() const;

    std::vector<std::unique_ptr<SerGroup>> childGroups;
    std::vector<std::unique_ptr<SerObject>> childObjects;
    std::string statesGroupId;
    std::vector<std::pair<std::string, std::string>> stateIcons; // for the choice of decor
    bool isConditionalGroup = false;                             // shown only in these states:
    std::vector<std::pair<std::string, MapVisibilityFolderStyle>> visibleInStates;
    bool bakeGroup = false; // merged into one mesh with everything below it
    int hideOnDay = 0;      // shown only before this day; 0 is no rule
    int blackUntilDay = 0;  // dark before this day
    int showOnDay = 0;      // of merged things: missing before this day
    std::string currentState = DefaultState;

    SerGroup* parent = nullptr;
    SerWorld* parentWorld = nullptr; // of the root
    SerWorld& world() const;

    // Direct children with looks for several states.
    std::vector<SerObject*> stateObjects;
    // Of everything below, in the order in which it is drawn.
    std::vector<SerGroup*> stateGroups; // with states or conditions
    std::vector<SerObject*> idObjects;
    std::vector<SerObject*> clickActionObjects;
    void rebuildReferences();

    const std::string* getCurrentState() const;
    const std::string* getStateIconSprite(std::string_view stateId) const;
    bool isVisibleIn(std::string_view stateId) const;
    SerObject* getFirstObject(bool onlyDrawn) const;
    // The middle of what its states change, or else of everything in it.
    Vec3 getGroupCenter() const;

    // From here on, what only a drawn map has.
    Ref<Object> groupTransform;
    bool isBakedDrawn = false;
    bool isBlack = false;

    // A new state is kept and shown; the present one does nothing.
    void transitToState(const std::string& state, bool animated, AnimationType type, bool redraw);
    // Shows a state, also the present one.
    void performTransition(const std::string& state, bool animated, AnimationType type,
                           bool redraw);
    void hideGroup(bool animated);
    void ensureVisible(bool animated, bool redraw, AnimationType type);
    void stopAnimations(bool makeNormal);
    void setDayId(int day);
    void setGroupBlack(bool black);

    void showTimer(const TimerInfo& info);
    void hideTimer();
    BuildingTimer* getTimer(const SerTask& task);

private:
    SerGroup() = default;
    void hideAnimation();
    void showAnimation(bool redraw, AnimationType type);
    void finishHiding();

    Ref<BuildingTimer> timer_;
    int hidings_ = 0; // tells a hiding that is still wanted when its animation ends
};

} // namespace game
