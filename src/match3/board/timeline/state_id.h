#pragma once

namespace match3 {

// Hands out the ids of a feature's timeline records: zone x 10000 + tag x 100 + n. The view finds a
// record's listeners by its zone and tag. The counter n runs through all tags of the zone.
class StateId {
public:
    explicit StateId(int zone) : zone(zone) {}
    static StateId create() { return StateId(NextId++); }

    int zone;

    int createTag() { return nextTag++; }
    int createState(int tag) { return zone * 10000 + tag * 100 + takeState(); }

    static constexpr int zoneOf(int state) { return state / 10000; }
    static constexpr int tagOf(int state) { return state % 10000 / 100; }

private:
    int takeState(); // the 100th of a zone is an error

    static inline int NextId = 1;

    int nextTag = 1;
    int nextState = 1;
};

struct SystemStates {
    static constexpr int AnimationEnd = 1;
};

} // namespace match3
