#pragma once

#include <utility>
#include <vector>

// What changes in play.
//
// The solver plays every possible move on a copy of the board, but with the extensions of the real
// game. So an extension keeps everything that an action may change in one record, and the base
// class saves these records before a simulated move and puts them back afterwards:
//
//     struct Counters { int eaten = 0; };
//     InPlay<Counters> play{this};     // a field of the extension
//     ...
//     play.eaten += 1;
//
// The record must be copyable, and mustn't point to cells, pieces or multi-layers: those of the
// copied board are others. Keep places and ids, and look the rest up through the table.

namespace match3 {

template <class State> class InPlay;

// Whoever owns records of what changes in play.
class PlayRecords {
public:
    PlayRecords() = default;
    PlayRecords(const PlayRecords&) = delete;
    PlayRecords& operator=(const PlayRecords&) = delete;

    void savePlay() {
        for (const Record& record : records_) {
            record.save(record.self);
        }
    }
    void restorePlay() {
        for (const Record& record : records_) {
            record.restore(record.self);
        }
    }

private:
    template <class State> friend class InPlay;

    struct Record {
        void* self;
        void (*save)(void* self);
        void (*restore)(void* self);
    };
    std::vector<Record> records_;
};

// Has the fields of State. Lives and dies with its owner.
template <class State> class InPlay : public State {
public:
    explicit InPlay(PlayRecords* owner) {
        owner->records_.push_back({this, [](void* self) { static_cast<InPlay*>(self)->save(); },
                                   [](void* self) { static_cast<InPlay*>(self)->restore(); }});
    }
    InPlay(const InPlay&) = delete;
    InPlay& operator=(const InPlay&) = delete;

private:
    void save() { saved_ = *this; }
    void restore() { std::swap(static_cast<State&>(*this), saved_); }

    State saved_;
};

} // namespace match3
