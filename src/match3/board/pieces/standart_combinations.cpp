/*
 * Registers the standard colours, piece types and line directions, and supplies what a level needs
 * to use them by name. `init` draws the ids and stores them in shared static variables. The name
 * maps, the level readers and the descriptions of new pieces depend on these, so `init` has to run
 * first. The readers write the colours and the fixed pieces into the core's part of the level
 * info, and `getAlgorithmExtensions` adds the extension that makes the pieces work in a game.
 */
#include "match3/board/pieces/standart_combinations.h"

#include "engine/values/log.h"
#include "engine/values/random.h"
#include "match3/board/level/core_level_info.h"
#include "match3/board/pieces/default_swipe_combos.h"
#include "match3/board/pieces/standart_ids.h"

#include <fmt/format.h>

namespace match3 {

namespace {

ShuffleMatch3Core_LevelInfo* coreInfo(LevelInfo& level) {
    return level.getExtensionInfo<ShuffleMatch3Core_LevelInfo>(ShuffleMatch3Core_LevelInfo::ID);
}

} // namespace

void StandartCombinations::init() {
    stateId = StateId::create();
    StateZone = stateId.zone;
    DefaultFruitStates::create(stateId);

    // The ids are drawn in the order of this list, so moving an entry can change the numbers.
    // Levels should refer to colours by name, through `getColorsMap`.
    for (int* color :
         {&StandartFruitColor::Green, &StandartFruitColor::Yellow, &StandartFruitColor::Violet,
          &StandartFruitColor::Orange, &StandartFruitColor::Red, &StandartFruitColor::Blue,
          &StandartFruitColor::Pink}) {
        *color = FruitColor::getDefaultId();
    }
    // `Normal` is not in the list, as it gets no new id here.
    for (int* type : {&StandartFruitType::Line, &StandartFruitType::Super, &StandartFruitType::Bomb,
                      &StandartFruitType::XFour}) {
        *type = FruitType::getId();
    }
    for (int* direction :
         {&StandartFruitLineDirection::Vertical, &StandartFruitLineDirection::Horizontal,
          &StandartFruitLineDirection::Both}) {
        *direction = FruitLineDirection::getId();
    }

    // Super pieces stay out: they match nothing.
    for (int type : {StandartFruitType::Normal, StandartFruitType::Bomb, StandartFruitType::Line,
                     StandartFruitType::XFour}) {
        // Passes the ids by value, so this loop has to follow the one that assigns them.
        Fruit::registerColorFruitType(type);
    }
}

// Built from the current ids at each call; a map taken before `init` would keep the old values.
NameMap StandartCombinations::getColorsMap() const {
    return {{"Green", StandartFruitColor::Green},   {"Yellow", StandartFruitColor::Yellow},
            {"Violet", StandartFruitColor::Violet}, {"Orange", StandartFruitColor::Orange},
            {"Red", StandartFruitColor::Red},       {"Blue", StandartFruitColor::Blue},
            {"Pink", StandartFruitColor::Pink}};
}

NameMap StandartCombinations::getFruitTypeMap() const {
    return {{"Normal", StandartFruitType::Normal},
            {"Line", StandartFruitType::Line},
            {"Super", StandartFruitType::Super},
            {"Bomb", StandartFruitType::Bomb},
            {"XFour", StandartFruitType::XFour}};
}

NameMap StandartCombinations::getFruitLineDirectionMap() const {
    return {{"Vertical", StandartFruitLineDirection::Vertical},
            {"Horizontal", StandartFruitLineDirection::Horizontal},
            {"Both", StandartFruitLineDirection::Both}};
}

NameMap StandartCombinations::getAimTaskTagsMap() const { return getColorsMap(); }

std::vector<LevelReader> StandartCombinations::getLevelReaders() {
    return {readAllowedFruits, readPredefinedFruits};
}

// Each call makes a new extension and hands it to the caller, so its helpers are not shared
// between two calls.
AlgorithmExtensions StandartCombinations::getAlgorithmExtensions(LevelInfo&) {
    AlgorithmExtensions own;
    own.push_back(std::make_unique<DefaultSwipeCombos>());
    return own;
}

void StandartCombinations::readAllowedFruits(LevelInfo& self, const JSONObject& level_info) {
    std::vector<int>& colors = coreInfo(self)->fruitColors;
    // An entry without text is looked up as an empty name and not skipped, so each entry adds one
    // element. Names given twice stay in the list twice.
    for (const OptionalText& name : JSONArray::readString(level_info.getArray("fruits"))) {
        colors.push_back(Fruit::colorFromString(name.value_or("")));
    }
    // Covers both a missing and an empty list. The level gets its own copy of `allowedColors`.
    if (colors.empty()) {
        logWarning(fmt::format("Level {} names no colours: it gets all", self.levelId));
        colors = allowedColors;
    }
}

// Entries are [[x, y], [colour, type, direction]].
void StandartCombinations::readPredefinedFruits(LevelInfo& self, const JSONObject& level_info) {
    // For example, [[2, 3], ["Red", "Line", "Vertical"]] stores a red vertical line piece for the
    // point (2, 3). The piece goes into the level info, and the cell itself is not touched.
    self.iterateCells(
        level_info.getArray("predefinedFruits"), [&](Cell*, const JSONArray& entry, Point p) {
            auto piece = entry.getArray(1);
            // An entry without the second array is left out before an id is drawn for it.
            if (!piece) {
                return;
            }
            // Missing names are looked up as empty ones, so an entry may give just the colour.
            auto name = [&](int index) { return piece->getString(index).value_or(""); };
            int id = self.getNextTextureId();
            coreInfo(self)->fruits.set(p, make<Fruit>(id, Fruit::colorFromString(name(0)),
                                                      Fruit::typeFromString(name(1)),
                                                      Fruit::lineDirectionFromString(name(2))));
        });
}

// Sets only the type, so the colour flag that bombs and lines switch on keeps its default here.
NewFruitTypeInfo StandartCombinations::createSuperFruitNewFruitInfo() {
    return {.type = StandartFruitType::Super};
}

NewFruitTypeInfo StandartCombinations::createBombNewFruitInfo() {
    return {.useOriginalFruitColor = true, .type = StandartFruitType::Bomb};
}

// The direction is drawn anew at each call: 0.7 gives a vertical line, 0.2 a horizontal one.
// Reusing one result for several pieces would give them all the same direction.
NewFruitTypeInfo StandartCombinations::createLineNewFruitInfo() {
    return {.useOriginalFruitColor = true,
            .type = StandartFruitType::Line,
            .lineDirection = globalRandom().value() >= 0.5F
                                 ? StandartFruitLineDirection::Vertical
                                 : StandartFruitLineDirection::Horizontal};
}

} // namespace match3
