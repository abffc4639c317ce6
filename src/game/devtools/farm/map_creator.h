#pragma once

#include "engine/drawing/sprite.h"
#include "engine/objects/component.h"
#include "engine/values/ordered_map.h"
#include "game/farm/world/ser_group.h"

#include <memory>
#include <string>

// What can be said of the things in a layout that is to become a farm's map. It is data for whoever
// writes the map's file, in whose groups and objects it is found again.
namespace game {

class WorldRoot final : public Component {
public:
    static void describe(ComponentClass& c);

    std::string saveToFile;
    Ref<Object> spritesDictionary;
    Ref<Object> animationsDictionary;
    Ref<Object> tracksRoot; // above all TrackPoints
    Ref<Object> cameraRoot; // above all CameraBorders
};

class IsoId final : public Component {
public:
    static void describe(ComponentClass& c);

    std::string objectId; // by which tasks find the thing
};

// Things whose look depends on a task.
class MapTaskGroup final : public Component {
public:
    static void describe(ComponentClass& c);

    OrderedMap<std::string, std::shared_ptr<const Sprite>> stateIcons;
    std::string groupId;
    std::string currentState;
};

using MapVisibilityDictionary = OrderedMap<std::string, MapVisibilityFolderStyle>;

// Things that are only there in some states of their group.
class MapVisibilityFolder final : public Component {
public:
    static void describe(ComponentClass& c);

    MapVisibilityDictionary visibleInStates;
};

class MapDayVisibility final : public Component {
public:
    static void describe(ComponentClass& c);

    int blackUntilDay = 0;
    int hideOnDay = 0;
};

// Marks somebody who belongs to the map.
class ExportHero final : public Component {
public:
    static void describe(ComponentClass& /*c*/) {}
};

// Makes the ground's picture before it is first seen.
class IsoBackingDebugger final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<IsoBacking> backing;

private:
    void onStart() override;
};

} // namespace game
