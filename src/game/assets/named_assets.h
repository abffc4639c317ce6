#pragma once

#include "engine/animation/skeletal_clip.h"
#include "framework/ui/prefabs.h"
#include "game/assets/fwd.h"

#include <memory>
#include <string_view>

// Tables of assets that layouts fill in and the game reads by name. What is missing is told in the
// log and answered with nothing.
namespace game {

class IconStorage : public PrefabDictionarySprite {
public:
    std::shared_ptr<const Sprite> getIcon(std::string_view name) const;
};

class PrefabStorage : public PrefabDictionaryObject {
public:
    Template getExtensionPrefabObject(std::string_view name) const;
};

class AnimationStorage : public PrefabDictionary<SkeletalClip> {
public:
    SkeletalClip getClip(std::string_view id) const;
};

} // namespace game
