#include "framework/components.h"

#include "framework/core/prefabs.h"
#include "framework/core/subject_context.h"
#include "framework/services/texture_effects.h"
#include "framework/services/tweens/tween_manager.h"

namespace framework {

void registerFrameworkComponents() {
    registerComponents<RootSubjectContext, ChildSubjectContext>();
    registerComponents<ColorMultiplyEffect, TwoTextureBlend>();
    registerComponents<PrefabDictionaryBuilder_AudioClip, PrefabDictionaryBuilder_Object,
                       PrefabDictionaryBuilder_Sprite>();
    registerComponents<UTweenManager, UTweenable>();
}

} // namespace framework
