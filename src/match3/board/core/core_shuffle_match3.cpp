/*
 * Builds a level's settings, board and portals from its JSON, and supplies a new ShuffleMatch3Core
 * as an algorithm extension. The readers are listed in the order in which they depend on each
 * other: readPortals uses the table that readTable creates. A bad size or a short row refuses the
 * level, while a malformed place in the lists of spawns, empty starts or portals is just skipped.
 */
#include "match3/board/core/core_shuffle_match3.h"

#include "engine/values/enum_names.h"
#include "engine/values/log.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/timeline/core_states.h"

#include <fmt/format.h>

#include <algorithm>

namespace match3 {

namespace {

// The place that an array holds as [x, y], when it is on the board proper.
PointPtr readPlace(const Table& table, const std::optional<JSONArray>& place) {
    if (!place || place->Count() < 2) {
        return std::nullopt;
    }
    Point p(place->getInt(0), place->getInt(1));
    // The height is checked apart from getCell because spawn cells can lie in the row above the
    // board: with height 9, y = 8 is accepted and y = 9 is not.
    return p.y < table.height && table.getCell(p) ? PointPtr(p) : std::nullopt;
}

template <class F> void forEachPlace(const Table& table, const JSONArray& entries, F&& fn) {
    for (int i = 0; i < entries.Count(); ++i) {
        auto entry = entries.getArray(i);
        // The place is the first element of its entry, so the list [[[3, 8]]] yields (3, 8).
        if (PointPtr p = readPlace(table, entry ? entry->getArray(0) : std::nullopt)) {
            fn(*p);
        }
    }
}

} // namespace

void CoreShuffleMatch3::init() {
    stateId = StateId::create();
    // Copies the zone of the id made just before, so the two lines can't change places.
    StateZone = stateId.zone;
    CoreStates::create(stateId);
}

std::vector<LevelReader> CoreShuffleMatch3::getLevelReaders() {
    return {readCommonInfo, readTable, readPortals};
}

AlgorithmExtensions CoreShuffleMatch3::getAlgorithmExtensions(LevelInfo&) {
    AlgorithmExtensions own;
    own.push_back(std::make_unique<ShuffleMatch3Core>());
    return own;
}

void CoreShuffleMatch3::readCommonInfo(LevelInfo& self, const JSONObject& level_info) {
    auto score = level_info.getArray("score");
    // Missing scores only cause a warning; the level keeps the values it already had.
    if (score && score->Count() >= 3) {
        self.starScore1 = score->getInt(0);
        self.starScore2 = score->getInt(1);
        self.starScore3 = score->getInt(2);
    } else {
        logWarning(fmt::format("Level {} has no star scores", self.levelId));
    }
    self.moves = std::max(0, level_info.getInt("moves"));
    self.background = level_info.getString("background");
}

void CoreShuffleMatch3::readTable(LevelInfo& self, const JSONObject& level_info) {
    auto size = level_info.getArray("size");
    // A missing or short size becomes 0 and is refused by the same test as one out of range.
    int width = size && size->Count() >= 2 ? size->getInt(0) : 0;
    int height = size && size->Count() >= 2 ? size->getInt(1) : 0;
    if (width < 1 || height < 1 || width > Table::MaxSize || height > Table::MaxSize) {
        self.refuse(fmt::format("its size isn't two numbers from 1 to {}", Table::MaxSize));
        return;
    }
    self.table = std::make_unique<Table>(width, height);
    // An unknown or absent direction falls back to TopToBottom.
    self.table->setDirection(enumValue<TableDirection>(level_info.getText("direction"))
                                 .value_or(TableDirection::TopToBottom));

    // The file lists the top row first.
    auto rows = level_info.getArray("table");
    for (int y = 0; y < height; ++y) {
        // y counts from the bottom: with height 9, y = 0 reads entry 8 and y = 8 reads entry 0.
        auto row = rows ? rows->getArray(height - 1 - y) : std::nullopt;
        if (!row || row->Count() < width) {
            self.refuse("a row of its table is missing or too short");
            return;
        }
        for (int x = 0; x < width; ++x) {
            self.table->getCell(x, y)->showable = row->getInt(x) > 0;
        }
    }

    if (auto spawn = level_info.getArray("spawn")) {
        readSpawnCells(*self.table, *spawn);
    }
    if (auto emptyStart = level_info.getArray("emptyStart")) {
        readEmptyStartCells(*self.table, *emptyStart);
    }
}

// Each entry names the cell below the one from which pieces enter.
void CoreShuffleMatch3::readSpawnCells(Table& table, const JSONArray& spawn_points) {
    forEachPlace(table, spawn_points, [&](Point p) {
        // An entry (4, 8) marks (4, 9), which on a board of height 9 is just above the top row.
        Cell* cell = table.getCell(p.x, p.y + 1);
        cell->fruitSpawn = true;
        cell->_smoothly_appearing = true;
    });
}

void CoreShuffleMatch3::readEmptyStartCells(Table& table, const JSONArray& empty_start_array) {
    forEachPlace(table, empty_start_array, [&](Point p) { table.getCell(p)->emptyStart = true; });
}

void CoreShuffleMatch3::readPortals(LevelInfo& self, const JSONObject& level_info) {
    auto pairs = level_info.getArray("portals");
    if (!pairs) {
        return;
    }
    // Asked for only once the level is known to list portals.
    auto* info =
        self.getExtensionInfo<ShuffleMatch3Core_LevelInfo>(ShuffleMatch3Core_LevelInfo::ID);
    for (int i = 0; i < pairs->Count(); ++i) {
        auto pair = pairs->getArray(i);
        PointPtr entrance = readPlace(*self.table, pair ? pair->getArray(0) : std::nullopt);
        PointPtr exit = readPlace(*self.table, pair ? pair->getArray(1) : std::nullopt);
        // A pair with one end off the board is dropped whole, and the remaining pairs are still
        // read.
        if (entrance && exit) {
            info->portals.set(*entrance, *exit);
        }
    }
}

} // namespace match3
