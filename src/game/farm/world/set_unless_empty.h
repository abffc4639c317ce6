#pragma once

#include "framework/json/json_object.h"

#include <concepts>
#include <string_view>

namespace game {

// Zero and nothing are left out of a file, and a flag that is set is written as 1.
template <class T> void setUnlessEmpty(JSONObject& json, std::string_view key, const T& value) {
    if (value == T()) {
        return;
    }
    if constexpr (std::same_as<T, bool>) {
        json.set(key, 1);
    } else {
        json.set(key, value);
    }
}

} // namespace game
