/*
 * Writes the JSON of a level piece by piece into text_: the board first, then the aims, then 2 to
 * 8 different features. Every part after the board begins with a comma and leaves the outer object
 * open, which write() closes at the end. What is written depends on nothing but the random source
 * and the choice of plants, so the order of the draws is part of the result: the same numbers give
 * the same level.
 */
#pragma once

#include "engine/values/random.h"

#include <fmt/format.h>

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

namespace match3 {

// Writes a random level as real ones are: a board with a few holes, perhaps a portal, and some of
// all features side by side. Its aims are never all done. Benchmarks play such levels, too.
class MixedLevel {
public:
    // Plants feed each other: where more stand together than in any real level, an action can last
    // for minutes until they rest. Tests that wait for a screen leave such boards out.
    enum class Plants { Many, AsInRealLevels };

    static std::string write(engine::RandomSource& random, Plants plants = Plants::Many) {
        return MixedLevel(random, plants).text_ + "}";
    }

private:
    // Each new feature joins one of these lists.
    struct Layer {
        const char* key;
        int most; // in a cell
    };
    // `most` is included: {"tap", 10} gives numbers from 1 to 10.
    static constexpr Layer layers[] = {
        {"beton", 3},         {"jelly", 2},          {"grate", 2},
        {"shell", 2},         {"blackShell", 3},     {"gum", 2},
        {"honey", 1},         {"rock", 2},           {"blueBeton", 2},
        {"redBeton", 2},      {"chocolate", 2},      {"chocolateMaker", 1},
        {"tap", 10},          {"findUnderLayer", 2}, {"findUnderBigCover", 2},
        {"moveDownLayer", 1}, {"positiveFlying", 1}, {"negativeFlying", 1},
        {"fruitCreator2", 3}, {"fruitCreator5", 3},  {"fruitCreator6", 3},
        {"colorEater1", 1},   {"colorEater5", 1},    {"rollOut", 1},
        {"rollOutCreator", 2}};
    static constexpr const char* blocks[] = {"multiCake", "plate", "findUnderBig"}; // of 2 x 2
    static constexpr const char* fruits[] = {"spiral",   "collect1",   "collect2",   "mysteryCell",
                                             "beeHoney", "chameleon1", "chameleon2", "chameleon3",
                                             "timer1",   "timer5"};
    static constexpr const char* items[] = {"findUnder", "moveDown1", "moveDown2"};
    static constexpr const char* aims[] = {"Jelly",     "Shell",     "BlackShell", "Honey",
                                           "Chocolate", "RollOut",   "Collect1",   "Collect2",
                                           "FindUnder", "MoveDown1", "MoveDown2",  "FindUnderBig"};

    MixedLevel(engine::RandomSource& random, Plants plants)
        : random_(random), width_(random.range(7, 10)), height_(random.range(7, 10)) {
        // The limits on plants are lowered before any feature is written, because writeLayers()
        // takes from them. Without that they stay at 1000, which is out of reach: a kind gets 12
        // at most.
        if (plants == Plants::AsInRealLevels) {
            mostPlantsOfAKind_ = 4;
            plantsLeft_ = 8;
        }
        writeBoard();
        writeAims();
        int kinds = random.range(2, 9);
        std::vector<int> used;
        // A kind that was drawn before is drawn again, so no feature's key stands twice in the
        // JSON. This ends, since at most 8 of 41 kinds are wanted.
        while (static_cast<int>(used.size()) < kinds) {
            int kind = random.below(
                int(std::size(layers) + std::size(blocks) + std::size(fruits) + std::size(items)));
            if (std::find(used.begin(), used.end(), kind) == used.end()) {
                used.push_back(kind);
                writeFeature(static_cast<std::size_t>(kind));
            }
        }
    }

    std::string cell() {
        // x and y are drawn in statements of their own, because the order in which arguments are
        // evaluated isn't fixed. The cell may be a hole or one that was drawn before.
        int x = random_.below(width_);
        int y = random_.below(height_);
        return fmt::format("[{}, {}]", x, y);
    }

    void writeBoard() {
        text_ = fmt::format(R"({{"size": [{}, {}], "score": [10, 20, 30], "moves": 50, "table": [)",
                            width_, height_);
        // 0, 5 or 10 holes in a hundred cells on average.
        int holesIn100 = random_.below(3) * 5;
        for (int y = 0; y < height_; ++y) {
            text_ += y > 0 ? ", [" : "[";
            for (int x = 0; x < width_; ++x) {
                text_ += x > 0 ? ", " : "";
                text_ += random_.below(100) < holesIn100 ? "0" : "1";
            }
            text_ += "]";
        }
        text_ += R"(], "fruits": ["Green", "Yellow", "Violet", "Orange", "Red")";
        text_ += random_.below(2) == 0 ? R"(, "Blue"])" : "]";
        if (random_.below(4) == 0) {
            std::string entrance = cell();
            text_ += fmt::format(R"(, "portals": [[{}, {}]])", entrance, cell());
        }
    }

    void writeAims() {
        text_ += R"(, "tasks": {"maxActive": 2, "list": [)";
        for (int i = 0; i < 2; ++i) {
            const char* aim = aims[random_.below(int(std::size(aims)))];
            text_ +=
                fmt::format(R"({{"task": "{}", "quantity": {}}}, )", aim, random_.range(1, 20));
        }
        // Comes last without a comma, so the two before it can each end with one.
        text_ += R"({"task": "AimFruits", "taskTag": "Red", "quantity": 1000000000}]})";
    }

    // Takes the size of each table off until the number falls into one: 28 is past the 25 layers,
    // then past the 3 blocks, and so is "spiral", the first of the fruits.
    void writeFeature(std::size_t kind) {
        if (kind < std::size(layers)) {
            writeLayers(layers[kind]);
            return;
        }
        kind -= std::size(layers);
        if (kind < std::size(blocks)) {
            // Drawn from one column fewer than the board has, so that x + 1 still lies on it: with
            // 7 columns x is at most 5.
            int x = random_.below(width_ - 1);
            int y = random_.below(height_ - 1);
            text_ += fmt::format(R"(, "{}": [[[[{}, {}], [{}, {}], [{}, {}], [{}, {}]], 2]])",
                                 blocks[kind], x, y + 1, x + 1, y + 1, x, y, x + 1, y);
            return;
        }
        kind -= std::size(blocks);
        if (kind < std::size(fruits)) {
            text_ +=
                fmt::format(R"(, "{}": {{"probability": 0.5, "on_start": true}})", fruits[kind]);
            return;
        }
        kind -= std::size(fruits);
        text_ += fmt::format(R"(, "{}": {{"on_start": 2, "max_on_table": 3, "max_on_level": 9}})",
                             items[kind]);
    }

    void writeLayers(const Layer& layer) {
        int count = random_.range(2, 13);
        if (std::string_view(layer.key).starts_with("fruitCreator")) {
            // Plants share plantsLeft_ across their kinds. With limits of 4 and 8, draws of 10, 3
            // and 5 give 4, 3 and 1; once nothing is left the list is written empty.
            count = std::min({count, mostPlantsOfAKind_, plantsLeft_});
            plantsLeft_ -= count;
        }
        text_ += fmt::format(R"(, "{}": [)", layer.key);
        for (int i = 0; i < count; ++i) {
            std::string place = cell();
            text_ += fmt::format("{}[{}, {}]", i > 0 ? ", " : "", place,
                                 random_.range(1, layer.most + 1));
        }
        text_ += "]";
    }

    engine::RandomSource& random_;
    const int width_;
    const int height_;
    int mostPlantsOfAKind_ = 1000;
    int plantsLeft_ = 1000;
    std::string text_;
};

} // namespace match3
