#pragma once

// Prints, as JSON, what the tools of the farm's story must know of the game: the kinds of steps that a scene
// can have, by their numbers, and what everybody can do there, with whether it needs a thing on the map.
void tellStoryWords();
