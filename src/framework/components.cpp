#include "framework/components.h"

#include "framework/core/prefabs.h"
#include "framework/core/subject_context.h"

namespace framework {

void registerFrameworkComponents() {
    registerComponents<RootSubjectContext, ChildSubjectContext>();
    registerComponents<PrefabDictionaryBuilder_AudioClip, PrefabDictionaryBuilder_Object,
                       PrefabDictionaryBuilder_Sprite>();
}

} // namespace framework
