#pragma once

#include <memory>

namespace engine {

class SoundOutput;

// The loudspeakers of this machine, also those that are plugged in later. A line in the log says when there
// are none; nothing comes where the library can't play at all.
std::shared_ptr<SoundOutput> openSdlSound();

} // namespace engine
