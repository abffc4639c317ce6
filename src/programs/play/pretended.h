#pragma once

#include <string>

// What a computer doesn't have, for those who want to see what the game does with it: a store that names
// its prices in another currency but sells everything for nothing, and videos to watch for a reward. The
// game's own server on that folder learns of each purchase as it would from a real store.
void pretendStoreAndVideos(const std::string& dataFolder);
