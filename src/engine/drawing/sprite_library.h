#pragma once

#include "engine/drawing/sprite.h"
#include "engine/objects/fields.h"

#include <memory>
#include <string_view>
#include <vector>

namespace engine {

template <class T> struct FieldKind;

// The shipped picture of that name: "ui/frame" is resources/sprites/ui/frame.svg or .png. Nothing
// when there is none. A folder may have a file sprites.json that tells more about some of its
// pictures:
//
//     { "frame": { "border": [40, 40, 40, 40] }, "*": { "atlas": "map", "pixelsPerUnit": 128 } }
//
// Its keys are the fields of SpriteOptions.
std::shared_ptr<const Sprite> findSprite(std::string_view name);

// The same picture by itself, for large ones that come and go: all of its memory is given back with
// the last pointer. `load` answers it when it can be drawn without a wait.
std::shared_ptr<const Sprite> openSprite(std::string_view name);
Task<std::shared_ptr<const Sprite>> loadSprite(std::string name);

// From now on the pool makes the pixels of each picture that somebody has asked for, when it has nothing
// more urgent to do, so that nothing stutters when it is first seen. A window wishes that; without one
// nobody needs them.
void prepareSpritesAhead();

// Forgets the pictures that nobody holds, and takes the others out of the common atlas.
void unpackSprites();

// All shipped drawings that wouldn't be drawn as their author saw them, each with the reason.
std::vector<std::string> checkSprites();

template <> struct FieldKind<std::shared_ptr<const Sprite>> {
    static std::shared_ptr<const Sprite> read(const JsonValue& value, FieldReader&);
};

} // namespace engine
