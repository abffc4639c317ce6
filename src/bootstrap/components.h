#pragma once

namespace bootstrap {

// Makes this library's components known to layouts, and those that it stands on.
void registerBootstrapComponents();

} // namespace bootstrap
