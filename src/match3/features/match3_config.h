#pragma once

namespace match3 {

struct Match3Config {
    static void init(); // once a process, before any level is read
};

} // namespace match3
