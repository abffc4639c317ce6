#pragma once

#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>

// While it lives. Graphics drivers are unloaded with the window, and then what they keep looks lost.
using NoLeaksCounted = __lsan::ScopedDisabler;
#else
struct [[maybe_unused]] NoLeaksCounted {
    NoLeaksCounted() {}
};
#endif
