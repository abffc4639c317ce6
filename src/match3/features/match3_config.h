#pragma once

namespace match3 {

struct Match3Config {
    // Before any level is read. The process registers them once; later calls do nothing.
    static void init();
};

} // namespace match3
