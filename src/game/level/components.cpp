#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/level/aim_level_pop_up.h"
#include "game/level/booster_panel.h"
#include "game/level/end_level_scene.h"
#include "game/level/hint_for_starter_boosters_pop_up.h"
#include "game/level/leave_level_pop_up.h"
#include "game/level/level_end.h"
#include "game/level/level_pop_up.h"
#include "game/level/level_scene.h"
#include "game/level/life_lost_pop_up.h"
#include "game/level/lose_level_pop_up.h"
#include "game/level/piggy_bank.h"
#include "game/level/score_aim.h"
#include "game/level/score_aims.h"
#include "game/level/score_panel.h"
#include "game/level/settings_panel.h"
#include "game/level/spent_coins.h"
#include "game/level/starting_booster_panel.h"
#include "game/level/starting_booster_reward.h"
#include "game/level/win_mode_end_level_scene.h"

namespace game {

void registerLevelComponents() {
    registerComponents<ScorePanel, ScoreAims, ScoreAim, AimPartDestroyOnEnd, BoosterPanel,
                       AimLevelPopUp, LeaveLevelPopUp, LifeLostPopUp, SpentCoins, SettingsPanel>();
    registerComponents<EndLevelScene, WinModeEndLevelScene>();
    registerComponents<LevelScene, LevelEnd, LevelPopUp, LoseLevelPopUp, StartingBoosterPanel,
                       PiggyBank>();
    registerComponents<StartingBoosterReward, HintForStarterBoostersPopUp>();
}

} // namespace game
