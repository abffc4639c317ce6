/*
 * Builds a playable level from JSON: the registered readers run first, then the aims are read, and
 * last the cells' flags are brought up to date. Whatever goes wrong ends up in problem_, which the
 * caller must check after construction, since the constructor reports failure in no other way.
 * Readers can use iterateCells to turn lists of places into cells.
 */
#include "match3/board/level/level_info.h"

#include "engine/values/log.h"
#include "match3/board/host/feature_manager.h"

#include <fmt/format.h>

#include <algorithm>
#include <exception>

namespace match3 {

LevelInfo::LevelInfo(int level_id, JSONObject level_json, int collection_id)
    : levelId(level_id), collectionId(collection_id), level_info(std::move(level_json)) {
    // Whatever a file holds, it costs no more than its own level.
    try {
        initFromJson();
    } catch (const std::exception& failure) {
        refuse(failure.what());
    }
}

void LevelInfo::refuse(std::string reason) {
    // The first reason is kept, as later ones may only follow from it.
    if (problem_.empty()) {
        problem_ = std::move(reason);
    }
}

void LevelInfo::initFromJson() {
    if (level_info.hasKey("version")) {
        version = level_info.getString("version");
    }
    for (const LevelReader& reader : FeatureManager::Instance().getLevelReaders()) {
        reader(*this, level_info);
        if (!problem_.empty()) {
            return;
        }
    }

    if (auto json = level_info.getObject("tasks")) {
        tasks = make<AimList>();
        tasks->fromJSON(*json);
        if (std::any_of(tasks->aimParts.begin(), tasks->aimParts.end(),
                        [](const auto& part) { return !part->aimInfo; })) {
            refuse("an aim's task is unknown");
        }
    } else {
        logWarning(fmt::format("(Not Supported)LevelFormat is OLD={}", levelId));
        refuse("it has no tasks");
    }

    // Must come after the readers: the flags depend on showable and on the layers, and
    // setMultiLayer doesn't recompute them itself.
    if (table) {
        table->forEach([](Cell* cell, Point) { cell->updateCellConstrains(); });
    }
}

std::shared_ptr<LevelInfo> LevelInfo::clone() const {
    auto copy = std::make_shared<LevelInfo>(levelId, level_info, collectionId);
    // Rebuilding from JSON drops changes made to this object since it was read; moves alone is
    // carried over.
    copy->moves = moves;
    return copy;
}

void LevelInfo::iterateCells(const std::optional<JSONArray>& arr, const CellIterator& fn) const {
    for (int i = 0; arr && i < arr->Count(); ++i) {
        auto entry = arr->getArray(i);
        auto place = entry ? entry->getArray(0) : std::nullopt;
        if (!place || place->Count() < 2) {
            logWarning(fmt::format("Level {}: entry {} names no cell in {}", levelId, i,
                                   arr->ToString().substr(0, 200)));
            continue;
        }
        Point point(place->getInt(0), place->getInt(1));
        Cell* cell = table->getCell(point);
        // Cells that aren't showable yet are skipped without a log line, so the table must exist
        // and its shape be set before this is called.
        if (cell && cell->showable) {
            fn(cell, *entry, point);
        }
    }
}

void LevelInfo::iterateCellsInt(const std::optional<JSONArray>& arr,
                                const CellIteratorInt& fn) const {
    // The entry [[3, 4], 2] calls fn with the cell at (3, 4) and 2.
    iterateCells(arr, [&](Cell* cell, const JSONArray& entry, Point point) {
        fn(cell, entry.getInt(1), point);
    });
}

} // namespace match3
