#include "engine/services/platform.h"

#include "engine/services/files.h"
#include "engine/services/preferences.h"
#include "engine/services/resources.h"
#include "engine/values/process_value.h"

namespace engine {

namespace {

ProcessValue<Platform> current;

} // namespace

Platform::Platform()
    : files(std::make_shared<MemoryFiles>()), preferences(std::make_shared<Preferences>()),
      resources(std::make_shared<Resources>(Resources::findFolder())) {}

Platform& platform() { return *current; }

} // namespace engine
