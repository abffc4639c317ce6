/*
 * Turns a board drawn as text into a level's JSON, starts a game on it and lets a test act as the
 * player. The drawing gives the size, the cells, the pieces and the empty places, and the options'
 * keys are laid over them before LevelInfo checks the whole. An action goes to the core, and then
 * view.finish() ends the animation, so that the rules have reacted when the call returns. The view
 * keeps the records for the timeline, while the picture is read from the table.
 */
#include "board_game.h"

#include "match3/board/timeline/state_id.h"
#include "record_text.h"

#include <sstream>
#include <stdexcept>

namespace match3 {

namespace {

struct Sign {
    char letter;
    const char* name;
};

constexpr Sign colours[] = {{'g', "Green"}, {'y', "Yellow"}, {'v', "Violet"}, {'o', "Orange"},
                            {'r', "Red"},   {'b', "Blue"},   {'p', "Pink"}};

JSONArray arrayOf(std::initializer_list<std::string> texts) { return JSONArray::toArray(texts); }

JSONArray placeOf(Point p) { return JSONArray::toArray(std::vector<int>{p.x, p.y}); }

// The piece as level files write it.
JSONArray pieceOf(const std::string& token) {
    // Super has a sign of one letter that is no colour, so it must be caught before the search
    // below, which would end in the exception.
    if (token == "S") {
        return arrayOf({"Special", "Super"});
    }
    // Signs have at most two characters, so a longer token is the name of a type: Spiral becomes
    // Special, Spiral, while r* goes on to the colours.
    if (token.size() > 2) {
        return arrayOf({"Special", token});
    }
    for (const Sign& colour : colours) {
        if (colour.letter != token[0]) {
            continue;
        }
        switch (token.size() > 1 ? token[1] : ' ') {
        case ' ':
            return arrayOf({colour.name});
        case '|':
            return arrayOf({colour.name, "Line", "Vertical"});
        case '-':
            return arrayOf({colour.name, "Line", "Horizontal"});
        case '*':
            return arrayOf({colour.name, "Bomb"});
        case 'x':
            return arrayOf({colour.name, "XFour"});
        default:
            break;
        }
    }
    throw std::invalid_argument("no piece is drawn as " + token);
}

JSONObject levelOf(const std::vector<std::string>& rows, const std::string& more) {
    JSONArray table;
    JSONArray pieces;
    JSONArray empty;
    int width = 0;
    for (std::size_t row = 0; row < rows.size(); ++row) {
        std::vector<int> cells;
        std::istringstream tokens(rows[row]);
        for (std::string token; tokens >> token;) {
            // Rows are drawn from the top but y counts from the bottom: of three rows, the first
            // has y = 3 - 1 - 0 = 2. The x is the number of cells read so far, so the point must
            // be made before its cell is added.
            Point p(static_cast<int>(cells.size()), static_cast<int>(rows.size() - 1 - row));
            // A ? gets a cell but no entry in either list, which leaves its piece to the game.
            cells.push_back(token == "." ? 0 : 1);
            if (token == "_") {
                JSONArray entry;
                entry.Add(placeOf(p));
                empty.Add(entry);
            } else if (token != "." && token != "?") {
                JSONArray entry;
                entry.Add(placeOf(p));
                entry.Add(pieceOf(token));
                pieces.Add(entry);
            }
        }
        // The last row decides the width, so all rows must have the same number of tokens.
        width = static_cast<int>(cells.size());
        table.Add(JSONArray::toArray(cells));
    }

    JSONObject level(R"({"score": [10, 20, 30], "moves": 20,
        "fruits": ["Green", "Yellow", "Violet", "Orange", "Red", "Blue"],
        "tasks": {"maxActive": 1, "list": [{"task": "AimFruits", "taskTag": "Red", "quantity": 1000}]}})");
    level.set("size", placeOf({width, static_cast<int>(rows.size())}));
    level.set("table", table);
    level.set("predefinedFruits", pieces);
    level.set("emptyStart", empty);
    // These keys are set last, so that they replace what was drawn or set above. A key such as
    // tasks is replaced whole, not merged.
    JSONObject others(more);
    for (const std::string& key : others.Keys()) {
        level.root()->set(key, others.root()->at(key));
    }
    return level;
}

} // namespace

TestLevel::TestLevel(const JSONObject& json, LevelAssistanceType assistance)
    : level_(std::make_shared<LevelInfo>(1, json, 1)), assistance_(assistance) {
    if (!level_->problem().empty()) {
        throw std::invalid_argument("the test's level can't be played: " + level_->problem());
    }
}

BoardGame::BoardGame(const std::vector<std::string>& rows) : BoardGame(rows, Options()) {}

BoardGame::BoardGame(const std::vector<std::string>& rows, const Options& options)
    : BoardGame(TestLevel(levelOf(rows, options.level), options.assistance),
                options.startingBoosters) {}

BoardGame::BoardGame(const ILevelInfoExtra& level) : BoardGame(level, {}) {}

BoardGame::BoardGame(const ILevelInfoExtra& level, const std::vector<Booster>& startingBoosters)
    : core(ShuffleMatch3Core::createGame(level, startingBoosters)) {
    core->gameRunner.setAnimation(&view);
    core->startGame();
    // Pieces that are on the board by now have smaller ids, so picture() can tell later ones by a
    // greater id.
    firstNewId_ = core->algorithm->NextID();
}

void BoardGame::open() {
    core->gameRunner.startGame();
    view.finish();
}

void BoardGame::swap(Point from, Point to) {
    core->swipe.swipe(from, to);
    view.finish();
}

void BoardGame::applyBooster(Booster booster, Point p) {
    // The booster is chosen first, and the click then gives it its place.
    core->boosters.useBooster(booster);
    core->input.click(p);
    view.finish();
}

std::vector<std::string> BoardGame::picture() const {
    std::vector<std::string> rows;
    for (int y = table().height - 1; y >= 0; --y) {
        std::string row;
        for (int x = 0; x < table().width; ++x) {
            const Cell* cell = table().getCell(x, y);
            row += x > 0 ? " " : "";
            if (!cell->showable) {
                row += ".";
            } else if (!cell->fruit) {
                row += "_";
            } else {
                // Special pieces are new, too, but what they are is the point.
                bool isNew =
                    cell->fruit->ID > firstNewId_ && cell->fruit->type == FruitType::Normal;
                row += isNew ? "?" : pieceText(*cell->fruit);
            }
        }
        rows.push_back(row);
    }
    return rows;
}

std::vector<std::string> BoardGame::timeline() const {
    std::vector<std::string> lines;
    for (const auto& record : view.records) {
        if (record->newState != SystemStates::AnimationEnd) {
            lines.push_back(recordText(*record));
        }
    }
    return lines;
}

} // namespace match3
