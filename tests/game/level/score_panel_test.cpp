/*
 * Drives the score panel with a hand-made game status instead of a played level, and reads labels,
 * heights and positions from the scene tree as a player would see them. The fixture builds the
 * status with its task list and then the panel; start() binds the two and shows three aims. Tests
 * then send collected amounts through signalTaskChanged and call hideAim() and showAim() as guests
 * leave and come. The counter done rises with each slot the panel reports as finished.
 */
#include "game/level/score_panel.h"

#include "engine/scenes/template.h"
#include "engine/ui/label.h"
#include "engine/ui/ui_test.h"
#include "engine/values/log.h"
#include "framework/json/json_object.h"
#include "game/components.h"
#include "game/level/score_aim.h"
#include "game/level/score_aims.h"
#include "game/scenes/widgets/girl_end_level.h"
#include "match3/board/core/game_status.h"
#include "match3/features/match3_config.h"

#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;

namespace {

// The panel of a level in which three guests want vegetables.
class ScorePanelTest : public UiTest {
public:
    static void SetUpTestSuite() { Match3Config::init(); }
    ScorePanelTest() {
        registerAllComponents();
        Template::named("GlobalIconStorage").create();
        status->tasks = make<AimList>();
        status->tasks->fromJSON(JSONObject(R"({ "maxActive": 3, "list": [
            { "task": "AimFruits", "taskTag": "Red", "quantity": 24, "textureId": "cow" },
            { "task": "AimFruits", "taskTag": "Yellow", "quantity": 24, "textureId": "camel" },
            { "task": "AimFruits", "taskTag": "Violet", "quantity": 24, "textureId": "rabbit" }
        ] })"));
        status->tasks->start();
        panel = &Template::named("ScorePanel").create<ScorePanel>(&root);
    }
    // Kept apart from the constructor so that a test can first change moves, slots or the boss
    // setting in the status, which init() then finds.
    void start() {
        panel->init(status, 7);
        panel->aims->onSlotMarkAsDone = [this] { ++done; };
        for (int slot = 0; slot < 3; ++slot) {
            panel->aims->showAim(slot, *status->tasks->aimParts[std::size_t(slot)], 24);
        }
        play(1);
    }
    // Lists the amounts in the order of the children, not of the slots. A guest who comes later
    // into slot 0 therefore stands last.
    std::vector<std::string> counts() {
        std::vector<std::string> shown;
        for (const ScoreAim* aim : panel->aims->aimPlace->object().findAllInChildren<ScoreAim>()) {
            shown.push_back(aim->object().findChild("order/amount")->find<Label>()->text());
        }
        return shown;
    }

    std::shared_ptr<GameStatus> status = std::make_shared<GameStatus>();
    ScorePanel* panel;
    int done = 0;
};

// Slot 1 goes from 24 to 1. Slot 2 would reach -6 but stops at 0 and is reported as done.
TEST_F(ScorePanelTest, CountsWhatArrivesUntilTheGuestIsContent) {
    start();
    EXPECT_THAT(counts(), ElementsAre("24", "24", "24"));
    status->signalTaskChanged.Invoke(1, -23);
    status->signalTaskChanged.Invoke(2, -30);
    EXPECT_THAT(counts(), ElementsAre("24", "1", "0")) << "never less than nothing";
    EXPECT_EQ(done, 1);

    // Held as a Ref, which turns empty once the object is destroyed, so it can be tested after the
    // guest has left.
    Ref<Object> last = panel->aims->aimPlace->object().children()[2];
    panel->aims->hideAim(2);
    // A late arrival for a guest who is already leaving must not report the slot a second time.
    status->signalTaskChanged.Invoke(2, -1);
    play(4);
    EXPECT_FALSE(last) << "he has eaten, and gone";
    EXPECT_EQ(done, 1);

    LogCapture log;
    // The signals changed only what the panel shows, while the aim itself still wants 24. Syncing
    // logs the difference and takes the value of the aim.
    panel->aims->synchonizeAimScores();
    EXPECT_TRUE(log.has("Sync aims rem=1 real=24"));
    EXPECT_THAT(counts(), ElementsAre("24", "24"));
}

TEST_F(ScorePanelTest, OneMoveIsLeftAndNotOneMoves) {
    status->setMoves(2);
    start();
    const Label& caption =
        *panel->object().findChild("duringPlay/movesLeft/movesCaption")->find<Label>();
    EXPECT_EQ(caption.text(), "moves");
    status->subtractMoves(1);
    EXPECT_EQ(caption.text(), "move");
}

// A quick move feeds whoever comes next while the last guest still leaves.
TEST_F(ScorePanelTest, WhatArrivesBeforeAGuestCountsOnce) {
    start();
    panel->aims->hideAim(0);
    AimPart& next = *status->tasks->aimParts[0];
    next.remaining = 20; // two have arrived, and two are on their way
    // Arrives while slot 0 is empty, so the panel has to keep it for the next guest: he comes with
    // 24 and shows 22. The last two then bring him to 20, which is what the aim has remaining.
    status->signalTaskChanged.Invoke(0, -2);
    play(4);
    panel->aims->showAim(0, next, 24);
    EXPECT_THAT(counts(), ElementsAre("24", "24", "22"));
    status->signalTaskChanged.Invoke(0, -2);
    EXPECT_THAT(counts(), ElementsAre("24", "24", "20"));
}

// The first call sends the present guest away. The second finds the slot empty and counts for the
// one to come, so the next showAim() shows nobody. That holds for one guest only: the one after
// him appears with his 5.
TEST_F(ScorePanelTest, WhoeverIsFedBeforeHeComesStaysAway) {
    start();
    panel->aims->hideAim(0);
    EXPECT_EQ(done, 0);
    panel->aims->hideAim(0);
    EXPECT_EQ(done, 1) << "the next is fed as well";
    play(4);
    panel->aims->showAim(0, *status->tasks->aimParts[0], 3);
    EXPECT_THAT(counts(), ElementsAre("24", "24"));
    panel->aims->showAim(0, *status->tasks->aimParts[0], 5);
    EXPECT_THAT(counts(), ElementsAre("24", "24", "5"));
}

TEST_F(ScorePanelTest, WhoeverIsLeftGetsTheRoomOfThoseWhoHaveGone) {
    AimList& aims = *status->tasks;
    // Fills the slots in the list as well, since the test empties them there later.
    for (int slot = 0; slot < 3; ++slot) {
        aims.assignNextPartIntoSlot(slot);
    }
    start();
    auto boxes = [&] {
        std::vector<int> heights;
        for (ScoreAim* aim : panel->aims->aimPlace->object().findAllInChildren<ScoreAim>()) {
            heights.push_back(aim->object().findChild("order")->find<Widget>()->height());
        }
        return heights;
    };
    EXPECT_THAT(boxes(), ElementsAre(150, 150, 150));
    for (int slot : {0, 2}) {
        // The slot is emptied in the list and then on the panel. Five seconds pass before the next
        // one, so that the layout has settled.
        aims.removeFromSlot(slot);
        panel->aims->hideAim(slot);
        play(5);
    }
    EXPECT_THAT(boxes(), ElementsAre(498)) << "nobody comes after them";
    auto* left = panel->aims->aimPlace->object().findInChildren<ScoreAim>();
    EXPECT_NEAR(left->object().findChild("order/amount")->worldPosition().y,
                left->object().findChild("order/icon")->worldPosition().y, 1)
        << "beside each other in a high box";
    // Slot 1 must report where its icon stands now, not where it stood in the low box.
    EXPECT_EQ(panel->aims->getAimPosition(1),
              left->object().findChild("order/icon")->worldPosition());
}

TEST_F(ScorePanelTest, ABossLosesHisHealthToEverythingThatIsCollected) {
    struct Case {
        int health;
        const char* atFirst;
        const char* afterFour;
    };
    for (const Case& one : {Case{10, "100%", "60%"}, {4, "100%", "0%"}, {0, "0%", "0%"}}) {
        status->tasks->multitask = true;
        status->tasks->totalScore = one.health;
        // Each round needs a new panel, created after the health is set. It is destroyed at the
        // end, as one that lived on could still react to the shared status and raise done too.
        panel = &Template::named("ScorePanel").create<ScorePanel>(&root);
        done = 0;
        start();
        EXPECT_EQ(panel->aims->aimPlace->object().children().size(), 1) << "he comes alone";
        const Label& percent =
            *panel->aims->object().findChild("boss/health/percent")->find<Label>();
        EXPECT_EQ(percent.text(), one.atFirst);
        // The slot doesn't matter for a boss: 1 and 3 together take 4 of 10, which leaves 60%. A
        // health of 0 shows 0% from the start.
        status->signalTaskChanged.Invoke(0, 1);
        status->signalTaskChanged.Invoke(2, 3);
        EXPECT_EQ(percent.text(), one.afterFour);
        status->signalTaskChanged.Invoke(2, 3);
        // Seven are collected in all, so the boss with 10 is still standing and the expression
        // gives 0. For 4 and 0 it gives 1, however much arrives afterwards.
        EXPECT_EQ(done, 1 - (one.health > 7)) << "he is beaten once";
        panel->object().destroy();
    }
}

// Does without start(), because the signal has to come between init() and showAim(). Three of ten
// are gone before the boss appears, which leaves 70%.
TEST_F(ScorePanelTest, ABossIsHurtAlreadyByWhatTheOpeningCollects) {
    status->tasks->multitask = true;
    status->tasks->totalScore = 10;
    panel->init(status, 7);
    status->signalTaskChanged.Invoke(1, 3);
    panel->aims->showAim(0, *status->tasks->aimParts[0], 0);
    EXPECT_EQ(panel->aims->object().findChild("boss/health/percent")->find<Label>()->text(), "70%");
}

TEST_F(ScorePanelTest, MakesRoomForTheScore) {
    start();
    status->addScore(120);
    panel->showLevelEndCoins(50, *panel->girlEndLevel);
    play(2);
    // Two seconds in, the score is still hidden; after four it has taken the place of the aims.
    EXPECT_FALSE(panel->labelScore->object().isActiveInTree()) << "the jar isn't full yet";
    play(2);
    EXPECT_TRUE(panel->labelScore->object().isActiveInTree());
    EXPECT_EQ(panel->labelScore->text(), "120");
    EXPECT_FALSE(panel->aims->object().isActive());
}

} // namespace
