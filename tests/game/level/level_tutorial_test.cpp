/*
 * Plays tutorial levels through the real level scene with simulated presses, drags and clicks, and
 * checks what a lesson permits, shows and leaves behind. A test calls open() first, which loads
 * the scene and fills board and input; gestures then turn board cells into screen pixels, and the
 * board's animation flag tells whether a move was accepted. Tutorial and booster buttons are
 * looked up afresh at each use, because skipping or finishing a lesson takes the tutorial out of
 * the scene. Several tests read the steps, columns and boosters they expect from the lesson table,
 * so they follow changes to its data.
 */
#include "game/level/tutorial/level_tutorial.h"

#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/storage/key_value.h"
#include "framework/texts/translation.h"
#include "game/board_view/basic_animation.h"
#include "game/board_view/mouse_input.h"
#include "game/boosters/booster_button.h"
#include "game/boosters/booster_manager.h"
#include "game/level/booster_panel.h"
#include "game/level/level_scene.h"
#include "game/level/main_level_info_extra.h"
#include "game/level/score_panel.h"
#include "game/level/tutorial/level_lesson.h"
#include "game/lives/life_manager.h"
#include "game/player/api.h"
#include "game/player/level_manager.h"
#include "game/player/player.h"
#include "game/scenes/scene_test.h"
#include "game/scenes/tutorial/tutorial.h"
#include "game/scenes/tutorial/tutorial_content.h"
#include "game/scenes/tutorial/tutorial_girl.h"
#include "game/scenes/widgets/candy_button.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/standart_ids.h"
#include "match3/features/match3_config.h"

#include <fmt/format.h>

namespace game {
namespace {

class LevelTutorialTest : public SceneTest {
public:
    // Runs before each test's body, so that configuration, icon storage and lives are in place
    // before the first open() loads a scene.
    LevelTutorialTest() {
        KeyValue::setPrefix("tillowmere");
        Match3Config::init();
        Template::named("GlobalIconStorage").create();
        LifeManager::Instance().init();
    }
    // The level played and the level the player has reached are separate, so a test can replay an
    // old one. nextLevel must be at least 1: with 0 the subtraction gives -1, which becomes a huge
    // unsigned size.
    void open(int level, int nextLevel, std::vector<Booster> startingBoosters = {}) {
        // One entry for each level before nextLevel: 5 gives four entries, 1 gives an empty list.
        Api::Instance().playerBypassingActions().level.assign(
            static_cast<std::size_t>(nextLevel - 1), 1);
        LoadingTaskExecutor::execute(LevelScene::getLoadingTask(
            {.level = std::make_shared<MainLevelInfoExtra>(
                 LevelManager::Instance().getLevelById(level), LevelAssistanceType::None),
             .startingBoosters = std::move(startingBoosters),
             .noTaskPopUp = true}));
        arrive();
        // Fetched again after each load, since a test may open several levels and must not keep
        // pointing at the board of an earlier scene.
        board = Object::findAnywhere<BasicAnimation>();
        input = Object::findAnywhere<MouseInput>();
        rest();
    }
    // Waits until the board is still. The first half second lets an animation begin and raise the
    // flag; without it the loop could end before anything has moved. The loop gives up after 30
    // seconds without failing the test.
    void rest() {
        play(0.5f);
        for (int seconds = 0; seconds < 30 && board->animation_running; ++seconds) {
            play(1);
        }
        play(0.5f);
    }
    // Goes from cell to world to screen through the camera of the board's own layer. It is worked
    // out at each call, so it still holds after the window has been resized.
    Vec2 pixelOfCell(Point cell) const {
        return Camera::ofLayer(board->object().layer())
            ->worldToScreen(board->tablePointToRealWorldSpace(cell));
    }
    // Answers whether the board took it for a move.
    bool swipe(Point from, Point to) {
        // The flag is read straight after the release, with no time played in between. The board
        // must therefore be at rest beforehand, or an older animation would pass for an accepted
        // move.
        press(pixelOfCell(from));
        drag(pixelOfCell(to));
        release(pixelOfCell(to));
        return board->animation_running;
    }
    // Gives null when no tutorial is in the scene, which the tests take as the sign that a lesson
    // is over or never came.
    static Tutorial* tutorial() { return Object::findAnywhere<Tutorial>(); }
    static BoosterButton* booster(Booster booster) {
        return Object::findAnywhere<BoosterPanel>()->getBoosterButton(booster);
    }

    // Both are empty until open() has run, so rest(), pixelOfCell() and swipe() may only be called
    // after it.
    Ref<BasicAnimation> board;
    Ref<MouseInput> input;
};

// The first lesson wants {3, 6} moved to {3, 5}. One wrong swipe lies elsewhere on the board, the
// other starts at the right cell, and the boosters are locked meanwhile.
TEST_F(LevelTutorialTest, OnlyTheShownMoveCanBeMadeUntilItIsSkipped) {
    open(1, 1);
    EXPECT_FALSE(swipe({3, 4}, {4, 4}));
    // Starts at the cell the lesson wants moved but goes sideways, so the direction has to be
    // checked as well as the start.
    EXPECT_FALSE(swipe({3, 6}, {4, 6}));
    EXPECT_FALSE(booster(Booster::Bomb)->isEnabled());
    click(tutorial()->content->skipButton()->object());
    play(0.5f);
    EXPECT_FALSE(tutorial());
    EXPECT_TRUE(booster(Booster::Bomb)->isEnabled());
    // The same swipe as at the beginning. That it works now shows that the lesson refused it
    // before, and not the rules of the board.
    EXPECT_TRUE(swipe({3, 4}, {4, 4}));
}

// The first move is made as shown, and the lesson is skipped at what follows it. Only 0.2 seconds
// pass before the check, so the hint has to come promptly.
TEST_F(LevelTutorialTest, WhoSkipsTheAimsIsShownHisNextMoveAllTheSame) {
    open(1, 1);
    EXPECT_TRUE(swipe({3, 6}, {3, 5}));
    rest();
    click(tutorial()->content->skipButton()->object());
    play(0.2f);
    int nudged = 0;
    for (int x = 0; x < 9; ++x) {
        for (int y = 0; y < 9; ++y) {
            // A piece counts as nudged when its node has an action running. Cells without a piece
            // give null and add nothing.
            TableSprite* piece = board->getTableSpriteByPoint({x, y});
            nudged += piece && !piece->node->_actions.empty() ? 1 : 0;
        }
    }
    EXPECT_GT(nudged, 0);
}

// Skipping has to put the booster down again, or the swipe at the end would not be taken for a
// move. Level 9 must keep a lesson with a booster, as the optional is read unchecked.
TEST_F(LevelTutorialTest, WhoSkipsItWithTheToolInHisHandPutsItBack) {
    open(9, 9);
    click(booster(*lessonOfLevel(9)->booster)->object());
    play(0.5f);
    click(tutorial()->content->skipButton()->object());
    play(0.5f);
    // The moves are searched again for the board as it lies now, so the first of them is one it
    // accepts. The list must not be empty here.
    input->game()->findMoves.findPossibleMoves();
    GameMove move = input->game()->findMoves.moves.front();
    EXPECT_TRUE(swipe(move.swipe, move.to));
}

// Score panel, board and booster button must stand in this order from left to right without
// touching. The swipe at the end shows that the cells can also be hit at each size.
TEST_F(LevelTutorialTest, TheWholeLevelFitsNarrowAndWideScreens) {
    for (Vec2 size : {Vec2{1440, 1080}, Vec2{1920, 1080}, Vec2{2520, 1080}}) {
        SCOPED_TRACE(size.x);
        screen().resize(size);
        open(1, 1);
        // Measures everything relative to the scene object, with zero in the middle of the screen.
        // At a width of 1440 the edges therefore lie at -720 and 720.
        auto edges = [](const Widget& widget) {
            return boxIn(&GameScene::activeScene()->object(), widget.object(), widget.box());
        };
        Box panel = edges(*Object::findAnywhere<ScorePanel>()->object().find<Widget>());
        Box cells = edges(*board->fruitZone);
        Box button = edges(*booster(Booster::Bomb)->object().find<Widget>());
        EXPECT_GT(panel.left, -size.x / 2);
        EXPECT_LT(panel.right, cells.left);
        EXPECT_LT(cells.right, button.left);
        EXPECT_LT(button.right, size.x / 2);
        EXPECT_TRUE(swipe({3, 6}, {3, 5}));
    }
}

TEST_F(LevelTutorialTest, LeavesItsSkipButtonFreeOnNarrowScreens) {
    for (Vec2 size : {Vec2{1440, 1080}, Vec2{720, 1280}}) {
        screen().resize(size);
        for (int level : {2, 5}) { // she stands above the middle, and at the top
            SCOPED_TRACE(level);
            open(level, level);
            play(1);
            TutorialContent& content = *tutorial()->content;
            Box skip = boxIn(&content.object(), content.skipButton()->object(),
                             content.skipButton()->object().find<Widget>()->box());
            for (SpriteWidget* part : content.girl().object().findAllInChildren<SpriteWidget>()) {
                // Two boxes overlap only if their common part has both width and height. It is
                // enough that the smaller of the two is zero or less: then they are apart or
                // merely touch.
                Box covered = skip.within(boxIn(&content.object(), part->object(), part->box()));
                EXPECT_LE(std::min(covered.width(), covered.height()), 0) << part->object().name();
            }
        }
    }
}

// Beside the tool means that the centres are less than one tool width apart. The arrow must also
// be narrower than the tool, and the skip button must not cover the tool.
TEST_F(LevelTutorialTest, ItsArrowStandsBesideTheToolAlsoInAnUprightWindow) {
    for (Vec2 size : {Vec2{1920, 1080}, Vec2{720, 1280}, Vec2{1080, 2400}}) {
        SCOPED_TRACE(size.y);
        screen().resize(size);
        open(9, 9);
        const Object& tool = booster(Booster::Bomb)->object();
        // No parent object is given, so arrow, tool and skip button are compared in one common
        // frame although they belong to different parts of the scene.
        auto boxOf = [](const Object& object) {
            return boxIn(nullptr, object, object.find<Widget>()->box());
        };
        play(1);
        const Object& arrow = tutorial()->content->tutorialArrow->object();
        EXPECT_LT(boxOf(arrow).width(), boxOf(tool).width());
        EXPECT_LT(distance(arrow.worldPosition().xy(), tool.worldPosition().xy()),
                  boxOf(tool).width());
        Box covered = boxOf(tool).within(boxOf(tutorial()->content->skipButton()->object()));
        EXPECT_LE(std::min(covered.width(), covered.height()), 0);
    }
}

// The level is opened once and only the window changes. The wrong swipe is tried at each size
// because it leaves the lesson where it is; the right one comes last, since it would carry the
// lesson on.
TEST_F(LevelTutorialTest, ShowsItsMoveWhereTheBoardIsAfterTheWindowHasChanged) {
    open(1, 1);
    for (Vec2 size : {Vec2{1080, 1080}, Vec2{1920, 1080}, Vec2{720, 1280}}) {
        screen().resize(size);
        play(1);
        // A change of size must not leave a second tutorial beside the first.
        EXPECT_EQ(GameScene::activeScene()->object().findAllInChildren<Tutorial>().size(), 1u);
        EXPECT_FALSE(swipe({3, 4}, {4, 4}));
    }
    EXPECT_TRUE(swipe({3, 6}, {3, 5}));
}

// Level 1 has a lesson, but not for a player who is already at level 5. The lesson of level 5
// comes at both visits, that of level 7 only at the first.
TEST_F(LevelTutorialTest, ComesOnlyWithTheNextLevelAndSomeOnlyOnce) {
    open(1, 5);
    EXPECT_FALSE(tutorial());
    open(5, 5);
    EXPECT_TRUE(tutorial());
    open(5, 5);
    EXPECT_TRUE(tutorial());
    open(7, 7);
    EXPECT_TRUE(tutorial());
    open(7, 7);
    EXPECT_FALSE(tutorial());
}

// Counts the Super pieces that lie outside the lesson's columns. All twelve must be there: a
// single one inside those columns, or one not placed at all, would make it eleven.
TEST_F(LevelTutorialTest, LeavesThePlayerWhatHeHasTakenAlong) {
    for (int level : {2, 3, 7}) {
        SCOPED_TRACE(level);
        constexpr std::size_t taken = 12; // so many that some would lie on its cells
        open(level, level, std::vector(taken, Booster::Start_Super));
        ASSERT_TRUE(tutorial());
        std::set<int> columns = lessonOfLevel(level)->columns();
        std::size_t beside = 0;
        board->algorithm->table->forEach([&](const Cell* cell, Point place) {
            bool isTaken = Cell::hasFruit(cell) && cell->fruit->type == StandartFruitType::Super;
            beside += isTaken && !columns.contains(place.x);
        });
        EXPECT_EQ(beside, taken);
    }
}

// A label may shrink its text to fit, but to no less than four fifths of its font size. From size
// 40 it may go down to 32, as 32 * 5 equals 40 * 4.
TEST_F(LevelTutorialTest, SaysNothingThatIsTooLongForItsBubble) {
    std::vector<std::string> languages{"en", "ru", "de", "fr", "es", "pt", "it", "ja", "zh_CN"};
    Translation::Instance().setSupportedLanguages(languages);
    Label& text = *Template::named("TutorialGirlRight").create<TutorialGirl>(&root).label;
    for (const std::string& language : languages) {
        // The language is saved before the reset, so that the translations fetched below are
        // already in the new one.
        Translation::saveLanguage(language);
        Translation::resetLanguage();
        for (const LevelLesson& lesson : levelLessons()) {
            for (const LessonStep& step : lesson.steps) {
                text.setText(Translation::_(step.text));
                EXPECT_GE(text.printedFontSize() * 5, text.fontSize() * 4) << text.text();
            }
        }
    }
}

// Opens level 5 for a player who is at level 31, so no lesson comes by itself. A tutorial found
// here was brought up by arming the booster.
class LevelBoosterTest : public LevelTutorialTest {
public:
    LevelBoosterTest() {
        BoosterManager::Instance().init();
        // The first of the counts belongs to the bombs. The list is written straight into the
        // player, so the listeners have to be told afterwards.
        Api::Instance().playerBypassingActions().boosters = {2, 0, 0, 0, 0};
        Api::Instance().notifyPlayerUpdated();
        open(5, 31);
        rest();
    }
    static int bombs() { return BoosterManager::Instance().getBoosterQuantity(Booster::Bomb); }
    void arm() {
        click(booster(Booster::Bomb)->object());
        play(0.5f);
    }
};

// The first arming is taken back by a click beside the board and costs nothing, so both bombs
// remain. The second ends on a cell and leaves one. Either way the other boosters are unlocked
// again.
TEST_F(LevelBoosterTest, IsSpentWhenItIsUsedAndCanBeTakenBack) {
    arm();
    ASSERT_TRUE(tutorial());
    EXPECT_FALSE(booster(Booster::Stripes)->isEnabled());
    click({600, 20}); // beside the board
    play(0.5f);
    EXPECT_FALSE(tutorial());
    EXPECT_EQ(bombs(), 2);
    EXPECT_TRUE(booster(Booster::Stripes)->isEnabled());
    EXPECT_TRUE(swipe({3, 4}, {4, 4}));
    rest();

    arm();
    ASSERT_TRUE(tutorial());
    click(pixelOfCell({3, 3}));
    EXPECT_TRUE(board->animation_running);
    rest();
    EXPECT_FALSE(tutorial());
    EXPECT_EQ(bombs(), 1);
    EXPECT_TRUE(booster(Booster::Stripes)->isEnabled());
}

// The button is still right after the bomb, pulses once one move has been made, and is still again
// after the second.
TEST_F(LevelBoosterTest, PulsesInTheSecondMoveAfterItsUse) {
    auto scale = [&] {
        play(0.6f);
        return booster(Booster::Bomb)->object().localScale().x;
    };
    auto* game = board->algorithm->getExtension<ShuffleMatch3Core>();
    // Plays a move directly in the game core, without gestures. It takes the first entry of the
    // list of possible moves, so rest() must have let the board settle before the next call.
    auto move = [&] {
        GameMove next = game->findMoves.moves.front();
        game->swipe.swipe(next.swipe, next.to);
        rest();
    };
    arm();
    click(pixelOfCell({3, 3}));
    rest();
    EXPECT_FLOAT_EQ(scale(), 1);
    move();
    EXPECT_GT(scale(), 1.01f);
    move();
    play(2);
    EXPECT_FLOAT_EQ(scale(), 1);
}

class EachLevelTutorialTest : public LevelTutorialTest, public testing::WithParamInterface<int> {};

// With a finger, on the real screen.
TEST_P(EachLevelTutorialTest, CanBeFollowed) {
    // The level is also the player's next one, as its lesson would not come otherwise.
    open(GetParam(), GetParam());
    const LevelLesson& lesson = *lessonOfLevel(GetParam());
    for (const LessonStep& step : lesson.steps) {
        SCOPED_TRACE(step.text);
        ASSERT_TRUE(tutorial());
        switch (step.target) {
        case LessonTarget::Move:
            EXPECT_TRUE(swipe(step.swipe, step.to));
            rest();
            break;
        case LessonTarget::Booster:
            click(booster(*lesson.booster)->object());
            play(0.5f);
            break;
        // Any other step asks for no action on the board and is left with the button in the girl's
        // bubble.
        default:
            play(0.5f); // to read it
            click(tutorial()->content->girl().continueButton->object());
            play(0.5f);
        }
    }
    EXPECT_FALSE(tutorial());
    // After the last step the limit on swipes and the lock on the boosters must both be gone, or
    // the level could not be played on freely.
    EXPECT_FALSE(input->only_swipe_points);
    EXPECT_TRUE(booster(Booster::Bomb)->isEnabled());
}

std::vector<int> levelsWithLesson() {
    std::vector<int> levels;
    for (const LevelLesson& lesson : levelLessons()) {
        // The number goes to open() as nextLevel too, where anything below 1 would break the size
        // of the level list.
        if (lesson.level > 0) {
            levels.push_back(lesson.level);
        }
    }
    return levels;
}
// Names the cases Level5 and so on. GoogleTest needs these names to be unique, so two lessons for
// one level would clash.
INSTANTIATE_TEST_SUITE_P(Levels, EachLevelTutorialTest, testing::ValuesIn(levelsWithLesson()),
                         [](const auto& level) { return fmt::format("Level{}", level.param); });

} // namespace
} // namespace game
