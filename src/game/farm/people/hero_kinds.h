#pragma once

#include "game/farm/people/hero_action.h"

// Who can do so much that he has a file of his own. All others stand in hero_kinds.cpp.
namespace game {

extern const HeroKind HeroineKind;
extern const HeroKind DogKind;

} // namespace game
