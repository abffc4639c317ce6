#pragma once

#include "match3/board/host/algorithm_extension.h"

#include <functional>
#include <memory>

namespace match3 {

// Makes the extension with which a kind takes part in one game.
template <class Config>
using ExtensionCreator = std::function<std::unique_ptr<AlgorithmExtension>(const Config&)>;

// For an extension that needs nothing but the kind's configuration:
//     .algorithmCreator = creates<MultiCake_AlgorithmExtension>
template <class Extension>
constexpr auto creates = [](const auto& config) -> std::unique_ptr<AlgorithmExtension> {
    return std::make_unique<Extension>(config);
};

} // namespace match3
