#include "game/assets/prefab_dictionary_skeletal_file.h"

#include "engine/objects/field_kinds.h"

namespace game {

void PrefabDictionaryBuilder_SkeletalFile::describe(ComponentClass& c) {
    c.required("dictionary", &PrefabDictionaryBuilder_SkeletalFile::dictionary);
}

} // namespace game
