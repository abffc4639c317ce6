#pragma once

#include "engine/frame/task.h"
#include "framework/fwd.h"

#include <optional>

namespace framework {

// Lets a tester see on any device whether the encrypted storage takes many writes at once. The values aren't
// compared: the task fails when a write or a read does.
struct SecuredKeyValue_Tests {
    static constexpr const char* KEY = "test.SecuredKeyValue";

    static Task<> saveNumber(int num);
    static Task<std::optional<int>> getCurrentValue();
    static Task<> testMultipleSaves();
    static Task<> testNullSaves(); // the last of them writes nothing
    static Task<> test();
};

} // namespace framework
