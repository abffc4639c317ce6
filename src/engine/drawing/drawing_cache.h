#pragma once

#include "engine/drawing/image.h"

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// The same as drawSvg, but what was drawn once is kept in the folder for the next start: drawing all
// pictures of a large screen takes seconds. Without a folder nothing is kept.
std::optional<Image> drawSvgOnce(std::string_view file, float scale, const std::string& folder);

// Those of older versions of the game, and of windows that are no longer that large: what nobody has read
// for two months.
void dropUnusedDrawings(const std::string& folder);

} // namespace engine
