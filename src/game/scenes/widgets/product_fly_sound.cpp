/*
 * Plays one sound effect when the component starts; the layout has to name the clip.
 */
#include "game/scenes/widgets/product_fly_sound.h"

#include "engine/objects/field_kinds.h"
#include "framework/device/sound_manager.h"

namespace game {

void ProductFlySound::describe(ComponentClass& c) {
    c.required("soundOnFly", &ProductFlySound::soundOnFly);
}

void ProductFlySound::onStart() { SoundManager::playEffect(soundOnFly); }

} // namespace game
