#pragma once

#include "engine/drawing/image.h"
#include "engine/frame/task.h"

#include <memory>
#include <string>

namespace engine {

// The picture at an address. Nothing, and a line in the log, when there is none that can be shown.
Task<std::shared_ptr<const Image>> downloadImage(std::string url);

} // namespace engine
