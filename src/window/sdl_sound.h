#pragma once

#include <memory>

namespace engine {

class SoundOutput;

// The loudspeakers of this machine; nothing, and a line in the log, when there are none.
std::shared_ptr<SoundOutput> openSdlSound();

} // namespace engine
