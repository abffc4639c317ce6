#pragma once

#include "match3/fwd.h"

#include <any>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace match3 {

// Base of the effects with which a feature shows its records. The view brings them to life.
class AnimationExtension {
public:
    virtual ~AnimationExtension() = default;
};

// Where in the depth of the board a feature's sprites are drawn.
enum class DrawZone { Default, FruitZone, ScoreZone, UnderZone };

using AnimationExtensions = std::vector<std::shared_ptr<AnimationExtension>>;

// The rules name the effects that show them, but don't know the window: whoever draws the board
// fills this table, by class name. Without an entry the game plays on unseen.
class AnimationExtensionTable {
public:
    using Maker = std::function<std::shared_ptr<AnimationExtension>(const std::any& config)>;

    static void add(std::string className, Maker maker);
    // An empty list when nobody draws it. `config` is what the class is made with, mostly a pointer
    // to the feature's configuration.
    static AnimationExtensions make(std::string_view className, const std::any& config = {});
};

} // namespace match3
