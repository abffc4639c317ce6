#pragma once

namespace bootstrap {

// Makes this library's components known to layouts.
void registerBootstrapComponents();

} // namespace bootstrap
