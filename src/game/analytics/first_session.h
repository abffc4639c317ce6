/*
 * Lists the steps a new player goes through and declares the functions that record them, along
 * with a counter of launches. Callers pass one of the `Info` constants to `logFirstSessionStep`:
 * its id decides the order and whether the step is new, while the title is only sent along. Both
 * `init` functions read what earlier runs have stored, so they come before the other calls.
 */
#pragma once

#include "game/fwd.h"

namespace game {

// The steps of a new player, from the first start to the twentieth level. Some have a second name for
// those who skip them.
struct FirstSessionEvent {
    // The id is also the position of the step's mark in the saved mask, so renumbering would make
    // marks already on devices stand for other steps. It must lie between 1 and LastId, as the
    // mask is indexed without a check.
    struct Info {
        int id;
        const char* title;
    };
    // Has to be the highest id in use, since the mask has LastId + 1 entries and its last one
    // means that the first session is over. Raised to 51, it would give a device that had finished
    // a new last mark of 0, and its session would count as unfinished again.
    static constexpr int LastId = 50;

    static constexpr Info OpenGame{1, "OpenGame"};
    static constexpr Info GameStory_Started{2, "GameStory_Started"};
    // Shares id 2 with the name above: whichever comes first is told, and the other is then
    // ignored.
    static constexpr Info GameStory_Started_Skip{2, "GameStory_Started_Skip"};
    static constexpr Info GameStory_Finished{3, "GameStory_Finished"};
    static constexpr Info GameStory_Finished_Skip{3, "GameStory_Finished_Skip"};
    static constexpr Info InitialDialog_DialogStart{4, "InitialDialog_DialogStart"};
    static constexpr Info InitialDialog_DialogFinished{5, "InitialDialog_DialogFinished"};
    static constexpr Info Level1_StartLoading{6, "Level1_StartLoading"};
    static constexpr Info Level1_TutorialStarted{7, "Level1_TutorialStarted"};
    static constexpr Info Level1_Move1_Made{8, "Level1_Move1_Made"};
    static constexpr Info Level1_Move1_AnimationFinished{9, "Level1_Move1_AnimationFinished"};
    static constexpr Info Level1_Move2_Made{10, "Level1_Move2_Made"};
    static constexpr Info Level1_Move2_AnimationFinished{11, "Level1_Move2_AnimationFinished"};
    static constexpr Info Level1_FinishAim{12, "Level1_FinishAim"};
    static constexpr Info Level1_Win{13, "Level1_Win"};
    static constexpr Info Task1_StartDialog{14, "Task1_StartDialog"};
    static constexpr Info Task1_HighlightTaskButton{15, "Task1_HighlightTaskButton"};
    static constexpr Info Task1_PopUpOpened{16, "Task1_PopUpOpened"};
    static constexpr Info Task1_Start{17, "Task1_Start"};
    static constexpr Info Level2_PopUp_Opened{18, "Level2_PopUp_Opened"};
    static constexpr Info Level2_LevelOpened{19, "Level2_LevelOpened"};
    static constexpr Info Level2_Move1{20, "Level2_Move1"};
    static constexpr Info Level2_FinishAim{21, "Level2_FinishAim"};
    static constexpr Info Level2_EndLevelPopUp{22, "Level2_EndLevelPopUp"};
    static constexpr Info Task2_Start{23, "Task2_Start"};
    static constexpr Info Task2_DecoreChoosen{24, "Task2_DecoreChoosen"};
    static constexpr Info Task2_NicknameReady{25, "Task2_NicknameReady"};
    static constexpr Info Level3_PressPlayInPopUp{26, "Level3_PressPlayInPopUp"};
    static constexpr Info Level3_Move1{27, "Level3_Move1"};
    static constexpr Info Level3_EndLevelPopUp{28, "Level3_EndLevelPopUp"};
    static constexpr Info Task3_Start{29, "Task3_Start"};
    static constexpr Info FarmBuilder_FinishGrowTutorial{30, "FarmBuilder_FinishGrowTutorial"};
    static constexpr Info Level4_Move1{31, "Level4_Move1"};
    static constexpr Info Level4_EndLevelPopUp_Continue{32, "Level4_EndLevelPopUp_Continue"};
    static constexpr Info Task4_Start{33, "Task4_Start"};
    static constexpr Info Level5_Move1{34, "Level5_Move1"};
    static constexpr Info Level5_EndLevelPopUp_Continue{35, "Level5_EndLevelPopUp_Continue"};
    static constexpr Info Task5_Start{36, "Task5_Start"};
    static constexpr Info Level6_EndLevelPopUp_Continue{37, "Level6_EndLevelPopUp_Continue"};
    static constexpr Info Task6_Start{38, "Task6_Start"};
    static constexpr Info Level7_EndLevelPopUp_Continue{39, "Level7_EndLevelPopUp_Continue"};
    static constexpr Info Task7_Start{40, "Task7_Start"};
    static constexpr Info Level8_EndLevelPopUp_Continue{41, "Level8_EndLevelPopUp_Continue"};
    static constexpr Info Task8_Start{42, "Task8_Start"};
    static constexpr Info Level9_EndLevelPopUp_Continue{43, "Level9_EndLevelPopUp_Continue"};
    static constexpr Info Task9_Start{44, "Task9_Start"};
    static constexpr Info Task10_Start{45, "Task10_Start"};
    static constexpr Info Level12_EndLevelPopUp_Continue{46, "Level12_EndLevelPopUp_Continue"};
    static constexpr Info Level14_EndLevelPopUp_Continue{47, "Level14_EndLevelPopUp_Continue"};
    static constexpr Info Level17_EndLevelPopUp_Continue{48, "Level17_EndLevelPopUp_Continue"};
    static constexpr Info FarmBuilder_OrdersTutorial{49, "FarmBuilder_OrdersTutorial"};
    // Has the id LastId, so after it the finish of the first session is told too, with the reason
    // Completed.
    static constexpr Info Level20_EndLevelPopUp_Continue{50, "Level20_EndLevelPopUp_Continue"};
};

// Tells analytics how far new players get, and how long each step takes them. Each step of a device
// is told once, in its order: a later one first tells those that were left out.
struct FirstSession {
    // A second call changes nothing, because the marks are already loaded.
    static void init();
    // When 18 follows 14, then 15, 16 and 17 are told as skipped before it. If 16 is reached after
    // that, it is ignored, because its mark is set.
    static void logFirstSessionStep(const FirstSessionEvent::Info& step);
    // Also false before `init`, when the marks are not loaded yet.
    static bool isFirstSessionFinished();
};

// Counts the starts of the game on this device.
struct SessionManager {
    // Each call adds one to the stored number, so it must be called once per start.
    static void init();
    static int getLaunchOnTheDevice(); // 1 in the first
};

} // namespace game
