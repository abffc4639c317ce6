#pragma once

namespace framework {

// Makes the framework's components known to layouts.
void registerFrameworkComponents();

} // namespace framework
