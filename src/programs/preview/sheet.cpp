/*
 * Renders layouts and chosen levels to pictures and pastes them, reduced, onto one sheet.
 * makeSheet gets the rows of views from rowsOf, runs a shell command for each view on the thread
 * pool, waits for the pool and only then reads the pictures back. To know which views a layout
 * needs, rowsOf has examine build it once in this process. View.file ties both halves together:
 * the command writes to that path plus .png, and readPicture looks there again.
 */
#include "programs/preview/sheet.h"

#include "engine/drawing/image_file.h"
#include "engine/frame/thread_pool.h"
#include "engine/scenes/layout.h"
#include "engine/scenes/template.h"
#include "engine/services/files.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "framework/texts/localisation_csv.h"
#include "game/devtools/solver/find_level.h"
#include "game/player/generated_score.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/pop_up.h"
#include "game/scenes/widgets/state_layout.h"
#include "match3/board/level/level_info.h"
#include "match3/features/match3_config.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <functional>
#include <set>
#include <string>
#include <vector>

using namespace engine;

namespace {

constexpr int lines = 540;
// 540 * 16 / 9 = 960. The multiplication comes first, since 16 / 9 alone would be 1 in whole
// numbers.
constexpr int columnWidth = lines * 16 / 9;

struct View {
    // A path without its ending; makeSheet adds .png both when it has the picture made and when it
    // reads it.
    std::string file;
    std::string arguments;
    int width = columnWidth;
    std::string program; // this one, unless another is named
};
using Row = std::vector<View>;

// That in which the texts are longest altogether.
std::string wordiestLanguage() {
    std::string table = platform().resources->read("localisation.csv").value_or("");
    std::vector<framework::LocalisationCsv::Row> rows = framework::LocalisationCsv::parse(table);
    std::string wordiest = "en";
    std::size_t most = 0;
    // Column 0 is left out. With an empty table the loop doesn't run, and "en" remains the answer.
    for (std::size_t column = 1; !rows.empty() && column < rows[0].size(); ++column) {
        std::size_t length = 0;
        for (const framework::LocalisationCsv::Row& row : rows) {
            // A row may be shorter than the first one; what it lacks counts as no text.
            length += column < row.size() ? row[column].size() : 0;
        }
        // Others take several bytes for a letter.
        bool isAlphabet =
            rows[0][column] != "ru" && rows[0][column] != "ja" && rows[0][column] != "zh_CN";
        if (isAlphabet && length > most) {
            most = length;
            wordiest = rows[0][column];
        }
    }
    return wordiest;
}

// Those that bring something that none before them had: a board feature, a kind of piece, a guest or a
// background. Whatever it is, a word in the level's file names it.
std::vector<int> levelsWithNews() {
    std::vector<int> levels;
    std::set<std::string, std::less<>> known;
    // The ids go upwards, so a word counts as news for the lowest level that has it. An id without
    // a level gives an empty text and is passed over.
    for (int id = 1; id <= game::GeneratedScore::LastLevel; ++id) {
        auto level = game::findShippedLevel(id);
        std::string file = level ? level->levelInfo()->level_info.ToString() : "";
        bool hasNews = false;
        // Goes from one pair of quotes to the next: in "a": "b" it takes a, then b, and not what
        // stands between them.
        for (std::size_t quote = file.find('"'); quote != std::string::npos;) {
            std::size_t end = file.find('"', quote + 1);
            // The insertion has to run for each word, also once there is news. With a
            // short-circuiting || the later words would stay unknown and count as news again in
            // another level.
            hasNews |= known.insert(file.substr(quote + 1, end - quote - 1)).second;
            quote = file.find('"', end + 1);
        }
        if (hasNews) {
            levels.push_back(id);
        }
    }
    return levels;
}

// So many to a row.
void addRows(std::vector<Row>& rows, const Row& views) {
    constexpr std::ptrdiff_t most = 5;
    for (auto next = views.begin(); next != views.end();) {
        // The smaller number keeps the end within the views: 12 of them give rows of 5, 5 and 2.
        auto end = next + std::min(most, views.end() - next);
        rows.emplace_back(next, end);
        next = end;
    }
}

// Each screen has rows of its own; parts share them, and so do the levels, which show all that can
// be on a board.
std::vector<Row> rowsOf(const std::string& program, const std::string& folder) {
    std::vector<Row> rows;
    Row parts;
    std::string language = wordiestLanguage();
    for (const std::string& layout : layoutNames()) {
        if (layout.starts_with("Puppet_") || layout == "PreviewScene") {
            continue; // figures have sheets of their own
        }
        LayoutContent content = examine(layout);
        std::string file = folder + "/" + layout;
        Row row{{file, layout}};
        if (content.kind != LayoutKind::Part) {
            // The height stays at 540, so the widths are 720 here and 1260 for 21x9.
            row.push_back({file + "-4x3", layout, lines * 4 / 3});
            row.push_back({file + "-21x9", layout, lines * 21 / 9});
            row.push_back({file + "-" + language, layout + " --language " + language});
        }
        Row looks;
        for (const std::string& state : content.states) {
            looks.push_back({file + "-" + state, layout + " --state " + state});
        }
        // Only a part without states is put off until the shared rows. One with states has its
        // plain picture in a row alone, and its looks start on the next.
        if (content.kind == LayoutKind::Part && looks.empty()) {
            parts.push_back(row[0]);
        } else {
            rows.push_back(std::move(row));
            addRows(rows, looks);
        }
    }
    addRows(rows, parts);
    match3::Match3Config::init();
    Row levels;
    // The other program is expected beside this one: build/preview becomes build/play.
    std::string play = std::filesystem::path(program).replace_filename("play");
    for (int level : levelsWithNews()) {
        levels.push_back({fmt::format("{}/level-{}", folder, level),
                          fmt::format("{} --frames 240", level), columnWidth, play});
    }
    addRows(rows, levels);
    return rows;
}

// A file that can't be read or decoded gives a picture of one pixel. A quarter of that is 0 in
// putSmall, so nothing is drawn and the place stays white.
Image readPicture(const std::string& file) {
    OptionalText content = DiskFiles().read(file);
    std::optional<Image> image = content ? decodeImage(*content) : std::nullopt;
    return image.value_or(Image(1, 1));
}

// A quarter as large, each pixel the mean of sixteen.
void putSmall(const Image& picture, Image& sheet, int left, int top) {
    for (int y = 0; y < picture.height / 4; ++y) {
        for (int x = 0; x < picture.width / 4; ++x) {
            for (int c = 0; c < 4; ++c) {
                int sum = 0;
                // Counts through a block of 4 by 4: i = 6 is column 2 of row 1. The sum is at most
                // 16 * 255 = 4080, and the division brings it back into a byte.
                for (int i = 0; i < 16; ++i) {
                    sum += picture.at(4 * x + i % 4, 4 * y + i / 4)[c];
                }
                sheet.at(left + x, top + y)[c] = static_cast<std::uint8_t>(sum / 16);
            }
        }
    }
}

} // namespace

// Builds the layout below an inactive object and looks for components in it. A pop-up is tried
// first, so a layout that has both counts as one; with neither, the kind stays Part. The states
// are copied into the result before the shelf is destroyed.
LayoutContent examine(const std::string& layout) {
    LayoutContent content;
    Object& shelf = Object::create("asleep");
    shelf.setActive(false);
    Object& made = Template::named(layout).create(&shelf);
    if (made.find<game::PopUp>()) {
        content.kind = LayoutKind::PopUp;
    } else if (made.find<game::GameScene>()) {
        content.kind = LayoutKind::Scene;
    }
    for (auto* looks : made.findAllInChildren<game::StateLayout>(Search::All)) {
        for (const auto& [state, variant] : looks->variants) {
            if (std::ranges::find(content.states, state) == content.states.end()) {
                content.states.push_back(state); // two parts may have a look of the same name
            }
        }
    }
    shelf.destroy();
    return content;
}

void makeSheet(const std::string& program, const std::string& folder) {
    std::filesystem::create_directories(folder);
    std::vector<Row> rows = rowsOf(program, folder);
    for (const Row& row : rows) {
        for (const View& view : row) {
            // The command is put together here and moved into the task as a string of its own, so
            // the task holds no reference to the view. Of what the program prints, only lines with
            // ERROR get through.
            runOnPool(
                [command = fmt::format(
                     "'{}' --frames 90 {} --size {}x{} --screenshot '{}.png' 2>&1 | grep ERROR",
                     view.program.empty() ? program : view.program, view.arguments, view.width,
                     lines, view.file)] { return std::system(command.c_str()); });
        }
    }
    // The pictures are read below, so each process must have ended by then.
    waitForPool();

    constexpr int gap = 8;
    int width = 0;
    for (const Row& row : rows) {
        // One gap at the left and one after each view: a layout's four pictures take 8 + 248 + 188
        // + 323 + 248 = 1015.
        int rowWidth = gap;
        for (const View& view : row) {
            rowWidth += view.width / 4 + gap;
        }
        width = std::max(width, rowWidth);
    }
    // Each row takes 135 + 8 = 143 lines, and one more gap closes the sheet: ten rows make 1438.
    Image sheet(width, static_cast<int>(rows.size()) * (lines / 4 + gap) + gap);
    // Fills the fourth channel too, so what no picture covers is white and opaque.
    std::fill(sheet.pixels.begin(), sheet.pixels.end(), std::uint8_t(255));
    int top = gap;
    for (const Row& row : rows) {
        int left = gap;
        for (const View& view : row) {
            putSmall(readPicture(view.file + ".png"), sheet, left, top);
            // Moves on by the width that was asked for, not by that of the picture read, so a
            // missing one doesn't shift its neighbours.
            left += view.width / 4 + gap;
        }
        top += lines / 4 + gap;
    }
    writePng(sheet, folder + "/sheet.png");
}
