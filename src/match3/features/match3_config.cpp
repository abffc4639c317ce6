/*
 * Fills the process-wide FeatureManager, first with the aims and then with the features, each from
 * one fixed list. The position in a list matters as much as the entry, so an insertion or a swap
 * in the middle changes what later entries get. The allowed colours are set in between, before the
 * standard pieces exist.
 */
#include "match3/features/match3_config.h"

#include "match3/board/core/core_shuffle_match3.h"
#include "match3/board/host/feature_manager.h"
#include "match3/board/pieces/standart_combinations.h"
#include "match3/features/bee_honey.h"
#include "match3/features/beton.h"
#include "match3/features/black_shell.h"
#include "match3/features/chameleons.h"
#include "match3/features/chocolate.h"
#include "match3/features/collect.h"
#include "match3/features/color_beton.h"
#include "match3/features/color_eaters.h"
#include "match3/features/find_under.h"
#include "match3/features/find_under_big.h"
#include "match3/features/flying.h"
#include "match3/features/fruit_creators.h"
#include "match3/features/grate.h"
#include "match3/features/gum.h"
#include "match3/features/honey.h"
#include "match3/features/jelly.h"
#include "match3/features/move_down.h"
#include "match3/features/multi_cake.h"
#include "match3/features/mystery_cell.h"
#include "match3/features/plate.h"
#include "match3/features/portals.h"
#include "match3/features/rock.h"
#include "match3/features/roll_out.h"
#include "match3/features/shell.h"
#include "match3/features/spiral.h"
#include "match3/features/tap.h"
#include "match3/features/timer_fruits.h"

#include <utility>

namespace match3 {

namespace {

// What a level can ask for, and how hard one item of it is to get. The order gives the aims their
// numbers; new ones go to the end.
void registerAims() {
    FeatureManager& registry = FeatureManager::Instance();
    registry.registerBossTaskInfo(AimInfo::create("Boss", 1));
    // Jelly, Honey, MoveDown1 and MoveDown2 are the same strings that those features give as their
    // aim, so a name has to change in both places. The number weighs a single item: one MoveDown1
    // animal at 10 counts as much as ten AimFruits at 1.
    for (const auto& [name, hardness] : std::initializer_list<std::pair<const char*, float>>{
             {"AimFruits", 1},
             {"Jelly", 3},
             {"Honey", 4},
             {"Collect1", 1.5F},
             {"Collect2", 1.5F},
             {"MoveDown1", 10},
             {"MoveDown2", 10},
             {"FindUnder", 4},
             {"Chocolate", 2},
             {"Shell", 2},
             {"BlackShell", 8},
             {"FindUnderBig", 7},
             {"RollOut", 3},
         }) {
        registry.registerTaskType(AimInfo::create(name, hardness));
    }
}

} // namespace

void Match3Config::init() {
    static bool registered = false;
    // The exchange raises the flag and returns its old value: false on the first call, which goes
    // on, and true on later ones, which leave. The flag is up before the work starts, so a call
    // made during it would leave too.
    if (std::exchange(registered, true)) {
        return;
    }
    registerAims();
    StandartCombinations::allowedColors = {1, 2, 3, 4, 5, 6};

    // Static because both are handed on by reference and are needed after this call ends. The
    // features in the list are globals already; just the array of pointers to them is temporary.
    static CoreShuffleMatch3 core;
    static StandartCombinations standartPieces;

    // Everything that can appear on a board. The order gives all ids, and where several features
    // want the same hit, the same new piece or the same moment, the first of them has it. New ones
    // go to the end.
    Feature* const features[] = {
        &core,
        &standartPieces,
        &BetonFeature,
        &JellyFeature,
        &GrateFeature,
        &ShellFeature,
        &BlackShellFeature,
        &GumFeature,
        &ChocolateFeature,
        &ChocolateMakerFeature,
        &FindUnderLayerFeature,
        &FindUnderFeature,
        &SpiralFeature,
        &Collect1Feature,
        &Collect2Feature,
        &MoveDownLayerFeature,
        &MoveDown1Feature,
        &MoveDown2Feature,
        &MysteryCellFeature,
        &PositiveFlyingFeature,
        &NegativeFlyingFeature,
        &HoneyFeature,
        &BeeHoneyFeature,
        &FruitCreator5Feature,
        &RockFeature,
        &PortalInFeature,
        &PortalOutFeature,
        &MultiCakeFeature,
        &FruitCreator2Feature,
        &PlateFeature,
        &FruitCreator6Feature,
        &FindUnderBigCoverLayerFeature,
        &FindUnderBigFeature,
        &Chameleon1Feature,
        &Chameleon2Feature,
        &Chameleon3Feature,
        &TimerFruit1Feature,
        &TimerFruit2Feature,
        &TimerFruit3Feature,
        &TimerFruit4Feature,
        &TimerFruit5Feature,
        &TimerFruit6Feature,
        &ColorEater1,
        &ColorEater2,
        &ColorEater3,
        &ColorEater4,
        &ColorEater5,
        &ColorEater6,
        &RollOutFeature,
        &RollOutCreatorFeature,
        &TapFeature,
        &BlueBetonFeature,
        &RedBetonFeature,
        &YellowBetonFeature,
        &GreenBetonFeature,
        &OrangeBetonFeature,
        &VioletBetonFeature,
    };
    // The standard pieces have to come before what builds on them. The plants, for example, hold
    // references to colour ids which get their values when the standard pieces are registered, so
    // a plant's colour must not be read earlier.
    for (Feature* feature : features) {
        FeatureManager::Instance().addFeature(*feature);
    }
}

} // namespace match3
