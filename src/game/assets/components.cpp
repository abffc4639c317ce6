#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/assets/global_icon_storage.h"
#include "game/assets/icon_status.h"
#include "game/assets/prefab_dictionary_skeletal_file.h"
#include "game/assets/table_sprite.h"

namespace game {

void registerAssetComponents() {
    registerComponents<GlobalIconStorage, IconStatus, PrefabDictionaryBuilder_SkeletalFile,
                       TableSprite>();
}

} // namespace game
