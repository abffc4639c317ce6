#include "game/devtools/farm/map_creator.h"

#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "game/farm/map/iso_backing.h"

namespace game {

void WorldRoot::describe(ComponentClass& c) {
    c.optional("saveToFile", &WorldRoot::saveToFile);
    c.optional("spritesDictionary", &WorldRoot::spritesDictionary);
    c.optional("animationsDictionary", &WorldRoot::animationsDictionary);
    c.optional("tracksRoot", &WorldRoot::tracksRoot);
    c.optional("cameraRoot", &WorldRoot::cameraRoot);
}

void IsoId::describe(ComponentClass& c) { c.optional("objectId", &IsoId::objectId); }

void MapTaskGroup::describe(ComponentClass& c) {
    c.optional("stateIcons", &MapTaskGroup::stateIcons);
    c.optional("groupId", &MapTaskGroup::groupId);
    c.optional("currentState", &MapTaskGroup::currentState);
}

void MapVisibilityFolder::describe(ComponentClass& c) {
    c.optional("visibleInStates", &MapVisibilityFolder::visibleInStates);
}

void MapDayVisibility::describe(ComponentClass& c) {
    c.optional("blackUntilDay", &MapDayVisibility::blackUntilDay);
    c.optional("hideOnDay", &MapDayVisibility::hideOnDay);
}

void IsoBackingDebugger::describe(ComponentClass& c) {
    c.required("backing", &IsoBackingDebugger::backing);
}

void IsoBackingDebugger::onStart() { backing->finishBaking(); }

} // namespace game
