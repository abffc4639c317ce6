#pragma once

namespace game {

// When the game brings something new: the numbers of levels. Features ask here, so that one sees what a
// player meets when.
struct GameStory {
    static constexpr int EXTRA_PUSHES_TILL_LEVEL = 20;
    static constexpr int ShowArrowOnLevelPopUpUntilLevel = 5;
    static constexpr int ShowArrowOverNextLevelIcon = 5;
    static constexpr int Rate_PopUp_MinLevel = 11;
    static constexpr int Invite_Friends_PopUp_MinLevel = 14;
    static constexpr int Tutorial_StarterPack = 15;
    static constexpr int Tutorial_DailyBonus = 8;
    static constexpr int Tutorial_StartingBooster_Stripe = 22;
    static constexpr int Tutorial_StartingBooster_Bomb = 17;
    static constexpr int Tutorial_StartingBooster_Moves5 = 26;
    // Boosters can be bought and used from the start.
    static constexpr int BombLevel = 0;
    static constexpr int StripedLevel = 0;
    static constexpr int StartBombStripeLevel = 0;
    static constexpr int StartSuperLevel = 0;
    static constexpr int StartMoves5Level = 0;
    static constexpr int AskPushPermissions = 3;
    static constexpr int DailyBonus_MinNextLevel = 5;
    static constexpr int WeekendSale_Sticker_MinNextLevel = 12;
    static constexpr int FREE_ULIVES_MIN_LEVEL = 16;
    static constexpr int STARTER_BOOSTER_HINT_MIN_LEVEL = 28;
    static constexpr int BOOSTER_PULSE_DURING_GAME_MIN_NEXT_LEVEL = 31;
    static constexpr int ALLOW_SALE_NEXT_LEVEL = 6;
    static constexpr int MAX_LEVEL_FOR_PLUS5MOVES_TUTORIAL = 20;
    static constexpr int PIGGY_EVENT_MIN_NEXT_LEVEL = 20;
    static constexpr int GROW_UP_EVENT_MIN_NEXT_LEVEL = 35;
    static constexpr int SHOW_CROSS_PROMO_MIN_LEVEL = 26;
    static constexpr int BONUS_COLLECTION_EVENT_MIN_LEVEL = 20;
    static constexpr int INTERSTITIAL_MIN_LEVEL = 30;
    static constexpr int MultipleRewarded_AvailableAfterLevel = 10;

    // These pace nothing at present: what they are named after asks for something else than a level, or
    // stands open from the start.
    static constexpr int MIN_LEVEL_FOR_REWARDED_VIDEO_IN_TASKSPOPUP = 12;
    static constexpr int LikeMe_MinNextLevel = 16;
    static constexpr int LikeMe_MinNextLevel_Second = 50;
    static constexpr int StarterPack_Sticker_MinNextLevel = 9;
    static constexpr int StarterPack_PopUp_MinNextLevel = 22;
    static constexpr int WeekendSale_PopUp_MinNextLevel = 25;
    static constexpr int InviteFriends_MinGameTutorial = 7;
    static constexpr int SendLives_MinNextLevel = 15;
    static constexpr int MIN_LEVEL_TO_SHARE = 11;
};

} // namespace game
