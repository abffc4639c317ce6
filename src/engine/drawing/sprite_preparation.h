#pragma once

namespace engine {

// Whether somebody called prepareSpritesAhead: then no frame waits for pixels, and what is seen too
// early appears a moment later.
bool areSpritesPreparedAhead();

} // namespace engine
