/*
 * Lists the kinds of change to the player's record, and guards a data folder against a game that
 * knows fewer of them than one that played there before. allPendingActions hands out a single
 * shared table. refuseFolderOfNewerGame compares the newest number in a table with the one kept in
 * the preferences: a higher stored number throws, a lower one is raised, and an equal one is left
 * alone.
 */
#include "game/pending_actions.h"

#include "engine/services/platform.h"
#include "engine/services/preferences.h"
#include "game/boosters/use_booster_action.h"
#include "game/farm/animals/builder_animal_house_buy_extension_action.h"
#include "game/farm/animals/builder_animal_house_collect_action.h"
#include "game/farm/animals/builder_animal_house_start_producing_action.h"
#include "game/farm/barn/builder_barn_buy_product_action.h"
#include "game/farm/barn/builder_barn_increase_capacity_action.h"
#include "game/farm/barn/builder_barn_sell_product_action.h"
#include "game/farm/factory/builder_factory_add_to_box_action.h"
#include "game/farm/factory/builder_factory_buy_extension_action.h"
#include "game/farm/factory/builder_factory_make_active_action.h"
#include "game/farm/factory/builder_factory_move_to_barn_action.h"
#include "game/farm/factory/builder_factory_move_to_shelf_action.h"
#include "game/farm/fields/builder_field_collect_action.h"
#include "game/farm/fields/builder_field_start_growing_action.h"
#include "game/farm/growth/builder_farm_level_up_action.h"
#include "game/farm/orders/builder_order_cancel_action.h"
#include "game/farm/orders/builder_order_collect_reward_action.h"
#include "game/farm/orders/builder_order_create_action.h"
#include "game/farm/orders/builder_order_send_action.h"
#include "game/farm/story/approve_task_action.h"
#include "game/farm/story/buy_decor_action.h"
#include "game/farm/story/buy_new_decor_action.h"
#include "game/farm/story/finish_day_action.h"
#include "game/farm/story/prize_for_task_action.h"
#include "game/level/starting_booster_reward_action.h"
#include "game/lives/unlimited_lives_gift_action.h"
#include "game/nest/grow_up_event_gift_action.h"
#include "game/nest/grow_up_event_start_action.h"
#include "game/path/bonus_collection_level_lose_action.h"
#include "game/path/bonus_collection_level_win_action.h"
#include "game/path/bonus_collection_lives_refill_action.h"
#include "game/path/bonus_collection_open_gift_action.h"
#include "game/path/bonus_collection_start_action.h"
#include "game/piggy_bank/piggy_finish_event_action.h"
#include "game/piggy_bank/piggy_start_event_action.h"
#include "game/player/change_avatar_action.h"
#include "game/player/change_nickname_action.h"
#include "game/player/game_config.h"
#include "game/player/level_passed_action.h"
#include "game/player/rewarded_video_action.h"
#include "game/shops/buy_inner_product_action.h"
#include "game/shops/use_coins_action.h"
#include "game/social/close_request_pending_action.h"
#include "game/videos/multiple_rewarded_video_action.h"
#include "game/videos/multiple_rewarded_video_reset_action.h"
#include "game/wheel/daily_bonus_reward_action.h"

#include <stdexcept>
#include <string>

namespace game {

// The table is built at the first call and then shared, so the reference stays good until the
// program ends. Being built on demand, it doesn't depend on the order in which the static objects
// of other files are set up.
const PendingActionKinds& allPendingActions() {
    // The place in the list is not the number: after 10 comes 14, so BonusCollectionStart stands
    // 38th but has type 41. A new kind belongs at the end with a higher number than all before it.
    // Put into the gap, it would leave the newest number as it was, and an older game would accept
    // a folder with changes that it can't read.
    static const PendingActionKinds kinds{
        newAction<LevelPassedAction>,                // 1
        newAction<ApproveTaskAction>,                // 2
        newAction<UseCoinsAction>,                   // 3
        newAction<BuyInnerProductAction>,            // 4
        newAction<UseBoosterAction>,                 // 5
        newAction<DailyBonusRewardAction>,           // 6
        newAction<UnlimitedLivesGiftAction>,         // 7
        newAction<ChangeNicknameAction>,             // 8
        newAction<FinishDayAction>,                  // 9
        newAction<PrizeForTaskAction>,               // 10
        newAction<RewardedVideoAction>,              // 14
        newAction<BuilderFieldStartGrowing>,         // 15
        newAction<BuilderFieldCollect>,              // 16
        newAction<BuyDecorAction>,                   // 17
        newAction<BuilderFarmLevelUpAction>,         // 18
        newAction<BuilderBarnSellProduct>,           // 19
        newAction<BuilderBarnIncreaseCapacity>,      // 20
        newAction<BuilderBarnBuyProduct>,            // 21
        newAction<BuilderFactoryAddToBox>,           // 22
        newAction<BuilderFactoryMakeActive>,         // 23
        newAction<BuilderFactoryMoveToShelf>,        // 24
        newAction<BuilderFactoryMoveToBarn>,         // 25
        newAction<BuilderFactoryBuyExtension>,       // 26
        newAction<BuilderAnimalHouseStartProducing>, // 27
        newAction<BuilderAnimalHouseCollect>,        // 28
        newAction<BuilderAnimalHouseBuyExtension>,   // 29
        newAction<BuilderOrderCreate>,               // 30
        newAction<BuilderOrderCancel>,               // 31
        newAction<BuilderOrderSend>,                 // 32
        newAction<BuilderOrderCollectReward>,        // 33
        newAction<ChangeAvatarAction>,               // 34
        newAction<CloseRequestPendingAction>,        // 35
        newAction<PiggyStartEventAction>,            // 36
        newAction<GrowUpEventStartAction>,           // 37
        newAction<GrowUpEventGiftAction>,            // 38
        newAction<PiggyFinishEventAction>,           // 39
        newAction<BuyNewDecorAction>,                // 40
        newAction<BonusCollectionStart>,             // 41
        newAction<BonusCollectionLevelWin>,          // 42
        newAction<BonusCollectionLevelLose>,         // 43
        newAction<BonusCollectionOpenGift>,          // 44
        newAction<BonusCollectionLivesRefill>,       // 45
        newAction<StartingBoosterRewardAction>,      // 46
        newAction<MultipleRewardedVideoAction>,      // 47
        newAction<MultipleRewardedVideoResetAction>, // 48
    };
    return kinds;
}

// This belongs before the waiting changes are read, since it is there to keep them from being
// dropped. Passing another table than the default one checks the folder as a game with that table
// would.
void refuseFolderOfNewerGame(const PendingActionKinds& known) {
    // The game's id is part of the key, so games with different ids keep separate numbers even in
    // shared preferences. With another key the remembered number would no longer be found, and the
    // folder would count as new.
    const std::string key = std::string(GameConfig::GameId) + ".newestChange";
    Preferences& preferences = *platform().preferences;
    // A folder without the number counts as 0, so a first run isn't refused but goes on to write
    // its own number.
    int newest = preferences.readInt(key).value_or(0);
    // With 48 as the newest known kind, a stored 50 throws, a stored 45 becomes 48, and a stored
    // 48 changes nothing. The throw comes before any write, so the higher number stays and a game
    // that knows enough kinds can still open the folder.
    if (newest > known.newest()) {
        throw std::runtime_error(platform().dataFolder + " is from a newer version of the game");
    }
    // The number is only ever raised, and an ordinary start, where both are equal, writes nothing.
    if (newest < known.newest()) {
        preferences.writeInt(key, known.newest());
        // Saved at once and not left to a later save, because an older game has to find the number
        // even if this run ends early.
        preferences.save();
    }
}

} // namespace game
