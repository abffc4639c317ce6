#pragma once

namespace engine {

// Japanese and Chinese write many of the same characters, each a little differently, and both have
// quotation marks and dots as wide as their characters.
enum class Script { Letters, Japanese, Chinese };

// What the game is written in. Holds for texts made from now on.
Script script();
void setScript(Script script);

} // namespace engine
