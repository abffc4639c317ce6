#pragma once

namespace engine {

// Whether somebody called prepareSpritesAhead: then no frame waits for pixels, and what is seen too
// early appears a moment later.
bool areSpritesPreparedAhead();

// Whether the last frame did without a picture that it will show in one of the next.
bool wasPictureMissing();

// Nobody plays just now: this frame may pack more pictures than one that must not be felt.
void packMoreInThisFrame();

// Forgets the pictures that a scene leaves behind, but for those that have a place in an atlas.
void forgetUnseenSprites();

} // namespace engine
