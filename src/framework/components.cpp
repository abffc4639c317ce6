/*
 * Passes the component classes of several framework areas to registerComponents, one call for each
 * area: on-screen helpers, subject contexts, texture effects, prefab dictionaries and tweens. A
 * class left out of these lists is not registered here.
 */
#include "framework/components.h"

#include "framework/devtools/fps_display.h"
#include "framework/signals/subject_context.h"
#include "framework/tweens/tween_manager.h"
#include "framework/ui/fit_to_width.h"
#include "framework/ui/prefabs.h"
#include "framework/ui/texture_effects.h"

namespace framework {

void registerFrameworkComponents() {
    registerComponents<FPSDisplay, FitToWidth>();
    registerComponents<RootSubjectContext, ChildSubjectContext>();
    registerComponents<ColorMultiplyEffect, TwoTextureBlend>();
    registerComponents<PrefabDictionaryBuilder_AudioClip, PrefabDictionaryBuilder_Object,
                       PrefabDictionaryBuilder_Sprite>();
    registerComponents<UTweenManager, UTweenable>();
}

} // namespace framework
