#pragma once

#include "engine/values/text.h"
#include "framework/json/json_object.h"
#include "match3/board/level/aims.h"
#include "match3/board/level/extension_records.h"
#include "match3/board/model/table.h"
#include "match3/fwd.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace match3 {

// How a level is made easier for a player who failed it.
enum class LevelAssistanceType {
    None,
    Probability1Fruit20,
    Probability1Fruit25,
    Probability1Fruit28,
    Probability2Fruit14,
    Probability2Fruit15,
    Probability2Fruit16,
    HardAssistAddFruit,
};

// One level: its board, moves, scores, aims and the data of every feature it uses, built by running
// all registered readers over the level's JSON.
//
// Level files are input. A reader skips what makes no sense, with a log line, and calls `refuse`
// for what leaves nothing to play; reading then stops.
class LevelInfo {
public:
    using CellIterator = std::function<void(Cell* cell, const JSONArray& entry, Point point)>;
    using CellIteratorInt = std::function<void(Cell* cell, int arg, Point point)>;

    LevelInfo(int level_id, JSONObject level_info, int collectionId);
    LevelInfo(const LevelInfo&) = delete;
    LevelInfo& operator=(const LevelInfo&) = delete;

    int levelId;
    OptionalText version;
    std::unique_ptr<Table> table;
    int starScore1 = 0;
    int starScore2 = 0;
    int starScore3 = 0;
    int moves = 0;
    OptionalText background;
    int collectionId;
    JSONObject level_info;
    Shared<AimList> tasks; // null for a level without aims

    // Why the level can't be played; empty when it can.
    const std::string& problem() const { return problem_; }
    void refuse(std::string reason);

    // Read afresh, so that each game starts from an untouched board.
    std::shared_ptr<LevelInfo> clone() const;

    // A feature's data of this level, made with its default values when there is none. Its presence
    // alone often says that the level uses the feature.
    template <class T> T* getExtensionInfo(int id) { return extensionInfo_.get<T>(id); }
    bool hasExtensionInfo(int id) const { return extensionInfo_.has(id); }
    static int getExtensionID() { return ExtensionID++; }

    // Ids of the pieces that the level itself places.
    int getNextTextureId() { return _NextID++; }

    // Visits the entries [[x, y], ...] whose cell is part of the board. The second form passes the
    // element after the place.
    void iterateCells(const std::optional<JSONArray>& arr, const CellIterator& fn) const;
    void iterateCellsInt(const std::optional<JSONArray>& arr, const CellIteratorInt& fn) const;

private:
    void initFromJson();

    static inline int ExtensionID = 0;

    int _NextID = 1;
    ExtensionRecords extensionInfo_;
    std::string problem_;
};

// A level as one game plays it.
struct ExtendedLevelInfo {
    std::shared_ptr<LevelInfo> levelInfo;
    LevelAssistanceType assistanceType = LevelAssistanceType::None;
};

// What kind of level one is, and what it tells a new game. The defaults are those of the levels that
// the player goes through one after another.
class ILevelInfoExtra {
public:
    virtual ~ILevelInfoExtra() = default;
    virtual std::shared_ptr<LevelInfo> levelInfo() const = 0; // null for a level that is missing
    virtual LevelAssistanceType assistanceType() const { return LevelAssistanceType::None; }

    virtual bool isMainLevel() const { return true; }
    virtual bool canBeHard() const { return true; }
    // The number that the player sees, and the level's key in statistics and tutorials.
    virtual int getDisplayedLevelId() const { return levelInfo() ? levelInfo()->levelId : -1; }
};

} // namespace match3
