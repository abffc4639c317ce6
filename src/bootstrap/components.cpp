#include "bootstrap/components.h"

namespace bootstrap {

void registerBootstrapComponents() {}

} // namespace bootstrap
