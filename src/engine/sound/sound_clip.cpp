/*
 * Turns sound names into clips that carry a name and a length, read from the Ogg file's own bytes.
 * findSound() reads through the platform's resources and remembers every result for the process.
 * nextRecording() builds on it to take turns among numbered recordings, and the field reader uses
 * it to turn a name in JSON into a clip or an error.
 */
#include "engine/sound/sound_clip.h"

#include "engine/objects/field_kinds.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "engine/values/ordered_map.h"
#include "engine/values/process_value.h"

#include <cstdint>

#include <fmt/format.h>

namespace engine {

namespace {

ProcessValue<OrderedMap<std::string, std::shared_ptr<const SoundClip>>> clips;
ProcessValue<OrderedMap<std::string, int>> lastRecordings;

std::int64_t numberAt(std::string_view file, std::size_t at, int bytes) {
    std::int64_t number = 0;
    for (int i = bytes - 1; i >= 0; --i) {
        std::size_t place = at + static_cast<std::size_t>(i);
        // The lowest byte comes first in the file, so the loop runs from the last one down: 44 AC
        // 00 00 in hex becomes 0xAC44, which is 44100. Bytes past the end count as 0.
        number = number << 8 | (place < file.size() ? static_cast<unsigned char>(file[place]) : 0);
    }
    return number;
}

// The last page of an Ogg file says how many samples came before its end; 0 for other files.
float lengthOf(std::string_view file) {
    std::size_t header = file.substr(0, 64).find("\x01vorbis");
    std::size_t lastPage = file.rfind("OggS");
    if (header == std::string_view::npos || lastPage == std::string_view::npos) {
        return 0;
    }
    // The rate follows the 7 bytes of the mark, 4 of version and 1 of channels, hence 12. In a
    // page the sample position follows "OggS", a version and a flag byte, hence 6. A position of
    // 441000 at a rate of 44100 gives 10 seconds.
    std::int64_t rate = numberAt(file, header + 12, 4);
    std::int64_t samples = numberAt(file, lastPage + 6, 8);
    // The position is -1 in a page where no packet ends, which also gives 0.
    return rate > 0 && samples > 0 ? static_cast<float>(samples) / static_cast<float>(rate) : 0;
}

} // namespace

std::string soundFile(std::string_view name) { return fmt::format("sounds/{}.ogg", name); }

std::shared_ptr<const SoundClip> findSound(std::string_view name) {
    auto found = clips->find(name);
    if (found != clips->end()) {
        return found->second;
    }
    std::shared_ptr<const SoundClip> clip;
    if (OptionalText file = platform().resources->read(soundFile(name))) {
        if (float length = lengthOf(*file); length > 0) {
            clip = std::make_shared<SoundClip>(SoundClip{std::string(name), length});
        } else {
            logError(fmt::format("{} is no sound", soundFile(name)));
        }
    }
    // A failure is remembered as null too, so a missing sound is read and logged once. A file
    // replaced after that isn't noticed.
    clips->set(name, clip);
    return clip;
}

std::shared_ptr<const SoundClip> nextRecording(const std::shared_ptr<const SoundClip>& clip) {
    // Counted under the name of the first recording, so callers must pass that one and not the
    // result of an earlier call. With "fall", "fall_2" and "fall_3" the count goes 1, 2, 3; at 4
    // nothing is found, it falls back to 1 and "fall" itself is returned. The call after that
    // gives "fall_2".
    int& number = (*lastRecordings)[clip->name];
    ++number;
    std::shared_ptr<const SoundClip> next =
        number > 1 ? findSound(fmt::format("{}_{}", clip->name, number)) : clip;
    if (!next) {
        number = 1;
    }
    return next ? next : clip;
}

std::shared_ptr<const SoundClip>
FieldKind<std::shared_ptr<const SoundClip>>::read(const JsonValue& value, FieldReader&) {
    // An empty value means no clip and is no error, unlike a name that can't be found.
    if (value.isNothing()) {
        return nullptr;
    }
    const std::string& name = detail::readText(value);
    std::shared_ptr<const SoundClip> clip = findSound(name);
    return clip ? clip : throw FieldError(fmt::format("there is no sound \"{}\"", name));
}

} // namespace engine
