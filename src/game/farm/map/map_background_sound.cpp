#include "game/farm/map/map_background_sound.h"

#include "engine/objects/field_kinds.h"
#include "engine/objects/object.h"
#include "engine/sound/audio_source.h"
#include "framework/device/sound_manager.h"

namespace game {

void MapBackgroundSound::describe(ComponentClass& c) {
    c.required("sounds", &MapBackgroundSound::sounds);
}

void MapBackgroundSound::onEnable() {
    SoundManager::Instance().signalOnSoundChanged.AddListener(
        bind(this, &MapBackgroundSound::onSoundChanged));
    onSoundChanged();
}

void MapBackgroundSound::onDisable() {
    SoundManager::Instance().signalOnSoundChanged.RemoveListener(
        bind(this, &MapBackgroundSound::onSoundChanged));
}

void MapBackgroundSound::onSoundChanged() {
    bool isOn = SoundManager::isSoundOn();
    while (isOn && sources_.size() < sounds.size()) {
        auto& source = object().add<AudioSource>();
        source.setClip(sounds[sources_.size()]);
        source.setLooping(true);
        sources_.emplace_back(&source);
    }
    for (const Ref<AudioSource>& source : sources_) {
        isOn ? source->play() : source->pause();
    }
}

} // namespace game
