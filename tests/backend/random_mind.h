#pragma once

#include "backend/random_lot.h"
#include "backend/random_step.h"
#include "engine/fwd.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace backend {

// What a finger can go to.
struct Thing {
    const engine::Object* object;
    Place place;
    engine::Vec2 pixel;
    bool isOnFarm; // a building, below all widgets
};
std::vector<Thing> thingsOnScreen();
// Nothing when it isn't there.
std::optional<engine::Vec2> pixelOf(const Place& place);
std::string pathOf(const engine::Object& object);

// Decides what he does next: anything, but rather what can be done now, what he hasn't done yet, and what he
// is after in this evening.
class RandomMind {
public:
    enum class Mood { Anything, Farming, Levels, Story, Shopping, Events, Path };

    RandomMind(Lot& lot, Mood mood) : lot_(lot), mood_(mood) {}
    Step next(bool isHolding);

    Mood mood() const { return mood_; }
    bool isSudden = false;       // ends the game at any moment
    bool hasOtherDevice = false; // on which somebody plays for him
    bool hasOtherPhone = false;

private:
    Place somewhere();
    Place something(bool onFarm);
    std::optional<Place> icon();
    int interest(const std::string& path);
    int pause();

    Lot& lot_;
    Mood mood_;
    std::map<std::string, int> tried_;
};

} // namespace backend
