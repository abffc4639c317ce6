/*
 * Plays its sound as a mixer effect on each click, so the mixer's effects switch decides whether
 * it is heard.
 */
#include "engine/ui/click_sound.h"

#include "engine/objects/field_kinds.h"
#include "engine/sound/sound_mixer.h"

namespace engine {

void ClickSound::describe(ComponentClass& c) {
    c.required("sound", &ClickSound::sound);
    c.optional("volume", &ClickSound::volume);
}

void ClickSound::onClick() { soundMixer().playEffect(sound, volume); }

} // namespace engine
