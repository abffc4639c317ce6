#pragma once

#include "game/farm/story/dialog_file.h"
#include "game/fwd.h"

#include <optional>
#include <string_view>

namespace game {

// The small remarks of the people on the farm, in batches by occasion, from the resource "phrases".
struct ShortPhrases {
    // One of the batch, by chance; a "/" in it begins another bubble. Nothing for an unknown batch.
    static std::optional<SerDialog> getDialog(std::string_view batchId);
};

} // namespace game
