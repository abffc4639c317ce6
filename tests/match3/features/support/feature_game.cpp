/*
 * Builds a board from drawn rows and the JSON of a level, and lets tests place pieces, hit cells
 * and read layers, aims and records. layers() draws what layersAt() counts cell by cell, while
 * hit() goes straight to the core's detonation instead of making a move.
 */
#include "feature_game.h"

#include <fmt/format.h>

#include <stdexcept>

namespace match3 {

FeatureGame::FeatureGame(const std::vector<std::string>& rows, const std::string& level)
    : BoardGame(rows, {.level = level}) {}

int FeatureGame::layersAt(Point p, const StandartLayers& kind) const {
    const Cell* cell = table().getCell(p);
    // An object of this kind in the cell answers first; the cell's own count is asked only without
    // one.
    const MultiLayer* object = cell->getMultiLayer(kind.config.layerInfo.layerId);
    return object ? object->layers : cell->getLayer(kind.config.layerInfo.layerId);
}

std::vector<std::string> FeatureGame::layers(const StandartLayers& kind) const {
    std::vector<std::string> rows;
    // Row 0 is the lowest, so the highest comes first, as in a drawing.
    for (int y = table().height - 1; y >= 0; --y) {
        std::string row;
        for (int x = 0; x < table().width; ++x) {
            int count = layersAt({x, y}, kind);
            row += (x > 0 ? " " : "") + (count > 0 ? std::to_string(count) : ".");
        }
        rows.push_back(row);
    }
    return rows;
}

// The new piece gets its own ID from NextID(), so `like` may come with any, such as 0.
void FeatureGame::put(Point p, const Fruit& like) {
    table().getCell(p)->fruit =
        make<Fruit>(core->algorithm->NextID(), like.color, like.type, like.lineDirection);
}

void FeatureGame::hit(Point p) {
    auto info = FigureDetonation::createFromPoint(p);
    core->calculateDetonation.processFigurePoint(info, p, 0);
    core->calculateDetonation.sendToAnimation(info);
}

int FeatureGame::aimsLeft() const {
    int left = 0;
    for (const auto& aim : core->game_status->tasks->aimParts) {
        left += aim->remaining;
    }
    return left;
}

const StateChange& FeatureGame::record(int state, Point p) const {
    for (const auto& record : view.records) {
        if (record->newState == state && record->point == p) {
            return *record;
        }
    }
    throw std::out_of_range(fmt::format("no record {} at {}", state, p.ToString()));
}

} // namespace match3
