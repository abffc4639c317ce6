#pragma once

#include "engine/objects/fields.h"

#include <memory>
#include <string>
#include <string_view>

namespace engine {

template <class T> struct FieldKind;

// A shipped sound. Only who plays it for real has its waves.
struct SoundClip {
    std::string name;
    float length = 0; // in seconds
};

// "music/farm" is resources/sounds/music/farm.ogg. Nothing when there is no such sound.
std::shared_ptr<const SoundClip> findSound(std::string_view name);
std::string soundFile(std::string_view name);
// What is heard all the time tires when it always sounds the same. Such a sound has more recordings,
// "fall_2" and "fall_3" beside "fall", which take turns.
std::shared_ptr<const SoundClip> nextRecording(const std::shared_ptr<const SoundClip>& clip);

template <> struct FieldKind<std::shared_ptr<const SoundClip>> {
    static std::shared_ptr<const SoundClip> read(const JsonValue& value, FieldReader&);
};

} // namespace engine
