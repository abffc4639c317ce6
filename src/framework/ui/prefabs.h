#pragma once

#include "engine/drawing/sprite_library.h"
#include "engine/objects/object.h"
#include "engine/scenes/template.h"
#include "engine/sound/sound_clip.h"
#include "engine/ui/widget.h"
#include "engine/values/ordered_map.h"
#include "framework/fwd.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// Tables of assets by name, and places for templates, that layouts fill in.

namespace framework {

template <class Value> using PrefabDictionary = OrderedMap<std::string, Value>;
using PrefabDictionaryAudioClip = PrefabDictionary<std::shared_ptr<const SoundClip>>;
using PrefabDictionaryObject = PrefabDictionary<Template>;
using PrefabDictionarySprite = PrefabDictionary<std::shared_ptr<const Sprite>>;
using DictionaryStringInt = PrefabDictionary<std::int32_t>;
using DictionaryStringFloat = PrefabDictionary<float>;

// A table on an object of its own, for all who refer to it. Each kind has a class of its own, since
// layouts name components by their classes, and describes the field `dictionary`.
template <class Value> class PrefabDictionaryBuilder : public Component {
public:
    PrefabDictionary<Value> dictionary;

    std::vector<std::string> getKeys() const {
        std::vector<std::string> keys;
        for (const auto& [key, value] : dictionary) {
            keys.push_back(key);
        }
        return keys;
    }
};

class PrefabDictionaryBuilder_AudioClip final
    : public PrefabDictionaryBuilder<std::shared_ptr<const SoundClip>> {
public:
    static void describe(ComponentClass& c);
};
class PrefabDictionaryBuilder_Object final : public PrefabDictionaryBuilder<Template> {
public:
    static void describe(ComponentClass& c);
};
class PrefabDictionaryBuilder_Sprite final
    : public PrefabDictionaryBuilder<std::shared_ptr<const Sprite>> {
public:
    static void describe(ComponentClass& c);
};

// The name of an entry in such a table.
struct PrefabDictionaryPicker {
    static void describe(FieldList& f);
    std::string ID;
};

struct PrefabUtils {
    // When a placed template takes the size of its parent: as it starts, unless a game has other
    // wishes for all of them.
    static AnchorUpdate defaultAnchor();
    static void setDefaultAnchor(AnchorUpdate update);

    // A copy of the template that fills the parent.
    static Object& createAndPlacePrefab(Widget& parent, const Template& prefab);
    // Answers its component of that class, or nullptr.
    template <class T> static T* createAndPlacePrefab(Widget& parent, const Template& prefab) {
        return createAndPlacePrefab(parent, prefab).template find<T>();
    }
};

// A template and the widget that it is to fill.
struct ChildPrefab {
    static void describe(FieldList& f);

    Ref<Widget> parent;
    Template prefab;

    bool isValid() const { return parent && prefab; }
    // Answers the new object's component of that class; nullptr without a template.
    template <class T> T* create() const {
        return isValid() ? PrefabUtils::createAndPlacePrefab<T>(*parent, prefab) : nullptr;
    }
};

} // namespace framework
