#pragma once

#include <utility>
#include <vector>

// What changes in play.
//
// The solver plays every possible move on a copy of the board, but with the extensions of the real
// game. So an extension keeps everything that an action may change in one record, and the base class
// saves these records before a simulated move and puts them back afterwards:
//
//     struct Counters { int eaten = 0; };
//     InPlay<Counters> play{this};     // a field of the extension
//     ...
//     play.eaten += 1;
//
// The record must be copyable, and mustn't point to cells, pieces or multi-layers: those of the copied
// board are others. Keep places and ids, and look the rest up through the table.

namespace match3 {

class PlayRecord;

// Whoever owns records of what changes in play.
class PlayRecords {
public:
    PlayRecords() = default;
    PlayRecords(PlayRecords const&) = delete;
    PlayRecords& operator=(PlayRecords const&) = delete;

    void savePlay();
    void restorePlay();

private:
    friend class PlayRecord;
    std::vector<PlayRecord*> records_;
};

class PlayRecord {
public:
    PlayRecord(PlayRecord const&) = delete;
    PlayRecord& operator=(PlayRecord const&) = delete;

protected:
    explicit PlayRecord(PlayRecords& owner) { owner.records_.push_back(this); }
    ~PlayRecord() = default;

private:
    friend class PlayRecords;
    virtual void save() = 0;
    virtual void restore() = 0;
};

// Has the fields of State. Lives and dies with its owner.
template <class State> class InPlay : public State, private PlayRecord {
public:
    explicit InPlay(PlayRecords* owner) : PlayRecord(*owner) {}

private:
    void save() override { saved_ = *this; }
    void restore() override { std::swap(static_cast<State&>(*this), saved_); }

    State saved_;
};

inline void PlayRecords::savePlay() {
    for (PlayRecord* record : records_) {
        record->save();
    }
}

inline void PlayRecords::restorePlay() {
    for (PlayRecord* record : records_) {
        record->restore();
    }
}

} // namespace match3
