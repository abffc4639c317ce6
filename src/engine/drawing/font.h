#pragma once

#include "engine/drawing/texture.h"
#include "engine/values/box.h"

namespace engine {

enum class FontFace { Regular, Bold };

// Characters of the installed fonts, each from the first font that has it. Sizes are heights of a
// line from the lowest descender to the highest ascender, so that a line of size 40 fits a box
// of 40.
//
// Measures are taken once at a large size. A text is therefore equally wide, and breaks at the same
// places, in every window and without any.
namespace fonts {

// How far the next character is from this one, for size 1.
float advance(FontFace face, char32_t character);
float kerning(FontFace face, char32_t left, char32_t right);
// From the bottom of a line to the feet of its letters, for size 1.
float baseline(FontFace face);

struct Glyph {
    Region region; // without texture for a space
    Box place;     // in pixels, around the point where the pen stands
};
// The character as pixels. The answer stays valid until the process ends.
const Glyph& glyph(FontFace face, char32_t character, int pixels, int outline = 0);

// Moves all characters to the present atlas.
void packAnew();

// A white spot, for lines and plain areas.
const Region& white();

} // namespace fonts

} // namespace engine
