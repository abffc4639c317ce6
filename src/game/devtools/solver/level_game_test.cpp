/*
 * Draws the panel that opens levels, by hand or with the solver, and writes the current board to a
 * file. The text typed is kept in level_ and resolved by findLevel only when a button is pressed.
 * Whatever opens a scene also closes the panel, while messages leave it open.
 */
#include "game/devtools/solver/level_game_test.h"

#include "engine/services/files.h"
#include "engine/services/platform.h"
#include "engine/ui/developer_gui.h"
#include "framework/devtools/game_test_panel.h"
#include "game/devtools/solver/find_level.h"
#include "game/devtools/solver/solver_api.h"
#include "game/hub/load_game.h"

#include <fmt/format.h>

#include <exception>

namespace game {

bool LevelGameTest::isActive() const { return LoadGame::IsGameReady(); }

void LevelGameTest::drawWidget(DeveloperGui& gui) {
    level_ = gui.textField("Number or file", level_);
    // Both buttons share one path: the first pass draws the one for playing by hand, the second
    // the one for the solver.
    for (bool isWatched : {false, true}) {
        if (!gui.button(isWatched ? "Let the solver play it" : "Play it")) {
            continue;
        }
        // A failure skips closeGameTest, so the name can be corrected after the dialog.
        try {
            LevelScene::Params found = findLevel(level_);
            isWatched ? SolverApi::openSolverScene(found) : SolverApi::openLevelScene(found);
            parent->closeGameTest();
        } catch (const std::exception& failure) {
            gui.displayDialog("No level", failure.what(), "OK");
        }
    }
    if (SolverApi::lastScene() && gui.button("Save this board")) {
        gui.displayDialog("Saved", saveBoard(), "OK");
    }
    if (gui.button("Unlock all levels")) {
        SolverApi::unlockAllCollections();
        SolverApi::openCollection();
        parent->closeGameTest();
    }
    gui.label("... until the server's next answer. \"server change-player\" is for good.");
    if (gui.button("To the farm")) {
        SolverApi::openCollection();
        parent->closeGameTest();
    }
}

// As a level that begins with it. Answers the file's name.
std::string LevelGameTest::saveBoard() {
    Files& files = *platform().files;
    std::string name;
    // The empty name forces the first pass. With board_1 and board_2 present the loop ends on
    // board_3, so no earlier board is overwritten.
    for (int number = 1; name.empty() || files.exists(name); ++number) {
        name = fmt::format("{}/board_{}.json", platform().dataFolder, number);
    }
    files.write(name, SolverApi::serializeLevel());
    return name;
}

} // namespace game
