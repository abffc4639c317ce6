#pragma once

#include "framework/loading/loading_task.h"

#include <string>

namespace framework {

// Builds a layout while frames go on, so that the scene or the copies made of it later need no wait.
LoadingTaskPtr createLoadTemplate(std::string name);

} // namespace framework
